/*
 * Offers sheets for picking a time of day in minutes. Both exported sheets go through
 * TimeOptionSheet, which adds the saved minute if needed, labels the times and leaves the rest to
 * OptionSheet.
 */
import { DAY_REMINDER_OPTIONS, EVENING_DIGEST_OPTIONS } from '@/contracts/constants';
import { formatDayReminderTime } from '@/contracts/rules/reminderWording';
import { OptionSheet, type OptionSheetProps } from './OptionSheet';

type Props = OptionSheetProps<number> & { minute: number };

/**
 * The defaults can be overridden, so the same sheet also serves a narrower list under another
 * title.
 */
export const DayReminderSheet = ({
  title = 'Дела без времени',
  options = DAY_REMINDER_OPTIONS,
  ...sheet
}: Props & { title?: string; options?: readonly number[] }) => (
  <TimeOptionSheet {...sheet} title={title} options={options} />
);

export const EveningDigestSheet = (sheet: Props) => (
  <TimeOptionSheet {...sheet} title="Вечерний план" options={EVENING_DIGEST_OPTIONS} />
);

/** Adds the saved time if it isn't among the options. */
const timeOptionsWith = (options: readonly number[], minute: number) =>
  options.includes(minute) ? options : [...options, minute].sort((a, b) => a - b);

/**
 * With options 480 and 540 and a saved minute of 500, the buttons run 480, 500, 540, so one is
 * always ticked.
 */
const TimeOptionSheet = ({
  minute,
  options,
  ...sheet
}: Props & { title: string; options: readonly number[] }) => (
  <OptionSheet
    {...sheet}
    current={minute}
    options={timeOptionsWith(options, minute).map((value) => ({
      value,
      label: formatDayReminderTime(value),
    }))}
  />
);
