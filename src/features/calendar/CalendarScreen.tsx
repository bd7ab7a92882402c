/*
 * Draws the calendar tab and owns the choices behind it: the selected day, month or week mode, and
 * whose records are shown. The clock and time zone are reduced to a day key and an hour, and these
 * join the choices in one `Outlook`, which the day pager and the agenda both read. Changes come
 * back through `tap`, `step` and `toggle`, which update the selection or a store and so render the
 * screen again. The query started here fills the cache, and its error and `refetch` go down to
 * whichever part reports a failure.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getZonedParts } from '@/contracts/rules/zonedTime';
import { useCalendarEvents } from '@/data/records/calendar';
import { useKnownEvents } from '@/data/records/knownEvents';
import { useMembers } from '@/data/session/useMembers';
import { createStore, useStore } from '@/data/stores/createStore';
import { useZoneHere } from '@/data/stores/useZoneHere';
import { useThemeColor } from '@/design';
import { dayMonthLabel, monthName } from '@/time/labels';
import { useMinute } from '@/time/useNow';
import { dayKey, dayKeyOfInstant, wallFromDayKey, weekStart } from '@/time/wallDate';
import { FLOATING_BAR_CLEARANCE } from '@/ui/barMetrics';
import { SkyBackdrop, useSky } from '@/ui/states/Sky';
import type { TappedDay } from './agenda/Agenda';
import { AgendaBody } from './agenda/AgendaBody';
import { WhoFilters } from './agenda/WhoFilters';
import { CalendarHead } from './CalendarHead';
import { DayPager } from './days/DayPager';
import { NotLoadedRow, useHasFailed } from './days/NotLoadedRow';
import { WeekdayRow } from './days/WeekdayRow';
import { EVERYBODY } from './model/days';
import { instantsOf, pageSpan, queryWindow } from './model/spans';
import { canStep, type Direction, stepSelection } from './model/steps';
import type { Outlook } from './Outlook';
import { useSelectedDay } from './useSelectedDay';

/**
 * Measured below the top inset, which is added when drawing: with an inset of 47, the month's sky
 * is 567 high.
 */
const SKY_HEIGHT = { month: 520, week: 200 };

// Both survive unmounting the screen, but not a restart.
const showsMonth = createStore(true);
const chosenWho = createStore(EVERYBODY);

/**
 * Takes the minute tick itself and passes down coarser values: at 14:05 and 14:06 `Calendar` gets
 * equal props, and they change with the hour, the day or the zone.
 */
export function CalendarScreen() {
  const now = useMinute();
  const timeZone = useZoneHere();
  const todayKey = dayKeyOfInstant(now, { timeZone });
  return (
    <Calendar todayKey={todayKey} hour={getZonedParts(now, timeZone).hour} timeZone={timeZone} />
  );
}

type Props = { todayKey: string; hour: number; timeZone: string };

function Calendar({ todayKey, hour, timeZone }: Props) {
  const { background } = useThemeColor();
  const sky = useSky(hour);
  const { top } = useSafeAreaInsets();
  const members = useMembers();
  const { page, selectedKey, pick } = useSelectedDay(todayKey);
  // A tap on a day moves the screen reader to its records, past the rest of the month.
  const [tapped, setTapped] = useState<TappedDay | null>(null);
  // The time makes a second tap on the same day a new value, so its heading can take the screen
  // reader again.
  const tap = (key: string) => {
    setTapped({ key, at: Date.now() });
    pick(key);
  };
  const isMonth = useStore(showsMonth);
  // The store outlives the screen, so this id may no longer be in `members`. Use `who` below,
  // which then falls back to everybody; the stored choice itself is left as it was.
  const chosen = useStore(chosenWho);

  const hasFilters = members.size > 1;
  // A member who is alone in the family has no chips to remove a filter.
  const who = hasFilters && members.has(chosen) ? chosen : EVERYBODY;
  const outlook: Outlook = { selectedKey, todayKey, isMonth, who, members, timeZone };

  const selected = wallFromDayKey(selectedKey);
  const today = wallFromDayKey(todayKey);
  const month = monthName(selected.month);
  // A step leaves the screen reader at the arrow, even if it returns to the tapped day.
  const step = (direction: Direction) => {
    setTapped(null);
    pick(dayKey(stepSelection(selected, today, isMonth, direction)));
  };
  // The two modes list different days, so an earlier tap must not pull the screen reader to a
  // heading that the switch brings in.
  const toggle = () => {
    setTapped(null);
    showsMonth.set(!isMonth);
  };

  // Only fetches. The components below read the records from the cache.
  const { from, to } = queryWindow(selected, { timeZone });
  const query = useCalendarEvents(from, to);
  const { error, refetch } = query;
  // Asks about the days on the page, not the wider query: `undefined` means that the cache has no
  // answer for them yet.
  const isKnown =
    useKnownEvents(instantsOf(pageSpan(selected, isMonth), { timeZone })) !== undefined;
  const hasFailed = useHasFailed(query);
  // In this case the row above the weekdays reports the failure and the agenda is left out, so it
  // isn't reported twice. In week mode the agenda gets the error instead.
  const lacksMonth = isMonth && !isKnown && hasFailed;

  // The pager is keyed by the mode, so a switch mounts a new one and no state is carried from a
  // month to a week.
  return (
    <ScrollView
      ref={page}
      showsVerticalScrollIndicator={false}
      style={{ backgroundColor: background }}
      contentContainerStyle={[styles.page, { paddingTop: top + 18 }]}
    >
      <SkyBackdrop look={sky} height={top + (isMonth ? SKY_HEIGHT.month : SKY_HEIGHT.week)} />
      <CalendarHead
        title={month}
        spoken={isMonth ? month : `Неделя с ${dayMonthLabel(weekStart(selected))}`}
        expanded={isMonth}
        away={selectedKey !== todayKey}
        sky={sky}
        canPrev={canStep(selected, today, isMonth, -1)}
        canNext={canStep(selected, today, isMonth, 1)}
        onToggle={toggle}
        onToday={() => tap(todayKey)}
        onPrev={() => step(-1)}
        onNext={() => step(1)}
      />
      {lacksMonth && <NotLoadedRow query={query} />}
      <WeekdayRow color={sky.sub} />
      <DayPager key={String(isMonth)} outlook={outlook} onPick={tap} onStep={step} />
      {hasFilters && <WhoFilters members={members} value={who} onChange={chosenWho.set} />}
      {!lacksMonth && <AgendaBody outlook={outlook} tapped={tapped} query={{ error, refetch }} />}
    </ScrollView>
  );
}

const styles = StyleSheet.create({ page: { paddingBottom: FLOATING_BAR_CLEARANCE } });
