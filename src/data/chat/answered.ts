import type { DeliveryActionReply, DeliveryActionResult } from '@/contracts/chat/actionReply';
import type { ChatAssistantEntry } from '@/contracts/chat/entries';
import { needsDecision } from '@/contracts/rules/needsDecision';
import { createStore, useStorePart } from '../stores/createStore';

/** After these nothing is left to decide. */
const CLOSING: readonly DeliveryActionResult[] = [
  'confirmed',
  'rejected',
  'moved',
  'already_done',
  'applied',
  'dismissed',
  'undone',
  'resumed',
];

type Answered = {
  /** An answer of the member's is on its way. */
  isSending: boolean;
  /** What the service has said to the last one. */
  reply: DeliveryActionReply | null;
};

const NOTHING: Answered = { isSending: false, reply: null };

/**
 * What the member has answered, by the id of what was asked. It outlives the chat, which people
 * leave and open again meanwhile, and the history may not say so yet.
 */
const answered = createStore<ReadonlyMap<string, Answered>>(new Map());

const answeredTo = (id: string) => answered.get().get(id) ?? NOTHING;

function isClosed(entry: ChatAssistantEntry, reply: DeliveryActionReply | null) {
  // A card that comes with the reply has records left, and stays open.
  if (!reply || reply.card) return false;
  // What he has done by himself may be taken back later, once nothing stands in the way.
  return reply.result === 'expired' ? needsDecision(entry) : CLOSING.includes(reply.result);
}

/** There is nothing to decide just now, or ever again. */
export const useIsAnswered = (entry: ChatAssistantEntry) =>
  useStorePart(answered, () => {
    const { isSending, reply } = answeredTo(entry.id);
    return isSending || isClosed(entry, reply);
  });

/** Wherever it was answered from. */
export const useLastReply = (deliveryId: string) =>
  useStorePart(answered, () => answeredTo(deliveryId).reply);

export async function whileAnswering(
  deliveryId: string,
  send: () => Promise<DeliveryActionReply>,
): Promise<DeliveryActionReply> {
  const note = (change: Partial<Answered>) =>
    answered.set(new Map(answered.get()).set(deliveryId, { ...answeredTo(deliveryId), ...change }));

  note({ isSending: true });
  try {
    const reply = await send();
    note({ reply });
    return reply;
  } finally {
    note({ isSending: false });
  }
}
