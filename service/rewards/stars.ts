import type { StarEntry } from '@/contracts/rewards';
import type { EventRow, MemberRow } from '../store/rows';
import { newId } from '../store/secrets';
import type { Service } from '../store/service';

type Booking = Pick<StarEntry, 'delta' | 'kind' | 'title'> & { eventId?: string };

export const balanceOf = ({ store }: Service, memberId: string) =>
  store.stars.where('memberId', memberId).reduce((sum, entry) => sum + entry.delta, 0);

export function bookStars(service: Service, member: MemberRow, booking: Booking) {
  service.store.stars.put({
    id: newId(),
    familyId: member.familyId,
    memberId: member.id,
    createdAt: service.now().toISOString(),
    eventId: null,
    ...booking,
  });
}

/**
 * Pays for a done task: all children to whom it was given or, if one of them reported it, only that
 * one.
 */
export function payForTask(service: Service, task: EventRow, doneBy: MemberRow | undefined) {
  const { rewardStars, id, familyId, participantIds } = task;
  if (!rewardStars) return;
  // The whole family can read the history of stars.
  const title = task.visibility === 'PRIVATE' ? null : task.title;
  const children = service.store.members
    .ofFamily(familyId)
    .filter((member) => member.profile.role === 'CHILD');
  // A task that wasn't given to any child can be done by each of them.
  const given = children.filter((child) => participantIds.includes(child.id));
  const reporter = (given.length > 0 ? given : children).find((child) => child.id === doneBy?.id);
  const earners = reporter ? [reporter] : given;
  for (const child of earners) {
    bookStars(service, child, { delta: rewardStars, kind: 'TASK', title, eventId: id });
  }
}

export function takeStarsBack({ store }: Service, task: EventRow) {
  for (const entry of store.stars.where('eventId', task.id)) store.stars.remove(entry.id);
}
