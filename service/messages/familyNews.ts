import type { AssistantMessageKind } from '@/contracts/chat/messages';
import { slotsClash } from '@/contracts/rules/clash';
import { relativesAmong } from '../members/relatives';
import { canSee } from '../members/visibility';
import type { EventRow, MemberRow } from '../store/rows';
import type { Service } from '../store/service';
import { heading, putEntry, tell } from './chatBook';
import { dayAndClockOf, lineOf, sectionOf } from './recordLines';

// Messages about other members' changes, as far as a member's settings allow them.

function tellOf(
  service: Service,
  member: MemberRow,
  kind: AssistantMessageKind,
  what: string,
  rows: EventRow[],
) {
  const { timezone } = member.profile;
  const lines = rows.map((row) => lineOf(row, member, dayAndClockOf(row, timezone, service.now())));
  tell(service, member, { kind, blocks: [heading(what), ...sectionOf(null, lines)], buttons: [] });
}

const othersAmong = (service: Service, me: MemberRow, ids: (string | null)[]) =>
  relativesAmong(service, me, [...new Set(ids.filter((id) => id !== null))]).filter(
    ({ id }) => id !== me.id,
  );

/** Tells members about a task that somebody gave them. `before`: who had it already. */
export function tellAssigned(service: Service, me: MemberRow, row: EventRow, before: string[]) {
  if (row.recordType !== 'TASK' || row.visibility === 'PRIVATE') return;
  for (const member of othersAmong(service, me, row.participantIds)) {
    if (member.profile.notifyAssigned && !before.includes(member.id)) {
      tellOf(service, member, 'assigned', `${me.profile.displayName}: новое дело для тебя`, [row]);
    }
  }
}

/** Who is told about somebody else's change of the record. */
const hearersOf = (service: Service, me: MemberRow, ...versions: EventRow[]) =>
  othersAmong(
    service,
    me,
    versions.flatMap(({ participantIds, authorId }) => [...participantIds, authorId]),
  ).filter(({ profile }) => profile.notifyFamilyChanges);

/** A new note or reminder isn't worth a message. */
const TOLD = ['title', 'location', 'endsAt'] as const;

type Change = 'edited' | 'undone' | 'cancelled' | 'restored';

/** Null: the change is nothing new for this member. */
function newsFor({ id }: MemberRow, before: EventRow, change: Change, after: EventRow) {
  if (change === 'cancelled') return 'отменена';
  if (change === 'restored') return 'снова в силе';
  const [was, is] = [before, after].map(({ participantIds }) => participantIds.includes(id));
  // Nobody is told of being added to an event, so taking that back is no news either.
  if (was && !is)
    return change === 'undone' && after.recordType === 'EVENT' ? null : 'теперь без тебя';
  // Whoever is given a task by an edit gets a message of its own.
  if (is && !was) return change === 'undone' ? 'снова с тобой' : null;
  if (before.startsAt !== after.startsAt) return 'перенесена';
  return TOLD.some((field) => before[field] !== after[field]) ? 'изменена' : null;
}

export function tellChanged(
  service: Service,
  me: MemberRow,
  before: EventRow,
  change: Change,
  after: EventRow,
) {
  // Of a secret that is shown now, the others haven't known anything.
  if (before.visibility === 'PRIVATE' || after.visibility === 'PRIVATE') return;
  const record = after.recordType === 'TASK' ? 'задача' : 'запись';
  for (const member of hearersOf(service, me, before, after)) {
    const news = newsFor(member, before, change, after);
    if (!news) continue;
    const what = `${me.profile.displayName}: ${record} ${news}`;
    tellOf(service, member, 'family_changes', what, [after]);
  }
}

/** Only an event with a time of day keeps its participants busy. */
function clashesFor({ id }: MemberRow, one: EventRow, other: EventRow) {
  const [a, b] = [one, other].map(({ recordType, status, startsAt, endsAt, allDay, ...row }) =>
    recordType === 'EVENT' && status === 'CONFIRMED' && startsAt && !allDay
      ? {
          startMs: Date.parse(startsAt),
          endMs: endsAt ? Date.parse(endsAt) : null,
          participantIds: row.participantIds.filter((one) => one === id),
        }
      : null,
  );
  return Boolean(a && b && one.id !== other.id && slotsClash(a, b));
}

/**
 * Tells a member that somebody has put them in two places at once. `before`: the record before the
 * edit.
 */
export function tellOverlap(service: Service, me: MemberRow, row: EventRow, before?: EventRow) {
  if (row.recordType !== 'EVENT' || row.visibility === 'PRIVATE') return;
  for (const member of othersAmong(service, me, row.participantIds)) {
    if (!member.profile.notifyOverlaps) continue;
    const others = service.store.events
      .ofFamily(me.familyId)
      .filter((other) => canSee(member, other) && clashesFor(member, row, other))
      .filter((other) => !before || !clashesFor(member, before, other));
    if (others.length > 0) {
      tellOf(service, member, 'overlap', 'Накладка: у тебя это в одно время', [row, ...others]);
    }
  }
}

/**
 * The messages that gave members a task say what has become of it. Otherwise they would still offer
 * to tick it. Whoever has been told that it was cancelled needs no second message about it. `fate` is
 * null for a missed turn of a repeating task, which goes on.
 */
export function tellGone(service: Service, me: MemberRow, event: EventRow, fate: string | null) {
  const { store } = service;
  const isTold = event.status === 'CANCELLED' && event.visibility !== 'PRIVATE';
  const told = isTold ? hearersOf(service, me, event).map(({ id }) => id) : [];
  for (const row of store.chat.ofFamily(me.familyId)) {
    const { entry } = row;
    if (entry.kind !== 'assistant' || entry.type !== 'assistant_message') continue;
    const { payload } = entry;
    const [line] = payload.blocks.flatMap((block) => (block.type === 'section' ? block.lines : []));
    if (payload.kind !== 'assigned' || line?.eventId !== event.id) continue;
    if (told.includes(row.memberId)) {
      store.chat.remove(row.id);
      continue;
    }
    const news = fate
      ? [heading(`${me.profile.displayName}: ${fate}`)]
      : payload.blocks.slice(0, 1);
    const blocks = [...news, ...sectionOf(null, [{ ...line, eventId: null, checkable: false }])];
    putEntry(service, { ...row, entry: { ...entry, payload: { ...payload, blocks } } });
  }
}
