import type { CardPayload, CardRecord } from '@/contracts/chat/cards';
import { formatReminderOffsets } from '@/contracts/rules/reminderWording';

/** What stands above the words that a proposed record was made from. */
export function sourceQuoteLabel({
  sourceQuote,
  sourceQuoteKind,
}: Pick<CardRecord, 'sourceQuote' | 'sourceQuoteKind'>): string | null {
  if (!sourceQuote || sourceQuoteKind === 'text') return null;
  return sourceQuoteKind === 'photo' ? 'Я увидел на фото' : 'Я услышал';
}

/** Null when every record has reminders of its own. */
export const cardReminderLine = ({
  records,
  reminderOffsetsMin,
}: Pick<CardPayload, 'records' | 'reminderOffsetsMin'>): string | null =>
  records.some((record) => record.reminderOffsetsMin === null)
    ? `Напомню: ${formatReminderOffsets(reminderOffsetsMin)}`
    : null;
