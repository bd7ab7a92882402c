import type { CalendarEntry } from '@/contracts/calendar';
import { normalizePhrase } from '@/contracts/rules/phrase/language/words';
import { shortTimeLabel, type WallTime } from '@/time/recordForm/wallTime';

/** An event that the family keeps adding by hand, with its usual time and people. */
export type FrequentRecord = {
  title: string;
  time: WallTime | null;
  participantIds: string[];
  /** As often as not, it was «Только я». */
  onlyMine: boolean;
  count: number;
};

const FEWEST_TIMES = 2;
const MOST_SUGGESTIONS = 4;

export function frequentRecords(
  records: readonly CalendarEntry[],
  clockAt: (instant: string) => WallTime,
): FrequentRecord[] {
  const single = records.filter(
    ({ seriesId, status, recordType, startsAt, title }) =>
      !seriesId && status !== 'CANCELLED' && recordType === 'EVENT' && startsAt && title.trim(),
  );
  return groupsOf(single, ({ title }) => normalizePhrase(title.trim()))
    .filter((group) => group.length >= FEWEST_TIMES)
    .map((group) => {
      const times = group.map(({ allDay, startsAt }) =>
        allDay || !startsAt ? null : clockAt(startsAt),
      );
      // «Врач» may be Лёва's for the family, and her own for nobody else.
      const alike = mostCommon(group, ({ participantIds }) => [...participantIds].sort().join());
      const secret = alike.filter(({ visibility }) => visibility === 'PRIVATE');
      return {
        title: group.at(-1)?.title.trim() ?? '',
        time: mostCommon(times, (time) => (time ? shortTimeLabel(time) : '')).at(-1) ?? null,
        participantIds: alike.at(-1)?.participantIds ?? [],
        onlyMine: secret.length * 2 >= alike.length,
        count: group.length,
      };
    })
    .sort((a, b) => b.count - a.count || a.title.localeCompare(b.title, 'ru'))
    .slice(0, MOST_SUGGESTIONS);
}

/** «Бассейн в 9:05 », with a space at the end to type the day. */
export const frequentPhrase = ({ title, time }: FrequentRecord): string =>
  time ? `${title} в ${shortTimeLabel(time)} ` : `${title} `;

/** In the order in which their keys first appear. */
function groupsOf<T>(values: readonly T[], keyOf: (value: T) => string): T[][] {
  const groups = new Map<string, T[]>();
  for (const value of values) {
    const key = keyOf(value);
    const group = groups.get(key);
    if (group) group.push(value);
    else groups.set(key, [value]);
  }
  return [...groups.values()];
}

/** The values with the most common key. Of two that are equally common, the one seen first. */
const mostCommon = <T>(values: T[], keyOf: (value: T) => string): T[] =>
  groupsOf(values, keyOf).reduce((best, group) => (group.length > best.length ? group : best));
