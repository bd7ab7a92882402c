import { decideChildJoin, knownChild, openJoins } from './childJoins';
import { endWaysIn } from './codes';
import { relativesAmong } from './relatives';
import { closeRequest, openRequests } from './rewards';
import type { MemberRow } from './rows';
import type { Service } from './service';
import { setDone } from './taskDone';

/** Closes all that a member had going as a child, who is grown up now or leaves the family. */
export function endChildhood(service: Service, child: MemberRow) {
  takeStarsOffTasks(service, child);
  for (const request of openRequests(service, child.familyId)) {
    if (request.memberId === child.id) closeRequest(service, request, false);
  }
  closeWaysIn(service, child);
}

/** A task that is shared with another child keeps its stars for that one. */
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

/** A child's code, or an adult's yes to a new device, must never open a grown-up's profile. */
function closeWaysIn(service: Service, child: MemberRow) {
  endWaysIn(service, child.id);
  for (const request of openJoins(service, child.familyId)) {
    if (knownChild(service, request)?.id === child.id) {
      decideChildJoin(service, child, request, false);
    }
  }
}
