import type { CalendarEntry } from '@/contracts/calendar';
import type { FamilyMember } from '@/contracts/members';
import { normalizePhrase, shortStem, wordsOf } from '@/contracts/rules/phrase/language/words';
import { isAddress } from '@/contracts/rules/phrase/people/people';
import { staysAway } from '@/contracts/rules/phrase/recordNews';
import type { RecordDraft } from '@/time/recordForm/draft';
import { recordDay } from '@/time/recordTiming';
import { dayKey, type WallDate } from '@/time/wallDate';

type Known = Pick<CalendarEntry, 'title' | 'status' | 'startsAt' | 'allDay' | 'timezone'>;
type Here = { members: readonly FamilyMember[]; timeZone: string; today: WallDate };

/** «Завтра бассейна нет», «завтра нет бассейна», «хор на час позже» */
const OFF_OR_SHIFTED =
  /(?:^|\s)(?:нет(?:\s[а-я]+)?|на (?:час|полчаса|\d+ (?:мин|час)[а-я]*) (?:позже|раньше))[.!]*$/;

/** «Родительское собрание» is called «собрание», too. */
const ADJECTIVE = /^[а-я]+(?:[ыио]й|ая|[оы]е) /;

/**
 * «Сантехник завтра не придёт», «завтра нет бассейна», «хор на час позже» and «верни концерт» are for
 * Тамиро if the calendar has such a record. Otherwise, they are records themselves.
 */
export function isAboutKnown(
  phrase: string,
  { kind, day }: Pick<RecordDraft, 'kind' | 'day'>,
  records: readonly Known[],
  { members, timeZone, today }: Here,
): boolean {
  const norm = normalizePhrase(phrase);
  const isBack = norm.startsWith('верни ');
  const isNews = isBack || staysAway(norm) || OFF_OR_SHIFTED.test(norm);
  // «Сыра нет» is a purchase.
  if (!isNews || kind === 'purchase') return false;
  const words = wordsOf(norm).filter((word) => !isAddress(word, members));
  return records.some((record) => {
    const its = recordDay(record, timeZone);
    const [name = ''] = wordsOf(normalizePhrase(record.title).replace(ADJECTIVE, ''));
    const isNamed = name.length > 2 && words.some((word) => word.startsWith(shortStem(name)));
    if (!its || !isNamed || record.status !== (isBack ? 'CANCELLED' : 'CONFIRMED')) return false;
    return day ? dayKey(its) === dayKey(day) : dayKey(its) >= dayKey(today);
  });
}
