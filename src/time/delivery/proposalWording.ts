import type { CardPayload, CardRecord } from '@/contracts/chat/cards';
import { formatReminderOffsets } from '@/contracts/rules/reminderWording';

/** The line above the member's own words from which a proposed record was made. */
export function sourceQuoteLabel({
  sourceQuote,
  sourceQuoteKind,
}: Pick<CardRecord, 'sourceQuote' | 'sourceQuoteKind'>): string | null {
  if (!sourceQuote || sourceQuoteKind === 'text') return null;
  return sourceQuoteKind === 'photo' ? 'Я увидел на фото' : 'Я услышал';
}

/** Null if every record has its own reminders. */
export const cardReminderLine = ({
  records,
  reminderOffsetsMin,
}: Pick<CardPayload, 'records' | 'reminderOffsetsMin'>): string | null =>
  records.some((record) => record.reminderOffsetsMin === null)
    ? `Напомню: ${formatReminderOffsets(reminderOffsetsMin)}`
    : null;
