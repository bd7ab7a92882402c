import type { CalendarEntry } from '@/contracts/calendar';
import type { FamilyMember } from '@/contracts/members';
import { normalizePhrase, wordsOf } from '@/contracts/rules/phrase/language/words';
import { isAddress } from '@/contracts/rules/phrase/people/people';
import { staysAway } from '@/contracts/rules/phrase/recordNews';
import type { RecordDraft } from '@/time/recordForm/draft';
import { recordDay } from '@/time/recordTiming';
import { dayKey, type WallDate } from '@/time/wallDate';

type Known = Pick<CalendarEntry, 'title' | 'status' | 'startsAt' | 'allDay' | 'timezone'>;
type Here = { members: readonly FamilyMember[]; timeZone: string; today: WallDate };

/** «Стрижку» and «Стрижка» */
const STEM = 4;

/**
 * «Сантехник завтра не придёт» and «верни концерт» are for Тамиро if the calendar has such a record.
 * Otherwise, they are records themselves.
 */
export function isAboutKnown(
  phrase: string,
  { day }: Pick<RecordDraft, 'day'>,
  records: readonly Known[],
  { members, timeZone, today }: Here,
): boolean {
  const norm = normalizePhrase(phrase);
  const isBack = norm.startsWith('верни ');
  if (!isBack && !(day && staysAway(norm))) return false;
  const stems = wordsOf(norm)
    .filter((word) => word.length >= STEM && !isAddress(word, members))
    .map((word) => word.slice(0, STEM));
  return records.some((record) => {
    const its = recordDay(record, timeZone);
    const [name = ''] = wordsOf(record.title);
    if (!its || !stems.includes(name.slice(0, STEM))) return false;
    return isBack
      ? record.status === 'CANCELLED' && dayKey(its) >= dayKey(today)
      : record.status === 'CONFIRMED' && day !== null && dayKey(its) === dayKey(day);
  });
}
