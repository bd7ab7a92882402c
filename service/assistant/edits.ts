/*
 * Recognises a message that opens with an edit command and turns it into an offer to change
 * existing records. editExisting finds the operation, separates the record's name from the new
 * day, title or reminder, and looks the name up among the family's records. The result is an offer
 * with up to three candidates, a bulk offer for «все», or a not-found notice; null means that the
 * message is no command. Records stay as they are until the offer is answered, except that a
 * single match for «готово» is completed at once.
 */
import type { EditOfferCandidate, EditOfferPayload } from '@/contracts/chat/editOffers';
import { normalizePhrase } from '@/contracts/rules/phrase/words';
import { parseReminderOffsetsMin } from '@/contracts/rules/reminderPhrase';
import { dayKeyOfInstant } from '@/time/wallDate';
import { atTimeOf } from '../movedRecord';
import type { EventRow } from '../rows';
import type { Service } from '../service';
import { canSee } from '../visibility';
import { applyOffer } from './editActions';
import { asTitle, type Heard, leaveOut, whenIn } from './heard';
import type { Reply } from './reply';

type Operation = EditOfferPayload['operation'];

const COMMANDS: [RegExp, Operation][] = [
  [/^(?:перенеси|передвинь|сдвинь)(?:те)?\s+/, 'RESCHEDULE'],
  [/^(?:отмени|удали)(?:те)?\s+/, 'CANCEL'],
  [/^(?:готово|сделано|отметь)[\s:,]+/, 'COMPLETE'],
  [/^напоминай\s+(?:про\s+|о\s+)?/, 'REMINDER'],
  [/^переименуй\s+/, 'UPDATE'],
];

/** Records whose title shares a word's beginning with what was said, the nearest in time first. */
function candidatesFor(
  { store }: Service,
  { me, now }: Heard,
  said: string,
  operation: Operation,
): EventRow[] {
  // Cutting two letters, but leaving at least three, gets past Russian case endings: «стоматолога»
  // becomes «стоматоло» and is found in «стоматолог», «врача» becomes «вра». Words of one or two
  // letters are ignored, and with no stem left nothing matches.
  const stems = normalizePhrase(said)
    .split(/[^а-яa-z0-9]+/)
    .filter((word) => word.length > 2)
    .map((word) => word.slice(0, Math.max(3, word.length - 2)));
  const score = (row: EventRow) => {
    const title = normalizePhrase(row.title);
    return stems.filter((stem) => title.includes(stem)).length;
  };
  const distance = (row: EventRow) =>
    row.startsAt ? Math.abs(Date.parse(row.startsAt) - now.getTime()) : Number.MAX_SAFE_INTEGER;

  // Filled after sorting, so a series is represented by its best match, and before the cut to
  // three, so one series can't take up the whole offer.
  const series = new Set<string>();
  // Events that have begun drop out, but overdue tasks and undated records stay. «Готово» looks at
  // tasks alone.
  return store.events
    .ofFamily(me.familyId)
    .filter((row) => row.status === 'CONFIRMED' && !row.completedAt && canSee(me, row))
    .filter(
      (row) =>
        !row.startsAt || row.recordType === 'TASK' || Date.parse(row.startsAt) > now.getTime(),
    )
    .filter((row) => row.recordType === 'TASK' || operation !== 'COMPLETE')
    .map((row) => ({ row, score: score(row) }))
    .filter((one) => one.score > 0)
    .sort((a, b) => b.score - a.score || distance(a.row) - distance(b.row))
    .map((one) => one.row)
    .filter(({ seriesId }) => !seriesId || (!series.has(seriesId) && series.add(seriesId)))
    .slice(0, 3);
}

const candidateOf = (row: EventRow): EditOfferCandidate => ({
  eventId: row.id,
  kind: row.recordType,
  title: row.title,
  startsAt: row.startsAt,
  hasExplicitTime: row.startsAt !== null && !row.allDay,
  seriesId: row.seriesId ?? null,
});

/** The new day with the record's own time, when only a day was said. */
function newStartOf(row: EventRow, day: Date, zone: string) {
  // Undated and all-day records have no hour to keep, so they start at the day itself.
  if (!row.startsAt || row.allDay) return day.toISOString();
  return (atTimeOf(row.startsAt, day, zone) ?? day).toISOString();
}

/** «перенеси все дела на завтра» */
function moveAll(service: Service, heard: Heard, day: Date): EditOfferPayload | null {
  const { me, now, timeZone } = heard;
  const today = dayKeyOfInstant(now, { timeZone });
  const rows = service.store.events
    .ofFamily(me.familyId)
    .filter((row) => row.status === 'CONFIRMED' && !row.completedAt && canSee(me, row))
    .filter((row) => row.startsAt && dayKeyOfInstant(row.startsAt, { timeZone }) === today)
    .slice(0, 100);
  const items = rows.map((row) => ({
    ...candidateOf(row),
    newStartsAt: newStartOf(row, day, timeZone),
  }));
  // One record alone is no bulk move; the caller turns this null into the not-found notice.
  if (items.length < 2) return null;
  return {
    messageId: heard.messageId,
    operation: 'RESCHEDULE',
    newStartsAt: day.toISOString(),
    hasExplicitTime: false,
    newOffsetsMin: null,
    candidates: items.slice(0, 3),
    timezone: timeZone,
    bulk: { items },
  };
}

/** «перенеси стоматолога на четверг», «отмени бассейн», «готово: посуда» */
export function editExisting(service: Service, heard: Heard): Reply | null {
  const { norm, text, messageId, timeZone } = heard;
  const [command, operation] = COMMANDS.find(([words]) => words.test(norm)) ?? [];
  if (!command || !operation) return null;
  // The match is measured in norm but cut from text, so the two must have the same length up to
  // the end of the command.
  const said = text.slice(command.exec(norm)?.[0].length ?? 0);

  const notFound: Reply = {
    delivery: {
      type: 'notice',
      payload: {
        messageId,
        reason: 'edit_not_found',
        items: [{ id: messageId, title: asTitle(said) || text }],
      },
    },
  };
  const [target = '', wish = ''] = splitWish(said, operation);
  const when = operation === 'RESCHEDULE' ? whenIn(said, heard) : null;
  if (operation === 'RESCHEDULE' && !when) return notFound;
  // «Все» has to be a whole word, so «всемирный день» is still searched for by name.
  if (when && /^вс[её](?:\s|$)/.test(normalizePhrase(said))) {
    const bulk = moveAll(service, heard, when.startsAt);
    return bulk ? { delivery: { type: 'edit_offer', payload: bulk } } : notFound;
  }

  // The words of the day would otherwise count as stems and match titles that contain «четверг».
  const name = when ? leaveOut(said, when.fragments) : target;
  const found = candidatesFor(service, heard, name, operation);
  const newOffsetsMin = operation === 'REMINDER' ? parseReminderOffsetsMin(wish) : null;
  if (found.length === 0 || (operation === 'REMINDER' && !newOffsetsMin)) return notFound;

  // With an hour, as in «на четверг в 10», the candidates share the offer's start. With a day
  // alone each gets its own: a record at 17:30 is offered for Thursday at 17:30.
  const payload: EditOfferPayload = {
    messageId,
    operation,
    newStartsAt: when?.startsAt.toISOString() ?? null,
    hasExplicitTime: when?.hasTime ?? false,
    newOffsetsMin,
    candidates: found.map((row) => ({
      ...candidateOf(row),
      ...(when && !when.hasTime && { newStartsAt: newStartOf(row, when.startsAt, timeZone) }),
    })),
    timezone: timeZone,
    ...(operation === 'UPDATE' && { changes: { title: asTitle(wish) || asTitle(said) } }),
  };
  const [only] = payload.candidates;
  if (operation !== 'COMPLETE' || found.length > 1 || !only) {
    return { delivery: { type: 'edit_offer', payload } };
  }
  // «Готово» leaves nothing to ask; the member can still take it back.
  const { memo } = applyOffer(service, heard.me, payload, [only]);
  const resolution = { outcome: 'applied', eventId: only.eventId, auto: true } as const;
  return { delivery: { type: 'edit_offer', payload: { ...payload, resolution } }, memo };
}

/** «бассейн в плавание» names the record and its new title; «про бассейн за час», the reminder. */
function splitWish(said: string, operation: Operation): string[] {
  if (operation === 'UPDATE') return said.split(/\s+в\s+/i);
  if (operation === 'REMINDER') {
    // «бассейн за час» splits at index 7 into «бассейн» and «за час». After «в» a digit is needed,
    // so «урок в школе» stays whole.
    const at = said.search(/\s(?:за|накануне|утром|вечером|в\s+\d)/i);
    return at < 0 ? [said] : [said.slice(0, at), said.slice(at + 1)];
  }
  return [said];
}
