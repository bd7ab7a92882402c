import type {
  BulkEditItem,
  EditOfferCandidate,
  EditOfferPayload,
  EditOperation,
} from '@/contracts/chat/editOffers';
import {
  autoEditSummary,
  bulkEditHead,
  bulkEditResult,
  candidateNewStartsAt,
  editChangeLines,
} from '@/contracts/rules/editWording';
import { formatTime } from '@/contracts/rules/formats';
import { RECORD_LABELS } from '@/contracts/rules/recordLabels';
import { formatReminderOffsets } from '@/contracts/rules/reminderWording';
import { knownTimezone } from '@/contracts/rules/timezone';
import { formatWhen, whenText } from './delivery/whenText';
import { dayKeyOfInstant } from './wallDate';

export type EditOfferView = {
  operation: EditOperation;
  head: string;
  detail: string | null;
  candidates: CandidateView[];
  seriesNote: string | null;
  newWhen: string | null;
  /** What became of the offer. */
  resolvedLine: string | null;
  changes: string[];
  /** What the assistant says about an edit that it made without asking. */
  autoSummary: string | null;
  applyLabel: string;
  /** `more` records are covered but not shown. */
  bulk: { total: number; more: number } | null;
};

export type CandidateView = {
  eventId: string;
  title: string;
  when: string;
  /** « → 19:00», to stand right after `when`. */
  newWhen: string | null;
  seriesId: string | null;
};

const MAX_BULK_SHOWN = 5;

const HEADS: Record<EditOperation, string> = {
  RESCHEDULE: 'Перенести запись?',
  CANCEL: RECORD_LABELS.cancelAsk,
  REMINDER: 'Изменить напоминание?',
  COMPLETE: RECORD_LABELS.completeAsk,
  UPDATE: 'Изменить запись?',
};

export const editOfferView = (offer: EditOfferPayload): EditOfferView =>
  offer.bulk ? bulkView(offer, offer.bulk.items) : singleView(offer);

function singleView(offer: EditOfferPayload): EditOfferView {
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
    autoSummary: autoEditSummary(offer),
    applyLabel: applyLabelOf(offer, newWhen),
    bulk: null,
  };
}

function bulkView(offer: EditOfferPayload, items: readonly BulkEditItem[]): EditOfferView {
  const { resolution } = offer;
  return {
    operation: offer.operation,
    head: bulkEditHead(offer),
    detail: detailOf(offer),
    candidates: items.slice(0, MAX_BULK_SHOWN).map((item) => candidateView(offer, item)),
    seriesNote: null,
    newWhen: null,
    resolvedLine:
      resolution?.outcome === 'applied'
        ? bulkEditResult(resolution.appliedCount ?? 0, resolution.skippedCount ?? 0)
        : resolvedLineOf(offer, null),
    changes: [],
    autoSummary: null,
    applyLabel: `Применить ко всем (${items.length})`,
    bulk: { total: items.length, more: Math.max(0, items.length - MAX_BULK_SHOWN) },
  };
}

function headOf(offer: EditOfferPayload): string {
  if (offer.approximate) return 'Точную запись не нашёл — может, одна из этих?';
  return isPurchase(offer) ? RECORD_LABELS.markBoughtAsk : HEADS[offer.operation];
}

/** Ticking off things on the shopping list has words of its own. */
const isPurchase = ({ operation, candidates }: EditOfferPayload) =>
  operation === 'COMPLETE' && candidates.every(({ kind }) => kind === 'PURCHASE');

// When

/** The new start that all candidates get alike. */
function sharedNewWhen(offer: EditOfferPayload): string | null {
  const { operation, candidates, newStartsAt, hasExplicitTime } = offer;
  const isShared = operation === 'RESCHEDULE' && !candidates.some((c) => c.newStartsAt);
  return isShared && newStartsAt ? whenText(newStartsAt, hasExplicitTime, zoneOf(offer)) : null;
}

function onlyCandidateNewWhen(offer: EditOfferPayload): string | null {
  const [candidate, ...others] = offer.candidates;
  if (offer.operation !== 'RESCHEDULE' || !candidate?.newStartsAt || others.length) return null;
  return whenText(candidate.newStartsAt, offer.hasExplicitTime, zoneOf(offer));
}

function detailOf(offer: EditOfferPayload): string | null {
  const newWhen = sharedNewWhen(offer);
  if (newWhen) return `Новое время: ${newWhen}`;
  return offer.operation === 'REMINDER' && offer.newOffsetsMin
    ? `Новое напоминание: ${formatReminderOffsets(offer.newOffsetsMin)}`
    : null;
}

const candidateView = (offer: EditOfferPayload, candidate: EditOfferCandidate): CandidateView => ({
  eventId: candidate.eventId,
  title: candidate.title,
  when: candidateWhen(offer, candidate),
  newWhen: candidateNewWhen(offer, candidate),
  seriesId: candidate.seriesId ?? null,
});

function candidateWhen({ timezone }: EditOfferPayload, candidate: EditOfferCandidate): string {
  const { kind, startsAt, hasExplicitTime } = candidate;
  if (kind === 'PURCHASE') return 'покупка';
  if (kind === 'NOTE') return 'заметка';
  return formatWhen({ startsAt, hasExplicitTime, timezone });
}

function candidateNewWhen(offer: EditOfferPayload, candidate: EditOfferCandidate): string | null {
  const start = candidateNewStartsAt(offer, candidate);
  if (offer.operation !== 'RESCHEDULE' || !start) return null;
  const timeZone = zoneOf(offer);
  const dayOf = (instant: string) => dayKeyOfInstant(instant, { timeZone });
  const staysThatDay = candidate.startsAt !== null && dayOf(candidate.startsAt) === dayOf(start);
  return staysThatDay && offer.hasExplicitTime
    ? ` → ${formatTime(start, timeZone)}`
    : ` → ${whenText(start, offer.hasExplicitTime, timeZone)}`;
}

const zoneOf = ({ timezone }: EditOfferPayload) => knownTimezone(timezone);

// What can be done, and what was done

function seriesNoteOf(offer: EditOfferPayload): string | null {
  const { operation, candidates, seriesEditable, changes } = offer;
  if (seriesEditable === false || !candidates.some(({ seriesId }) => seriesId)) return null;
  switch (operation) {
    case 'CANCEL':
      return 'Это занятие из серии — можно отменить только его или всю серию дальше.';
    case 'RESCHEDULE':
      return 'Это занятие из серии: можно перенести только его или всю серию по времени.';
    case 'UPDATE':
      return changes && fitsSeries(changes)
        ? 'Это занятие из серии: можно изменить только его или всю серию.'
        : null;
    default:
      return null;
  }
}

/** Who takes part and who sees it is settled for each day on its own. */
function fitsSeries(changes: NonNullable<EditOfferPayload['changes']>): boolean {
  const { participantIds, visibility } = changes;
  const { title, location, description, descriptionAppend, durationMin } = changes;
  return (
    participantIds === undefined &&
    visibility === undefined &&
    [title, location, description, descriptionAppend, durationMin].some((c) => c !== undefined)
  );
}

function resolvedLineOf(offer: EditOfferPayload, newWhen: string | null): string | null {
  const { resolution, candidates, operation, newOffsetsMin, timezone } = offer;
  if (!resolution) return null;
  if (resolution.outcome === 'dismissed') return 'Отклонено';
  if (resolution.outcome === 'undone') return 'Вернул как было';

  const record = candidates.find(({ eventId }) => eventId === resolution.eventId);
  const isSeries = resolution.scope === 'series';
  const title = record ? ` · ${record.title}` : '';
  switch (operation) {
    case 'RESCHEDULE':
      return `${isSeries ? 'Серия перенесена' : 'Перенесено'}${newWhen ? ` на ${newWhen}` : ''}`;
    case 'CANCEL':
      if (isSeries) return `Серия отменена${title}`;
      return record ? `Отменено · ${formatWhen({ ...record, timezone })}` : 'Отменено';
    case 'REMINDER':
      return newOffsetsMin
        ? `Напоминание изменено: ${formatReminderOffsets(newOffsetsMin)}`
        : 'Напоминание изменено';
    case 'UPDATE':
      return isSeries ? 'Серия изменена' : `Изменено${title}`;
    case 'COMPLETE':
      return isPurchase(offer) ? RECORD_LABELS.bought : RECORD_LABELS.completed;
  }
}

function applyLabelOf(offer: EditOfferPayload, newWhen: string | null): string {
  switch (offer.operation) {
    case 'RESCHEDULE':
      return newWhen ? `Перенести на ${newWhen}` : 'Перенести';
    case 'CANCEL':
      return RECORD_LABELS.cancel;
    case 'REMINDER':
      return 'Изменить напоминание';
    case 'UPDATE':
      return 'Изменить запись';
    case 'COMPLETE':
      return isPurchase(offer) ? RECORD_LABELS.markBought : RECORD_LABELS.complete;
  }
}
