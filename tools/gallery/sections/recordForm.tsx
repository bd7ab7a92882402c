/*
 * Puts the record form's fields together in two ways: as a task inside a sheet and as an event on
 * the page. Both are the same `Form` with its own state, and nothing is saved. The fields get
 * their values from that state and report back through `change`, which merges each edit into it.
 * The query client and session around them are there for the parts that read from those contexts.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { useState } from 'react';
import { View } from 'react-native';
import { SessionProvider } from '@/data/session/SessionProvider';
import { createQueryClient } from '@/data/sync/queryClient';
import { spacing } from '@/design';
import type { RewardValue } from '@/time/recordForm/draft';
import { DEFAULT_REPEAT_MONTHS } from '@/time/recordForm/repeats';
import type { WallTime } from '@/time/recordForm/wallTime';
import { useNow } from '@/time/useNow';
import { addWallDays, type WallDate, wallDateTimeToUtc, wallOfInstant } from '@/time/wallDate';
import { Button } from '@/ui/primitives/Button';
import {
  DayField,
  DetailsField,
  FormError,
  PeopleField,
  RepeatField,
  RewardField,
  TimeField,
  TitleInput,
  VisibilityPill,
} from '@/ui/recordForm';
import { Sheet } from '@/ui/sheet/Sheet';
import { busyDays, members } from '../bigFamily';
import { Sample } from '../Sample';

export const title = 'Поля записи';

/**
 * One zone for today's date, the busy days and the fields. If they differed, near midnight they
 * could disagree about which day it is.
 */
const timeZone = 'Europe/Moscow';

export default function RecordForm() {
  // The function itself is passed, not its result, so React calls it for the first render only and
  // the client survives opening and closing the sheet.
  const [client] = useState(createQueryClient);
  const [isTaskOpen, setTaskOpen] = useState(false);
  return (
    <QueryClientProvider client={client}>
      <SessionProvider>
        <Sample name="Задача в листе">
          <Button variant="soft" title="Открыть задачу" onPress={() => setTaskOpen(true)} />
        </Sample>
        <Sample name="Событие на странице">
          <Form isTask={false} />
        </Sample>
        <Sheet visible={isTaskOpen} title="Задача" onClose={() => setTaskOpen(false)}>
          <Form isTask />
        </Sheet>
      </SessionProvider>
    </QueryClientProvider>
  );
}

/**
 * `isTask` decides the starting values and which fields appear: only a task may go without a day,
 * has a reward and may repeat without an end.
 */
function Form({ isTask }: { isTask: boolean }) {
  // Worked out from the current moment on each render, so it can move to the next day while the
  // page is open.
  const today = wallOfInstant(useNow(), { timeZone });
  const entries = busyDays(today, timeZone);
  // Read on mount only. An event starts on tomorrow's date as it was then and doesn't follow
  // `today` later, while a task starts with no day. The casts widen the `null` values, which would
  // otherwise be typed as `null` alone and refuse a picked value.
  const [form, setForm] = useState({
    title: isTask ? 'Полить цветы' : 'Врач',
    day: (isTask ? null : addWallDays(today, 1)) as WallDate | null,
    time: null as WallTime | null,
    durationMin: 60,
    weekdays: null as number[] | null,
    months: DEFAULT_REPEAT_MONTHS,
    until: null as WallDate | null,
    people: ['Лев'],
    onlyMine: false,
    reward: { stars: 1, needsCheck: false } as RewardValue,
    location: '',
    note: '',
    reminders: [60],
  });
  // Merges into the latest state and not into the rendered one, so two calls in the same event,
  // such as a time and a duration, both survive. Fields left out keep their values, so one that
  // must be reset has to be named: choosing a number of months also passes `until: null`, which
  // drops an end date picked earlier.
  const change = (fields: Partial<typeof form>) => setForm((last) => ({ ...last, ...fields }));
  const { day, time, people } = form;

  // The time field is drawn only when there is a day. Clearing the day hides it but keeps `time`
  // in the state, so the time returns with the next day picked. `startsAt` needs both and is
  // `null` without either. Repeats need some day to count from and fall back to today. Toggling a
  // person adds a missing id at the end and removes a present one.
  return (
    <View style={{ gap: spacing.md }}>
      <View style={{ flexDirection: 'row' }}>
        <VisibilityPill onlyMine={form.onlyMine} onChange={(onlyMine) => change({ onlyMine })} />
      </View>
      <TitleInput
        value={form.title}
        onChangeText={(text) => change({ title: text })}
        placeholder="Название"
        accessibilityLabel="Название"
      />
      <FormError message={form.title ? null : 'Напиши, что за запись'} />
      <DayField
        {...{ day, today, timeZone, members, entries }}
        optional={isTask}
        onChange={(picked) => change({ day: picked })}
      />
      {day && (
        <TimeField
          {...{ day, time, isTask, members, entries, timeZone }}
          durationMin={form.durationMin}
          participantIds={people}
          onChange={(picked) => change({ time: picked })}
          onDuration={(durationMin) => change({ durationMin })}
        />
      )}
      <RepeatField
        weekdays={form.weekdays}
        day={day ?? today}
        timeZone={timeZone}
        months={form.months}
        until={form.until}
        openEnded={isTask}
        onWeekdays={(weekdays) => change({ weekdays })}
        onMonths={(months) => change({ months, until: null })}
        onUntil={(until) => change({ until })}
      />
      <PeopleField
        label={isTask ? 'КТО ДЕЛАЕТ' : 'КТО'}
        members={members}
        selected={people}
        onlyMine={form.onlyMine}
        selfId="Вера"
        isTask={isTask}
        onToggle={(id) =>
          change({
            people: people.includes(id) ? people.filter((it) => it !== id) : [...people, id],
          })
        }
      />
      {isTask && <RewardField value={form.reward} onChange={(reward) => change({ reward })} />}
      <DetailsField
        isTask={isTask}
        location={form.location}
        note={form.note}
        reminders={form.reminders}
        remindersInherited={false}
        time={time}
        dated={day !== null}
        startsAt={day && time && wallDateTimeToUtc(day, time, timeZone)}
        onLocation={(location) => change({ location })}
        onNote={(note) => change({ note })}
        onReminders={(reminders) => change({ reminders })}
      />
    </View>
  );
}
