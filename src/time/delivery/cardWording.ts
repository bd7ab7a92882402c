import type { CardPayload, CardRecord } from '@/contracts/chat/cards';
import type { RecurrenceRule } from '@/contracts/chat/records';
import { formatDate } from '@/contracts/rules/formats';
import { formatReminderOffsets } from '@/contracts/rules/reminderWording';
import { cadencePhrase, everyWeekPhrase } from '@/contracts/rules/repeats';
import { knownTimezone } from '@/contracts/rules/timezone';

/** «каждую субботу», «через неделю по пн», «каждый пн и ср до 31 декабря» */
export function formatRecurrence(rule: RecurrenceRule, zone: string): string {
  const { weekdays, cadence, endsOn } = rule;
  const days = cadencePhrase(weekdays, cadence) ?? everyWeekPhrase(weekdays);
  return endsOn ? `${days} до ${formatDate(endsOn, knownTimezone(zone))}` : days;
}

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
