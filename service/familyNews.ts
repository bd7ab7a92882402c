/*
 * Writes chat messages about events to the members concerned. Both kinds of news share one
 * builder, which shows the event as a single line, and go out member by member, skipping the one
 * who acted and those who have switched that kind off. Private events are never announced.
 */
import type { AssistantMessagePayload } from '@/contracts/chat/messages';
import { formatDayLabel, formatTime } from '@/contracts/rules/formats';
import { heading, tell } from './chatBook';
import type { EventRow, MemberRow } from './rows';
import type { Service } from './service';

// What the assistant tells members of each other's changes, as far as they wish to hear it.

const whenOf = ({ startsAt, allDay, timezone }: EventRow) => {
  // An event without a start gets no time in its line. Otherwise the day and the clock time are
  // those of the event's own time zone.
  if (!startsAt) return null;
  const day = formatDayLabel(startsAt, timezone);
  return allDay ? day : `${day} ${formatTime(startsAt, timezone)}`;
};

/**
 * Only an assigned task can be ticked off in the message.
 */
function news(
  kind: 'assigned' | 'family_changes',
  what: string,
  row: EventRow,
): AssistantMessagePayload {
  return {
    kind,
    blocks: [
      heading(what),
      {
        type: 'section',
        title: null,
        lines: [
          {
            time: whenOf(row),
            text: row.title,
            meta: row.location,
            eventId: row.id,
            done: false,
            checkable: kind === 'assigned',
          },
        ],
      },
    ],
    buttons: [],
  };
}

/** Somebody gave a member a task. `before`: who had it already. */
export function tellAssigned(service: Service, me: MemberRow, row: EventRow, before: string[]) {
  if (row.recordType !== 'TASK' || row.visibility === 'PRIVATE') return;
  for (const id of row.participantIds) {
    const member = service.store.members.get(id);
    // If A had the task and now A and B have it, only B is told, and B isn't either if B made the
    // change.
    if (member?.profile.notifyAssigned && id !== me.id && !before.includes(id)) {
      tell(
        service,
        member,
        news('assigned', `${me.profile.displayName}: новое дело для тебя`, row),
      );
    }
  }
}

export function tellChanged(
  service: Service,
  me: MemberRow,
  before: EventRow,
  what: 'moved' | 'cancelled',
  after: EventRow,
) {
  // "Moved" means a new start: an edit that keeps `startsAt` is silent. A cancellation is told
  // regardless.
  if (after.visibility === 'PRIVATE' || (before.startsAt === after.startsAt && what === 'moved'))
    return;
  const deed = what === 'moved' ? 'запись перенесена' : 'запись отменена';
  // Goes by the event as it was, so that somebody dropped in the same change still hears of it.
  // The set keeps an author who also takes part from being told twice.
  for (const id of new Set([...before.participantIds, before.authorId])) {
    const member = id && id !== me.id ? service.store.members.get(id) : undefined;
    if (member?.profile.notifyFamilyChanges) {
      tell(service, member, news('family_changes', `${me.profile.displayName}: ${deed}`, after));
    }
  }
}
