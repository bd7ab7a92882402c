/*
 * Words edits of records in Russian. `NOUNS` keeps the case forms by kind of record, and
 * `pluralRu` picks one by count. `autoEditSummary` describes a single record that was edited
 * without asking, and leaves field changes to `editChangeLines`. For bulk edits `bulkEditHead`
 * asks beforehand and `bulkEditResult` reports afterwards. Nothing here changes an offer; the
 * functions only return text or parts of it.
 */
import type {
  EditOfferCandidate,
  EditOfferChanges,
  EditOfferPayload,
  EditRecordKind,
} from '../chat/editOffers';
import { formatDate, formatDateTime } from './formats';
import { type CountedForms, pluralRu } from './plural';
import { RECORD_LABELS } from './recordLabels';
import { formatReminderOffsets } from './reminderWording';
import { zoneToTell } from './timezone';
import type { Instant } from './zonedTime';

/** «45 минут», «2 часа», «1 ч 30 мин» */
export function formatDurationRu(minutes: number): string {
  if (minutes < 60) return `${minutes} ${pluralRu(minutes, 'минута', 'минуты', 'минут')}`;
  // 90 gives 1 and 30, so «1 ч 30 мин»: the short units need no plural forms. 120 leaves a rest of
  // 0, which is falsy, so the hours are written out as «2 часа».
  const hours = Math.floor(minutes / 60);
  const rest = minutes % 60;
  return rest ? `${hours} ч ${rest} мин` : `${hours} ${pluralRu(hours, 'час', 'часа', 'часов')}`;
}

/** The plural forms for «перенести 1, 2, 5 …» and «применить к 1, 2, 5 …». */
const NOUNS: Record<EditRecordKind, Record<'some' | 'to', CountedForms>> = {
  EVENT: { some: ['запись', 'записи', 'записей'], to: ['записи', 'записям', 'записям'] },
  TASK: { some: ['задачу', 'задачи', 'задач'], to: ['задаче', 'задачам', 'задачам'] },
  PURCHASE: { some: ['покупку', 'покупки', 'покупок'], to: ['покупке', 'покупкам', 'покупкам'] },
  NOTE: { some: ['заметку', 'заметки', 'заметок'], to: ['заметке', 'заметкам', 'заметкам'] },
};

/** «запись», «задачу»: the accusative, as in «перенести запись». */
export const recordNoun = (kind: EditRecordKind): string => NOUNS[kind].some[0];

/** «3 записи», «21 задачу» */
export const countedRecords = (count: number, kind: EditRecordKind = 'EVENT'): string =>
  `${count} ${pluralRu(count, ...NOUNS[kind].some)}`;

/** The kind that all candidates share. Mixed kinds are worded as records, like events. */
export const editedKind = ([first, ...more]: readonly Pick<
  EditOfferCandidate,
  'kind'
>[]): EditRecordKind => (more.every(({ kind }) => kind === first?.kind) && first?.kind) || 'EVENT';

/** «название — «Плавание»», «без места», «длительность — 2 часа»: one line for each change. */
export function editChangeLines(changes: EditOfferChanges): string[] {
  const { visibility, title, location, description } = changes;
  const { descriptionAppend, participantNames, durationMin } = changes;
  // The array fixes the order of the lines. An absent field yields undefined, which the filter
  // drops, whereas null for the place or the note yields a line that says it was removed. A
  // duration of 0 is a number, so it is dropped too.
  return [
    visibility && (visibility === 'PRIVATE' ? 'видно только тебе' : 'видно всей семье'),
    title && `название — «${title}»`,
    location === null ? 'без места' : location && `место — ${location}`,
    description === null ? 'без заметки' : description && `заметка — «${description}»`,
    descriptionAppend && `в заметку — «${descriptionAppend}»`,
    participantNames && `кто — ${participantNames.join(', ')}`,
    durationMin && `длительность — ${formatDurationRu(durationMin)}`,
  ].filter((line) => typeof line === 'string');
}

/** A record's own new start overrides the offer's common one. */
export const candidateNewStartsAt = (
  offer: Pick<EditOfferPayload, 'newStartsAt'>,
  candidate: Pick<EditOfferCandidate, 'newStartsAt'>,
): string | null => candidate.newStartsAt ?? offer.newStartsAt;

/**
 * Whether the new start has a time of day. If the member names only a new day, a record keeps its
 * time: it then has a new start of its own.
 */
export const hasNewTime = (
  offer: Pick<EditOfferPayload, 'hasExplicitTime'>,
  candidate: Pick<EditOfferCandidate, 'newStartsAt' | 'hasExplicitTime'>,
): boolean =>
  offer.hasExplicitTime || (candidate.newStartsAt !== undefined && candidate.hasExplicitTime);

/**
 * «Перенёс «Плавание» (было вт, 4 мар., 18:00) на ср, 5 мар., 18:00.»
 * Null unless the edit was applied without asking.
 */
export function autoEditSummary(offer: EditOfferPayload, here: string): string | null {
  // Only the first candidate is described, even if the offer has more.
  const [candidate] = offer.candidates;
  if (!offer.resolution?.auto || !candidate) return null;

  // A record without a time of day is shown as a date alone. `zoneToTell` gets the same flag, so
  // the zone is chosen to match.
  const when = (startsAt: Instant, hasExplicitTime: boolean) =>
    (hasExplicitTime ? formatDateTime : formatDate)(
      startsAt,
      zoneToTell(hasExplicitTime, offer.timezone, here),
    );
  const title = `«${candidate.title}»`;
  // Stays null for a record that had no date; the sentences then leave out the old start.
  const was = candidate.startsAt && when(candidate.startsAt, candidate.hasExplicitTime);

  // There is no default: under strict null checks, an operation without a case fails to compile
  // because the function could end without a return.
  switch (offer.operation) {
    case 'RESCHEDULE': {
      const newStart = candidateNewStartsAt(offer, candidate);
      const before = was ? ` (было ${was})` : '';
      // `hasNewTime` is asked, not just the offer's flag: if the member named only a day, a record
      // that keeps its 18:00 still shows it.
      const after = newStart ? ` на ${when(newStart, hasNewTime(offer, candidate))}` : '';
      return `Перенёс ${title}${before}${after}.`;
    }
    case 'CANCEL':
      // Purchases and notes return early, so their old start is not mentioned.
      if (candidate.kind === 'PURCHASE') return `Убрал ${title} из покупок.`;
      if (candidate.kind === 'NOTE') return `Удалил заметку ${title}.`;
      return `Отменил ${title}${was ? ` (${was})` : ''}.`;
    case 'COMPLETE':
      return candidate.kind === 'PURCHASE'
        ? `Отметил купленным: ${title}.`
        : `${RECORD_LABELS.completedBy}: ${title}.`;
    case 'REMINDER':
      // This has to come first: an empty array is truthy and would otherwise be worded as «Напомню
      // …». Null and undefined fall through to the general sentence.
      if (offer.newOffsetsMin?.length === 0) return `Убрал напоминания: ${title}.`;
      return offer.newOffsetsMin
        ? `Напомню ${formatReminderOffsets(offer.newOffsetsMin)}: ${title}.`
        : `Обновил напоминание: ${title}.`;
    case 'UPDATE': {
      // The list can be empty although something changed: `participantIds` without names gives no
      // line.
      const lines = editChangeLines(offer.changes ?? {});
      return lines.length ? `Готово, ${title}: ${lines.join(', ')}.` : `Изменил ${title}.`;
    }
  }
}

/** «Перенести 3 записи?», «Убрать из списка 2 покупки?» */
export function bulkEditHead({
  operation,
  bulk,
  candidates,
}: Pick<EditOfferPayload, 'operation' | 'bulk' | 'candidates'>): string {
  // `bulk.items` may hold more records than `candidates`, so it wins for the count. The kind is
  // still taken from the candidates.
  const count = (bulk?.items ?? candidates).length;
  const kind = editedKind(candidates);
  const records = countedRecords(count, kind);
  switch (operation) {
    case 'RESCHEDULE':
      return `Перенести ${records}?`;
    case 'CANCEL':
      if (kind === 'PURCHASE') return `Убрать из списка ${records}?`;
      return `${kind === 'NOTE' ? 'Удалить' : 'Отменить'} ${records}?`;
    case 'COMPLETE': {
      // The stem gets its ending from the count: 21 gives «выполненной 21 задачу», 5 gives
      // «выполненными 5 записей».
      const done = kind === 'PURCHASE' ? 'купленн' : 'выполненн';
      return `Отметить ${done}${pluralRu(count, 'ой', 'ыми', 'ыми')} ${records}?`;
    }
    case 'REMINDER':
      // «У» needs the genitive, which `NOUNS` doesn't have, so the forms are given here and each
      // kind is called a record: «у 21 записи», «у 3 записей».
      return `Изменить напоминание у ${count} ${pluralRu(count, 'записи', 'записей', 'записей')}?`;
    case 'UPDATE':
      return `Изменить ${records}?`;
  }
}

/** «Готово — применил к 3 записям. 1 запись пропустил: её уже поменяли.» */
export function bulkEditResult(
  applied: number,
  skipped: number,
  kind: EditRecordKind = 'EVENT',
): string {
  const done = applied
    ? `Готово — применил к ${applied} ${pluralRu(applied, ...NOUNS[kind].to)}`
    : 'Ничего не поменял';
  if (!skipped) return `${done}.`;
  // Compares with 1 itself, not with the plural form: 21 takes a singular noun but still «их».
  const them = skipped === 1 ? 'её' : 'их';
  return `${done}. ${countedRecords(skipped, kind)} пропустил: ${them} уже поменяли.`;
}
