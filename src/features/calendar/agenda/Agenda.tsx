/*
 * Lists the given days in order, each as a heading followed by a card of records or, if it has
 * none, a dashed button that offers to plan something. Both this button and the plus in a heading
 * go through `planOn`, so a new event starts with the right day and person. The tapped day's time
 * travels down to its heading, which takes the screen reader's focus. Nothing is fetched or
 * filtered here: the caller passes finished days and the set of conflicting ids.
 */
import { StyleSheet, Text, type TextInstance, View } from 'react-native';
import { fontFamily, radius, spacing, useThemeColor } from '@/design';
import { PlusIcon } from '@/design/icons';
import { dayMonthLabel, weekdayLower } from '@/time/labels';
import { addWallDays, dayKey, type WallDate, wallFromDayKey } from '@/time/wallDate';
import { requestComposer } from '@/ui/capture';
import { PressScale } from '@/ui/primitives/PressScale';
import { ThemedText } from '@/ui/primitives/ThemedText';
import type { Members } from '@/ui/records/entryPeople';
import { GroupCard } from '@/ui/sheet/kit/GroupCard';
import { usePageStart } from '@/ui/spoken/pageStart';
import { SELECTED_MS, useReadFirst } from '@/ui/spoken/useReadFirst';
import { type AgendaDay, EVERYBODY } from '../model/days';
import { AgendaRow } from './AgendaRow';

/**
 * `at` is the moment of the tap in milliseconds. It tells two taps on the same `key` apart.
 */
export type TappedDay = { key: string; at: number };

type Props = {
  days: readonly AgendaDay[];
  todayKey: string;
  members: Members;
  /** Whose records are shown. A record planned here is for them, or it would be filtered out. */
  who: string;
  /** The day to whose heading the screen reader moves. */
  tapped: TappedDay | null;
  /**
   * Ids of entries, looked up once per row.
   */
  conflicts: ReadonlySet<string>;
  timeZone: string;
};

/**
 * Entry ids are React keys within one day's card, so the same entry may be listed under several
 * days. A heading gets the time of the tap if its day is the tapped one, and null otherwise.
 */
export const Agenda = ({ days, todayKey, members, who, tapped, conflicts, timeZone }: Props) => (
  <View style={styles.days}>
    {days.map((day, place) => (
      <View key={day.key} style={styles.day}>
        <DayHeading
          day={day}
          todayKey={todayKey}
          who={who}
          isFirst={place === 0}
          tappedAt={day.key === tapped?.key ? tapped.at : null}
        />
        {day.entries.length === 0 ? (
          <FreeDay day={day.wall} who={who} />
        ) : (
          <GroupCard>
            {day.entries.map((entry) => (
              <AgendaRow
                key={entry.id}
                entry={entry}
                dayKey={day.key}
                isToday={day.key === todayKey}
                members={members}
                conflict={conflicts.has(entry.id)}
                timeZone={timeZone}
              />
            ))}
          </GroupCard>
        )}
      </View>
    ))}
  </View>
);

/**
 * For one member the request carries `participantIds: [who]`. For everybody the condition is
 * false, spreading it adds nothing, and the field is absent rather than empty.
 */
const planOn = (day: WallDate, who: string) =>
  requestComposer({ kind: 'event', day, ...(who !== EVERYBODY && { participantIds: [who] }) });

/** «СЕГОДНЯ, СРЕДА», «ЗАВТРА, ЧЕТВЕРГ», «ПЯТНИЦА» */
function headingOf({ wall, key }: AgendaDay, todayKey: string) {
  // Today and tomorrow are matched by key, and tomorrow is found by adding a day to the wall date,
  // not 24 hours to an instant. So a clock change can't shift it, and on 31 January the heading of
  // 1 February says «ЗАВТРА».
  const weekday = weekdayLower(wall).toUpperCase();
  if (key === todayKey) return `СЕГОДНЯ, ${weekday}`;
  return key === dayKey(addWallDays(wallFromDayKey(todayKey), 1)) ? `ЗАВТРА, ${weekday}` : weekday;
}

/**
 * `isFirst` marks the heading where the page starts for a screen reader. `tappedAt` is null unless
 * this day was tapped.
 */
type HeadingProps = {
  day: AgendaDay;
  todayKey: string;
  who: string;
  isFirst: boolean;
  tappedAt: number | null;
};

function DayHeading({ day, todayKey, who, isFirst, tappedAt }: HeadingProps) {
  const palette = useThemeColor();
  // The time becomes a string that identifies the tap: a new one asks for the focus, and null asks
  // for nothing.
  const heading = useReadFirst<TextInstance>(tappedAt ? `${tappedAt}` : null, SELECTED_MS);
  // The same ref serves both hooks, so the first heading can be the page's start and also the
  // target of a tap.
  usePageStart(isFirst ? heading : null);
  const date = dayMonthLabel(day.wall);
  // The plus is left out on a free day, whose own button already plans, and on past days. Keys are
  // compared as strings, which works as long as their format sorts by date.
  return (
    <View style={styles.heading}>
      <View style={styles.words}>
        <ThemedText
          ref={heading}
          variant="eyebrow"
          accessibilityRole="header"
          style={day.key === todayKey && { color: palette.label }}
        >
          {headingOf(day, todayKey)}
        </ThemedText>
        <Text style={[styles.date, { color: palette.tertiaryLabel }]}>{date}</Text>
      </View>
      {day.entries.length > 0 && day.key >= todayKey && (
        <PressScale
          to={0.92}
          haptic
          accessibilityRole="button"
          accessibilityLabel={`Новое событие, ${date}`}
          hitSlop={8}
          onPress={() => planOn(day.wall, who)}
          style={[styles.add, { backgroundColor: palette.tabActiveFill }]}
        >
          <PlusIcon size={16} color={palette.label} />
        </PressScale>
      )}
    </View>
  );
}

/**
 * The whole box is one button, so its label joins both texts and adds the date, which a screen
 * reader would otherwise miss here.
 */
function FreeDay({ day, who }: { day: WallDate; who: string }) {
  const palette = useThemeColor();
  return (
    <PressScale
      to={0.99}
      accessibilityRole="button"
      accessibilityLabel={`Свободный день, ${dayMonthLabel(day)}: запланировать`}
      onPress={() => planOn(day, who)}
      style={[styles.free, { borderColor: palette.chevron }]}
    >
      <Text numberOfLines={1} style={[styles.freeDay, { color: palette.secondaryLabel }]}>
        Свободный день
      </Text>
      <Text maxFontSizeMultiplier={1.3} style={[styles.plan, { color: palette.label }]}>
        Запланировать
      </Text>
    </PressScale>
  );
}

/**
 * The plus is 28 wide and its `hitSlop` adds 8 on each side, which makes a target of 44. The
 * heading's `minHeight` is also 28, so headings with and without a plus are equally high while
 * their words fit on one line.
 */
const styles = StyleSheet.create({
  days: { gap: 14 },
  day: { gap: 6 },
  heading: { minHeight: 28, flexDirection: 'row', alignItems: 'center', paddingLeft: spacing.xs },
  words: {
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    columnGap: spacing.sm,
  },
  date: { fontFamily: fontFamily.textMedium, fontSize: 13, lineHeight: 16 },
  add: {
    width: 28,
    height: 28,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
  free: {
    height: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingHorizontal: spacing.md,
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderRadius: radius.card,
  },
  freeDay: { flex: 1, fontFamily: fontFamily.textMedium, fontSize: 14, lineHeight: 18 },
  plan: { fontFamily: fontFamily.textBold, fontSize: 14, lineHeight: 18 },
});
