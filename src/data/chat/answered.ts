import type { DeliveryActionReply, DeliveryActionResult } from '@/contracts/chat/actionReply';
import { createStore, useStorePart } from '../stores/createStore';

/** After these nothing is left to decide. */
const CLOSING: readonly DeliveryActionResult[] = [
  'confirmed',
  'rejected',
  'moved',
  'already_done',
  'expired',
  'applied',
  'dismissed',
  'undone',
  'resumed',
];

/** A card that comes with the reply has records left, and stays open. */
const isClosing = ({ result, card }: DeliveryActionReply) => !card && CLOSING.includes(result);

/**
 * What the member has answered, by its id: the answer is on its way, or has closed it, though the
 * history may not say so yet. It outlives the chat, which people leave and open again meanwhile.
 */
const answered = createStore<ReadonlySet<string>>(new Set());

export const useIsAnswered = (deliveryId: string) =>
  useStorePart(answered, (ids) => ids.has(deliveryId));

export async function whileAnswering(
  deliveryId: string,
  send: () => Promise<DeliveryActionReply>,
): Promise<DeliveryActionReply> {
  const others = () => [...answered.get()].filter((id) => id !== deliveryId);
  const reopen = () => answered.set(new Set(others()));

  answered.set(new Set([...others(), deliveryId]));
  try {
    const reply = await send();
    if (!isClosing(reply)) reopen();
    return reply;
  } catch (error) {
    reopen();
    throw error;
  }
}
