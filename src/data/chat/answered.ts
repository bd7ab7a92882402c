import type { DeliveryActionReply, DeliveryActionResult } from '@/contracts/chat/actionReply';
import type { ChatAssistantEntry } from '@/contracts/chat/entries';
import { needsDecision } from '@/contracts/rules/needsDecision';
import { createStore, useStorePart } from '../stores/createStore';

/** Results after which nothing is left to decide. */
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
  /** The member's answer is being sent. */
  isSending: boolean;
  /** The service's reply to the last answer. */
  reply: DeliveryActionReply | null;
};

const NOTHING: Answered = { isSending: false, reply: null };

/**
 * The member's answers by delivery id. They are kept outside the chat screen: people close and
 * reopen it, and the cached history may not contain the answer yet.
 */
const answered = createStore<ReadonlyMap<string, Answered>>(new Map());

const answeredTo = (id: string) => answered.get().get(id) ?? NOTHING;

function isClosed(entry: ChatAssistantEntry, reply: DeliveryActionReply | null) {
  // A card in the reply contains the records that are still undecided, so it stays open.
  if (!reply || reply.card) return false;
  // What Тамиро has done without asking stays open: an undo that was refused now may work later.
  return reply.result === 'expired' ? needsDecision(entry) : CLOSING.includes(reply.result);
}

/** Nothing to decide: an answer is being sent, or the matter is closed. */
export const useIsAnswered = (entry: ChatAssistantEntry) =>
  useStorePart(answered, () => {
    const { isSending, reply } = answeredTo(entry.id);
    return isSending || isClosed(entry, reply);
  });

/** The last reply, no matter on which screen the member answered. */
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
