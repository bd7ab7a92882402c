import { MAX_PICKED_REMINDERS } from '@/contracts/constants';

type Offsets = readonly number[];

/** Default reminders of a member's new records, in minutes before the start. */
export const REMINDER_OFFSET_OPTIONS = [
  { value: 1440, label: 'за день' },
  { value: 180, label: 'за 3 часа' },
  { value: 60, label: 'за час' },
  { value: 30, label: 'за полчаса' },
  { value: 10, label: 'за 10 минут' },
  { value: 0, label: 'в момент начала' },
] as const;

export const MAX_DEFAULT_OFFSETS = MAX_PICKED_REMINDERS;

export const reminderOffsetLabel = (minutes: number): string =>
  REMINDER_OFFSET_OPTIONS.find(({ value }) => value === minutes)?.label ?? `за ${minutes} мин`;

/** «за день, за час, в момент начала» */
export function reminderOffsetsSummary(offsets: Offsets): string {
  if (offsets.length === 0) return 'без напоминаний';
  return [...offsets]
    .sort((a, b) => b - a)
    .map(reminderOffsetLabel)
    .join(', ');
}

/** All options to tap. The assistant or an older app may have saved offsets that we don't offer. */
export function offsetChoices(offsets: Offsets): number[] {
  return [...new Set([...REMINDER_OFFSET_OPTIONS.map(({ value }) => value), ...offsets])];
}

/** Null if the tap changes nothing: the last reminder can't be removed, nor a fourth one added. */
export function toggledDefaultOffsets(offsets: Offsets, value: number): number[] | null {
  if (offsets.includes(value)) {
    return offsets.length > 1 ? offsets.filter((other) => other !== value) : null;
  }
  if (offsets.length >= MAX_DEFAULT_OFFSETS) return null;
  return [...offsets, value].sort((a, b) => a - b);
}
