import type { ParsedWhen } from '@/contracts/rules/phrase/when/parseWhenText';
import { MINUTES_PER_DAY } from '@/contracts/rules/zonedTime';
import { asTitle, type Heard, nameIn } from '../words/heard';
import { startAfter } from '../words/nearDay';
import type { DraftRecord } from './readRecord';

type Said = Omit<ParsedWhen, 'matchedText' | 'fragments'>;

/**
 * The record at another day or time. A card shows only the first of several days, so the title names
 * them: «Отпуск с 1 по 14 июля».
 */
export function atWhen(record: DraftRecord, when: Said, heard: Heard): DraftRecord {
  const { recordType, title, durationMin } = record;
  const hasExplicitTime = record.hasExplicitTime || when.hasTime;
  // With an hour, an event lasts for hours, otherwise for days.
  const isLength = recordType === 'EVENT' && when.hasTime === hasExplicitTime;
  const length = isLength ? when.durationMin : undefined;
  const isForDays = !hasExplicitTime && length !== undefined;
  const wasForDays = !record.hasExplicitTime && (durationMin ?? 0) > MINUTES_PER_DAY;
  const hasOtherDays = when.hasDate && (isForDays || wasForDays);
  const named = [nameIn(title, heard), when.weekdays ?? when.spans].flat().join(' ');
  return {
    ...record,
    title: hasOtherDays ? asTitle(named) : title,
    startsAt: startAfter(record, when, heard.timeZone),
    hasExplicitTime,
    // «Нет, только в субботу», said to «дача в субботу и воскресенье»
    durationMin: length ?? (wasForDays ? null : durationMin),
  };
}
