import { normalizePhrase } from '@/contracts/rules/phrase/language/words';
import type { ParsedWhen } from '@/contracts/rules/phrase/when/parseWhenText';
import { getZonedParts, MS_PER_HOUR } from '@/contracts/rules/zonedTime';

type Said = Pick<ParsedWhen, 'startsAt' | 'hasDate' | 'hasTime'>;

/** «В 8», but neither «в 8:00» nor «в 8 вечера» */
const BARE_HOUR = /(?:^|\s)(?:во?|на|к)\s(?:[1-9]|1[01])(?![\d:.]|\s(?:утра|дня|вечера|ночи))/;
const HALF_DAY = 12;
const EARLIEST = 7;

/**
 * Of the two times that a bare hour may mean, takes the one nearer to the record's own: «Нет, в 8»,
 * said about something at 9 tomorrow, is 8 in the morning, even if it is past 8 now.
 */
export function nearHour<When extends Said>(
  when: When,
  text: string,
  recordsStart: string | null,
  zone: string,
): When {
  if (!recordsStart || when.hasDate || !when.hasTime) return when;
  if (!BARE_HOUR.test(normalizePhrase(text))) return when;
  const hourOf = (moment: Date | string) => {
    const { hour, minute } = getZonedParts(moment, zone);
    return hour + minute / 60;
  };
  const [said, own] = [hourOf(when.startsAt), hourOf(recordsStart)];
  const other = (said + HALF_DAY) % 24;
  const isNearer = Math.abs(other - own) < Math.abs(said - own);
  if (other < EARLIEST || !(isNearer || said < EARLIEST)) return when;
  const hours = other - said;
  return { ...when, startsAt: new Date(when.startsAt.getTime() + hours * MS_PER_HOUR) };
}
