import type { ChatEntry } from '@/contracts/chat/entries';
import { capitalize } from '@/contracts/rules/capitalize';
import { formatTime } from '@/contracts/rules/formats';
import { getZonedParts, type Instant } from '@/contracts/rules/zonedTime';
import { dayMonthLabel } from '@/time/labels';
import { nearDayWord } from '@/time/nearDay';
import type { WallDate } from '@/time/wallDate';

export type DayItem = { kind: 'day'; key: string; label: string };

export type EntryItem = {
  kind: 'entry';
  key: string;
  entry: ChatEntry;
  /** Whether the entry starts a turn of Тамиро's. */
  turnStart: boolean;
  /** Set only for the last entry of a turn. */
  time: string | null;
};

export type ChatTimelineItem = DayItem | EntryItem;

/** The list's items: entries, oldest first, with a label before each day. */
export function chatTimeline(
  entries: readonly ChatEntry[],
  now: Instant,
  timeZone: string,
): ChatTimelineItem[] {
  const days = entries.map(({ createdAt }) => keyOf(getZonedParts(createdAt, timeZone)));

  return entries.flatMap((entry, index): ChatTimelineItem[] => {
    const { id, kind, createdAt } = entry;
    const day = days[index] ?? '';
    const isOfRun = (other: number) => days[other] === day && entries[other]?.kind === kind;
    const item: EntryItem = {
      kind: 'entry',
      key: id,
      entry,
      turnStart: kind === 'assistant' && !isOfRun(index - 1),
      time: isOfRun(index + 1) ? null : formatTime(createdAt, timeZone),
    };
    if (days[index - 1] === day) return [item];
    return [{ kind: 'day', key: day, label: chatDayLabel(createdAt, now, timeZone) }, item];
  });
}

/** Adds today's label for an unsent message, which it would push down if it were added later. */
export function withToday(items: ChatTimelineItem[], now: Instant, timeZone: string) {
  const key = keyOf(getZonedParts(now, timeZone));
  const today: DayItem = { kind: 'day', key, label: chatDayLabel(now, now, timeZone) };
  return items.some((item) => item.key === key) ? items : [...items, today];
}

/** «Сегодня», «Вчера», «7 марта», «28 декабря 2024» */
export function chatDayLabel(createdAt: Instant, now: Instant, timeZone: string): string {
  const day = getZonedParts(createdAt, timeZone);
  const today = getZonedParts(now, timeZone);
  const near = nearDayWord(day, today, ['yesterday', 'today']);
  if (near) return capitalize(near);
  return day.year === today.year ? dayMonthLabel(day) : `${dayMonthLabel(day)} ${day.year}`;
}

const keyOf = ({ year, month, day }: WallDate) => `day-${year}-${month}-${day}`;
