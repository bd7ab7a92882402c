import { endWaysIn } from '../members/codes';
import { relativesAmong } from '../members/relatives';
import { setDone } from '../records/taskDone';
import { closeRequest, openRequests } from '../rewards/rewards';
import type { MemberRow } from '../store/rows';
import type { Service } from '../store/service';
import { decideChildJoin, knownChild, openJoins } from './childJoins';

/** Closes everything that is pending for a child who becomes an adult or leaves the family. */
export function endChildhood(service: Service, child: MemberRow) {
  takeStarsOffTasks(service, child);
  for (const request of openRequests(service, child.familyId)) {
    if (request.memberId === child.id) closeRequest(service, request, false);
  }
  closeWaysIn(service, child);
}

/** A task that is shared with another child keeps its stars. */
function takeStarsOffTasks(service: Service, child: MemberRow) {
  const { store, now } = service;
  const isOtherChild = ({ id, profile }: MemberRow) => id !== child.id && profile.role === 'CHILD';

  for (const row of store.events.ofFamily(child.familyId)) {
    if (row.completedAt) continue;
    const task = row.checkRequestedById === child.id ? setDone(service, child, row, false) : row;
    if (!task.rewardStars || !task.participantIds.includes(child.id)) continue;
    if (relativesAmong(service, child, task.participantIds).some(isOtherChild)) continue;
    store.events.put({ ...task, rewardStars: null, updatedAt: now().toISOString() });
  }
}

/** Neither a child's code nor an approved new device may ever open an adult's profile. */
function closeWaysIn(service: Service, child: MemberRow) {
  endWaysIn(service, child.id);
  for (const request of openJoins(service, child.familyId)) {
    if (knownChild(service, request)?.id === child.id) {
      decideChildJoin(service, child, request, false);
    }
  }
}
