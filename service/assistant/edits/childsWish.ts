import type { EditOfferCandidate, EditOfferPayload } from '@/contracts/chat/editOffers';
import { isLockedFor, ONLY_TO_TICK } from '../../records/records';
import type { Service } from '../../store/service';
import type { Heard } from '../words/heard';
import { type Reply, sayText } from '../words/reply';
import { onlyFor } from './candidates';

/**
 * «Бассейна не будет», said by a child, may only be a wish: what others have written is changed once
 * the child has confirmed it. Somebody else's task isn't asked about, because it will be refused.
 */
export function isChildsWish(
  { store }: Service,
  { me }: Heard,
  { operation, candidates }: EditOfferPayload,
): boolean {
  if (me.profile.role !== 'CHILD' || operation === 'COMPLETE') return false;
  return candidates.some(({ eventId: id }) => {
    const event = store.events.get(id);
    if (event) return event.authorId !== me.id && !isLockedFor(me, event);
    return (store.purchases.get(id) ?? store.notes.get(id))?.authorMemberId !== me.id;
  });
}

/**
 * An offer to a child leaves out the tasks that only others change and, after «отметь все», those
 * that only others do.
 */
export function offeredToChild(
  { store }: Service,
  { me, messageId }: Heard,
  offer: EditOfferPayload,
): Reply {
  const { operation, bulk } = offer;
  const isUpToChild = ({ eventId }: EditOfferCandidate) => {
    const event = store.events.get(eventId);
    if (event?.recordType !== 'TASK' || operation === 'REMINDER') return true;
    if (operation !== 'COMPLETE') return !isLockedFor(me, event);
    return !bulk || event.authorId === me.id || event.participantIds.includes(me.id);
  };
  const payload = onlyFor(offer, isUpToChild);
  if (payload) return { delivery: { type: 'edit_offer', payload } };
  return sayText(messageId, operation === 'COMPLETE' ? 'Твоих дел среди них нет.' : ONLY_TO_TICK);
}
