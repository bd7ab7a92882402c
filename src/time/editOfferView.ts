/*
 * Turns an offer to edit records into the strings that its card shows: question, new time,
 * records, button and, once answered, the result. The offer is joined with the phone's time zone
 * and goes to the bulk or the single branch, where small helpers word one part each. They share no
 * state; the offer itself is passed along. A new start that holds for the whole offer is handed to
 * both the button and the result line, so that the two agree.
 */
import type {
  BulkEditItem,
  EditOfferCandidate,
  EditOfferPayload,
  EditOperation,
  EditRecordKind,
} from '@/contracts/chat/editOffers';
import { capitalize } from '@/contracts/rules/capitalize';
import {
  autoEditSummary,
  bulkEditHead,
  bulkEditResult,
  candidateNewStartsAt,
  editChangeLines,
  editedKind,
  hasNewTime,
  recordNoun,
} from '@/contracts/rules/editWording';
import { formatTime } from '@/contracts/rules/formats';
import { RECORD_LABELS } from '@/contracts/rules/recordLabels';
import { formatReminderOffsets } from '@/contracts/rules/reminderWording';
import { zoneToTell } from '@/contracts/rules/timezone';
import { formatWhen } from './delivery/whenText';
import { dayKeyOfInstant } from './wallDate';

export type EditOfferView = {
  operation: EditOperation;
  head: string;
  /**
   * The new time shared by the candidates, or the new reminder; null if there is neither.
   */
  detail: string | null;
  candidates: CandidateView[];
  seriesNote: string | null;
  newWhen: string | null;
  /** The result, once the offer was answered. */
  resolvedLine: string | null;
  changes: string[];
  /** What the assistant says about an edit that it made without asking. */
  autoSummary: string | null;
  applyLabel: string;
  /** `more`: how many records are affected but not listed. */
  bulk: { total: number; more: number } | null;
};

export type CandidateView = {
  eventId: string;
  title: string;
  when: string;
  /** « → 19:00», shown right after `when`. */
  newWhen: string | null;
  seriesId: string | null;
};

/** `here` is the phone's time zone. */
type Offer = EditOfferPayload & { here: string };

const MAX_BULK_SHOWN = 5;

export function editOfferView(payload: EditOfferPayload, here: string): EditOfferView {
  const offer = { ...payload, here };
  return offer.bulk ? bulkView(offer, offer.bulk.items) : singleView(offer);
}

function singleView(offer: Offer): EditOfferView {
  // A sole candidate's own start counts here but not in `detailOf`, which then returns null: the
  // button and the record's arrow already tell it.
  const newWhen = sharedNewWhen(offer) ?? onlyCandidateNewWhen(offer);
  return {
    operation: offer.operation,
    head: headOf(offer),
    detail: detailOf(offer),
    candidates: offer.candidates.map((candidate) => candidateView(offer, candidate)),
    seriesNote: seriesNoteOf(offer),
    newWhen,
    resolvedLine: resolvedLineOf(offer, newWhen),
    changes: editChangeLines(offer.changes ?? {}),
    autoSummary: autoEditSummary(offer, offer.here),
    applyLabel: applyLabelOf(offer, newWhen),
    bulk: null,
  };
}

function bulkView(offer: Offer, items: readonly BulkEditItem[]): EditOfferView {
  const { resolution } = offer;
  // The items of a bulk edit have no kind, but the first few are also candidates, which have one.
  const kind = editedKind(offer.candidates);
  // Of 12 records five are listed and `more` is 7; `Math.max` keeps it at 0 for shorter lists.
  // Counts missing from an applied result are read as 0. Other outcomes are worded as for a single
  // offer, without a new time.
  return {
    operation: offer.operation,
    head: bulkEditHead(offer),
    detail: detailOf(offer),
    candidates: items
      .slice(0, MAX_BULK_SHOWN)
      .map((item) => candidateView(offer, { kind, ...item })),
    seriesNote: null,
    newWhen: null,
    resolvedLine:
      resolution?.outcome === 'applied'
        ? bulkEditResult(resolution.appliedCount ?? 0, resolution.skippedCount ?? 0, kind)
        : resolvedLineOf(offer, null),
    changes: [],
    autoSummary: null,
    applyLabel: `Применить ко всем (${items.length})`,
    bulk: { total: items.length, more: Math.max(0, items.length - MAX_BULK_SHOWN) },
  };
}

const NOT_FOUND: Record<EditRecordKind, string> = {
  EVENT: 'Точную запись не нашёл',
  TASK: 'Такой задачи не нашёл',
  PURCHASE: 'Такой покупки не нашёл',
  NOTE: 'Такой заметки не нашёл',
};

function headOf({ operation, candidates, approximate }: EditOfferPayload): string {
  const kind = editedKind(candidates);
  // An approximate match asks about the record instead of the action: «Такой покупки не нашёл —
  // может, эта?».
  if (!approximate) return `${actionLabelOf(operation, kind)}?`;
  return `${NOT_FOUND[kind]} — может, ${candidates.length === 1 ? 'эта' : 'одна из этих'}?`;
}

/** «Перенести запись», «Убрать из покупок»: for the question and for the button. */
function actionLabelOf(operation: EditOperation, kind: EditRecordKind): string {
  switch (operation) {
    case 'RESCHEDULE':
      return `Перенести ${recordNoun(kind)}`;
    case 'CANCEL':
      if (kind === 'PURCHASE') return 'Убрать из покупок';
      return `${kind === 'NOTE' ? 'Удалить' : 'Отменить'} ${recordNoun(kind)}`;
    case 'REMINDER':
      return 'Изменить напоминание';
    case 'COMPLETE':
      return kind === 'PURCHASE' ? RECORD_LABELS.markBought : RECORD_LABELS.complete;
    case 'UPDATE':
      return `Изменить ${recordNoun(kind)}`;
  }
}

// When

/** The new start, if it is the same for all candidates. */
function sharedNewWhen(offer: Offer): string | null {
  const { operation, candidates, newStartsAt, hasExplicitTime } = offer;
  // One candidate with its own start is enough to make the offer's start unfit as the common one,
  // even if the others have none.
  const isShared = operation === 'RESCHEDULE' && !candidates.some((c) => c.newStartsAt);
  return isShared && newStartsAt ? tellWhen(offer, newStartsAt, hasExplicitTime) : null;
}

function onlyCandidateNewWhen(offer: Offer): string | null {
  const [candidate, ...others] = offer.candidates;
  if (offer.operation !== 'RESCHEDULE' || !candidate?.newStartsAt || others.length) return null;
  // The offer's own flag wouldn't do: an offer can name just a day while the record keeps its
  // hour.
  return tellWhen(offer, candidate.newStartsAt, hasNewTime(offer, candidate));
}

function detailOf(offer: Offer): string | null {
  const newWhen = sharedNewWhen(offer);
  if (newWhen) return `Новое время: ${newWhen}`;
  // An empty list passes this check, because it means that reminders are removed. Null means that
  // the offer has no reminders to tell.
  if (offer.operation !== 'REMINDER' || !offer.newOffsetsMin) return null;
  const reminders = formatReminderOffsets(offer.newOffsetsMin);
  // [60] reads «Новое напоминание: за час». With an empty list the wording stands alone, so it
  // needs the capital letter.
  return offer.newOffsetsMin.length ? `Новое напоминание: ${reminders}` : capitalize(reminders);
}

const candidateView = (offer: Offer, candidate: EditOfferCandidate): CandidateView => ({
  eventId: candidate.eventId,
  title: candidate.title,
  when: candidateWhen(offer, candidate),
  newWhen: candidateNewWhen(offer, candidate),
  seriesId: candidate.seriesId ?? null,
});

function candidateWhen({ timezone, here }: Offer, candidate: EditOfferCandidate): string {
  const { kind, startsAt, hasExplicitTime } = candidate;
  // The kind is checked before the start, so a purchase that carries a date still reads «покупка».
  if (kind === 'PURCHASE') return 'покупка';
  if (kind === 'NOTE') return 'заметка';
  return formatWhen({ startsAt, hasExplicitTime, timezone }, here);
}

function candidateNewWhen(offer: Offer, candidate: EditOfferCandidate): string | null {
  const start = candidateNewStartsAt(offer, candidate);
  if (offer.operation !== 'RESCHEDULE' || !start) return null;
  const isTimed = hasNewTime(offer, candidate);
  const { startsAt, hasExplicitTime } = candidate;
  // Each day is worked out in the zone in which that start is told, since an all-day start and a
  // timed one can differ in zone. For a Moscow offer on a New York phone, an all-day start at
  // 21:00 UTC on the 5th is the 6th, while a timed one at 16:00 UTC is the 5th.
  const dayOf = (instant: string, hasTime: boolean) =>
    dayKeyOfInstant(instant, { timeZone: zoneToTell(hasTime, offer.timezone, offer.here) });
  const staysThatDay =
    startsAt !== null && dayOf(startsAt, hasExplicitTime) === dayOf(start, isTimed);
  // The date is left out only if the day stays and there is a time to show: 18:00 moved to 19:00
  // gives « → 19:00». Without a time, the day has to follow the arrow even if it is the same.
  return staysThatDay && isTimed
    ? ` → ${formatTime(start, offer.here)}`
    : ` → ${tellWhen(offer, start, isTimed)}`;
}

const tellWhen = ({ timezone, here }: Offer, startsAt: string, hasExplicitTime: boolean) =>
  formatWhen({ startsAt, hasExplicitTime, timezone }, here);

// What can be done, and what was done

function seriesNoteOf(offer: Offer): string | null {
  const { operation, candidates, seriesEditable, changes } = offer;
  // Only an explicit `false` rules the note out; a missing `seriesEditable` lets it through. One
  // candidate from a series is enough.
  if (seriesEditable === false || !candidates.some(({ seriesId }) => seriesId)) return null;
  // Noun and pronoun must change together, as «задача» is feminine and «занятие» neuter.
  const [one, it] = editedKind(candidates) === 'TASK' ? ['задача', 'её'] : ['занятие', 'его'];
  switch (operation) {
    case 'CANCEL':
      return `Это ${one} из серии — можно отменить только ${it} или всю серию дальше.`;
    case 'RESCHEDULE':
      return `Это ${one} из серии: можно перенести только ${it} или всю серию по времени.`;
    case 'UPDATE':
      return changes && fitsSeries(changes)
        ? `Это ${one} из серии: можно изменить только ${it} или всю серию.`
        : null;
    default:
      return null;
  }
}

/** Participants and visibility are set for each day separately. */
function fitsSeries(changes: NonNullable<EditOfferPayload['changes']>): boolean {
  const { participantIds, visibility } = changes;
  const { title, location, description, descriptionAppend, durationMin } = changes;
  // Null is a change too, so `{ location: null }` fits a series. A new title together with a new
  // visibility doesn't, because one unfit field rules out the whole edit.
  return (
    participantIds === undefined &&
    visibility === undefined &&
    [title, location, description, descriptionAppend, durationMin].some((c) => c !== undefined)
  );
}

function resolvedLineOf(offer: Offer, newWhen: string | null): string | null {
  const { resolution, candidates, operation, newOffsetsMin } = offer;
  if (!resolution) return null;
  if (resolution.outcome === 'dismissed') return 'Отклонено';
  if (resolution.outcome === 'undone') return 'Вернул как было';

  // Undefined if the resolution names none of the candidates; the lines below then do without a
  // title.
  const record = candidates.find(({ eventId }) => eventId === resolution.eventId);
  const isSeries = resolution.scope === 'series';
  const title = record ? ` · ${record.title}` : '';
  switch (operation) {
    case 'RESCHEDULE':
      if (isSeries) return `Серия перенесена${newHourOf(offer, record)}`;
      return newWhen ? `Перенесено на ${newWhen}` : 'Перенесено';
    case 'CANCEL':
      return isSeries ? `Серия отменена${title}` : cancelledLineOf(offer, record);
    case 'REMINDER':
      // The empty list must be caught first: it is truthy, so the next test would word it as a
      // changed reminder.
      if (newOffsetsMin?.length === 0) return 'Напоминания убраны';
      return newOffsetsMin
        ? `Напоминание изменено: ${formatReminderOffsets(newOffsetsMin)}`
        : 'Напоминание изменено';
    case 'UPDATE':
      return isSeries ? 'Серия изменена' : `Изменено${title}`;
    case 'COMPLETE':
      return editedKind(candidates) === 'PURCHASE' ? RECORD_LABELS.bought : RECORD_LABELS.completed;
  }
}

/** « на 19:00»: only the time, since a series keeps its days. */
function newHourOf(offer: Offer, record: EditOfferCandidate | undefined): string {
  // Without a record, or with a new start that has no time, the series line ends after «Серия
  // перенесена».
  const start = record && candidateNewStartsAt(offer, record);
  return start && hasNewTime(offer, record) ? ` на ${formatTime(start, offer.here)}` : '';
}

/** «Отменено · ср, 5 марта, 18:00», «Убрано из покупок · Хлеб» */
function cancelledLineOf(offer: Offer, record: EditOfferCandidate | undefined): string {
  // The record that was cancelled decides the wording; if it isn't known, the candidates as a
  // whole do.
  const kind = editedKind(record ? [record] : offer.candidates);
  const title = record ? ` · ${record.title}` : '';
  if (kind === 'PURCHASE') return `Убрано из покупок${title}`;
  if (kind === 'NOTE') return `Заметка удалена${title}`;
  // An undated record is told by its title, as there is no date to show.
  if (!record?.startsAt) return `Отменено${title}`;
  return `Отменено · ${tellWhen(offer, record.startsAt, record.hasExplicitTime)}`;
}

function applyLabelOf({ operation, candidates }: EditOfferPayload, newWhen: string | null): string {
  // Moving is the one operation whose button can carry the new time, so it leaves out the noun
  // used in the question: «Перенести задачу?», but «Перенести на пт, 7 марта, 18:00».
  if (operation !== 'RESCHEDULE') return actionLabelOf(operation, editedKind(candidates));
  return newWhen ? `Перенести на ${newWhen}` : 'Перенести';
}

/** Why an edit can no longer be undone. */
export function lateUndoNote({ operation, candidates }: EditOfferPayload): string {
  switch (editedKind(candidates)) {
    case 'NOTE':
      return 'Уже не отменить: время вышло.';
    case 'PURCHASE':
      return operation === 'CANCEL'
        ? 'Уже не отменить: время вышло или покупку меняли после отмены.'
        : 'Уже не отменить: время вышло или покупку меняли после отметки.';
    default:
      return 'Уже не отменить: время вышло или запись меняли после правки.';
  }
}
