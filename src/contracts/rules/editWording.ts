import type { EditOfferCandidate, EditOfferChanges, EditOfferPayload } from '../chat/editOffers';
import { formatDate, formatDateTime } from './formats';
import { pluralRu } from './plural';
import { RECORD_LABELS } from './recordLabels';
import { formatReminderOffsets } from './reminderWording';
import { knownTimezone } from './timezone';
import type { Instant } from './zonedTime';

/** «45 минут», «2 часа», «1 ч 30 мин» */
export function formatDurationRu(minutes: number): string {
  if (minutes < 60) return `${minutes} ${pluralRu(minutes, 'минута', 'минуты', 'минут')}`;
  const hours = Math.floor(minutes / 60);
  const rest = minutes % 60;
  return rest ? `${hours} ч ${rest} мин` : `${hours} ${pluralRu(hours, 'час', 'часа', 'часов')}`;
}

/** «3 записи» */
export const countedRecords = (count: number): string =>
  `${count} ${pluralRu(count, 'запись', 'записи', 'записей')}`;

/** «название — «Плавание»», «без места», «длительность — 2 часа»: one line for each change. */
export function editChangeLines(changes: EditOfferChanges): string[] {
  const { visibility, title, location, description } = changes;
  const { descriptionAppend, participantNames, durationMin } = changes;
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

/** A record's own new start beats the one that the offer gives to all. */
export const candidateNewStartsAt = (
  offer: Pick<EditOfferPayload, 'newStartsAt'>,
  candidate: Pick<EditOfferCandidate, 'newStartsAt'>,
): string | null => candidate.newStartsAt ?? offer.newStartsAt;

/** «Перенёс «Плавание» (было вт, 4 мар., 18:00) на ср, 5 мар., 18:00.» Null when a person decided. */
export function autoEditSummary(offer: EditOfferPayload): string | null {
  const [candidate] = offer.candidates;
  if (!offer.resolution?.auto || !candidate) return null;

  const zone = knownTimezone(offer.timezone);
  const when = (startsAt: Instant, hasExplicitTime: boolean) =>
    hasExplicitTime ? formatDateTime(startsAt, zone) : formatDate(startsAt, zone);
  const title = `«${candidate.title}»`;
  const was = candidate.startsAt && when(candidate.startsAt, candidate.hasExplicitTime);

  switch (offer.operation) {
    case 'RESCHEDULE': {
      const newStart = candidateNewStartsAt(offer, candidate);
      const before = was ? ` (было ${was})` : '';
      const after = newStart ? ` на ${when(newStart, offer.hasExplicitTime)}` : '';
      return `Перенёс ${title}${before}${after}.`;
    }
    case 'CANCEL':
      if (candidate.kind === 'PURCHASE') return `Убрал ${title} из покупок.`;
      if (candidate.kind === 'NOTE') return `Удалил заметку ${title}.`;
      return `Отменил ${title}${was ? ` (${was})` : ''}.`;
    case 'COMPLETE':
      return candidate.kind === 'PURCHASE'
        ? `Отметил купленным: ${title}.`
        : `${RECORD_LABELS.completedBy}: ${title}.`;
    case 'REMINDER':
      return offer.newOffsetsMin
        ? `Напомню ${formatReminderOffsets(offer.newOffsetsMin)}: ${title}.`
        : `Обновил напоминание: ${title}.`;
    case 'UPDATE': {
      const lines = editChangeLines(offer.changes ?? {});
      return lines.length ? `Готово, ${title}: ${lines.join(', ')}.` : `Изменил ${title}.`;
    }
  }
}

/** «Перенести 3 записи?» */
export function bulkEditHead({
  operation,
  bulk,
  candidates,
}: Pick<EditOfferPayload, 'operation' | 'bulk' | 'candidates'>): string {
  const count = (bulk?.items ?? candidates).length;
  switch (operation) {
    case 'RESCHEDULE':
      return `Перенести ${countedRecords(count)}?`;
    case 'CANCEL':
      return `Отменить ${countedRecords(count)}?`;
    case 'COMPLETE':
      return `Отметить выполненными ${countedRecords(count)}?`;
    case 'REMINDER':
      return `Изменить напоминание у ${count} ${pluralRu(count, 'записи', 'записей', 'записей')}?`;
    case 'UPDATE':
      return `Изменить ${countedRecords(count)}?`;
  }
}

/** «Готово — применил к 3 записям. 1 запись пропустил: их уже поменяли.» */
export function bulkEditResult(applied: number, skipped: number): string {
  const done = applied
    ? `Готово — применил к ${applied} ${pluralRu(applied, 'записи', 'записям', 'записям')}`
    : 'Ничего не поменял';
  return skipped ? `${done}. ${countedRecords(skipped)} пропустил: их уже поменяли.` : `${done}.`;
}
