/*
 * Pins down the rules of the calendar schemas: defaults, checks across fields, and limits at their
 * exact edges. Small valid bodies are declared first, and each case spreads one and changes only
 * what it is about. The tables compare the full list of issues, so an extra message fails a case
 * just as a missing one does. An issue about the whole body has an empty path, which is why its
 * text starts with a colon.
 */
import {
  createEventRequestSchema,
  detailedCalendarEventSchema,
  listEventsQuerySchema,
  seriesCadenceSchema,
  updateEventRequestSchema,
} from './calendar';
import { issuesOf } from './issuesOf';

const nine = '2026-03-30T06:00:00.000Z';
const ten = '2026-03-30T07:00:00.000Z';
/**
 * The spaces around the title are deliberate: they show that parsing trims it. The key has `0a` 16
 * times, which makes the 32 hex digits that the pattern wants.
 */
const event = { requestKey: `app-${'0a'.repeat(16)}`, title: ' Врач ', startsAt: nine };
const task = { ...event, recordType: 'TASK', startsAt: null };
/**
 * With `endsOn` null the repeat is endless, which a task may have and an event may not.
 */
const repeat = { weekdays: [1], endsOn: null };

test('a new record is an event and visible to the family by default', () => {
  expect(createEventRequestSchema.parse(event)).toEqual({
    ...event,
    title: 'Врач',
    recordType: 'EVENT',
    visibility: 'FAMILY',
  });
});

// The failed checks are listed in the order in which the schema declares them. The repeat without
// a start is given an `endsOn`, so that the rule about the last day stays quiet and just two
// messages remain. An end equal to the start is refused, because the comparison is strict.
test.each([
  ['a task without a date', task, []],
  ['a task that repeats for ever', { ...task, repeat }, []],
  ['stars on an event', { ...event, rewardStars: 3 }, [': Звёзды бывают только у дела']],
  ['no stars on an event', { ...event, rewardStars: null }, []],
  ['an event without a start', { ...event, startsAt: null }, [': Событию нужен момент начала']],
  [
    'a repeat without a start',
    { ...event, startsAt: null, repeat: { ...repeat, endsOn: '2026-05-01' } },
    [': Повтор бывает у события с датой и у дела', ': Событию нужен момент начала'],
  ],
  ['an endless event', { ...event, repeat }, [': Повтору события нужен последний день']],
  ['a task with an end', { ...task, startsAt: nine, endsAt: ten }, [': У задачи нет конца']],
  ['an event of no length', { ...event, endsAt: nine }, [': Конец должен быть позже начала']],
  [
    'capitals in the key',
    { ...event, requestKey: `app-${'0A'.repeat(16)}` },
    ['requestKey: requestKey — app- и 32 hex-символа'],
  ],
])('validation of a new record: %s', (_, body, messages) => {
  expect(issuesOf(createEventRequestSchema, body)).toEqual(messages);
});

test('a missing startsAt is refused, though null is allowed', () => {
  // Built from the task, because a null start is valid there: the refusal can then only come from
  // the missing key.
  const { startsAt: _, ...body } = task;
  expect(createEventRequestSchema.safeParse(body).success).toBe(false);
});

// `colour` is stripped as an unknown key, so that edit counts as empty, while `location: null` is
// a real change that clears the field. An end alone passes, because the stored start isn't known
// here; an end with a null start fails, because no start would be left.
test.each([
  [{}, [': Нет полей для правки']],
  [{ colour: 'red' }, [': Нет полей для правки']],
  [{ location: null }, []],
  [{ endsAt: ten }, []],
  [{ startsAt: null }, []],
  [{ startsAt: null, endsAt: ten }, [': Конец должен быть позже начала']],
  [{ startsAt: ten, endsAt: ten }, [': Конец должен быть позже начала']],
  [{ startsAt: nine, endsAt: ten }, []],
])('validation of the edit %j', (body, messages) => {
  expect(issuesOf(updateEventRequestSchema, body)).toEqual(messages);
});

// Both limits are inclusive: 62 days pass, and so does an end 730 days ahead. The extra 0.001 of a
// day is 86.4 seconds, just enough to cross a limit. The 700 to 730 window is 30 days long, so
// only the horizon is tested there.
test.each([
  [0, 0, [': from должен быть раньше to']],
  [0, 62, []],
  [-0.001, 62, [': период не больше 62 дней']],
  [700, 730, []],
  [700, 730.001, [': календарь смотрится не дальше двух лет вперёд']],
])('validation of a calendar query from day %d to day %d', (from, to, messages) => {
  // The schema reads the clock for its horizon. Freezing it gives `day` and the schema the same
  // present moment.
  vi.useFakeTimers({ now: Date.parse(nine) });
  const day = (days: number) => new Date(Date.now() + days * 86_400_000).toISOString();
  expect(issuesOf(listEventsQuerySchema, { from: day(from), to: day(to) })).toEqual(messages);
  vi.useRealTimers();
});

test('a monthly repeat accepts week −1, the last one, but not week 0', () => {
  // 0 lies within the range from −1 to 5, so it takes the separate check to refuse it.
  expect(seriesCadenceSchema.safeParse({ kind: 'monthWeek', week: 0 }).success).toBe(false);
  expect(seriesCadenceSchema.safeParse({ kind: 'monthWeek', week: -1 }).success).toBe(true);
});

test('fields that an older service leaves out of a record get their defaults', () => {
  // Has every required field of a calendar entry and none of the optional ones.
  const entry = {
    id: 'e1',
    recordType: 'EVENT',
    title: 'Врач',
    startsAt: nine,
    endsAt: null,
    timezone: 'Europe/Moscow',
    location: null,
    description: null,
    participantIds: [],
    authorId: null,
    completedAt: null,
    reminderOffsetsMin: [-481],
    visibility: 'FAMILY',
    status: 'CONFIRMED',
    createdAt: nine,
  };
  // The unknown `novelty` is dropped without an error, so a newer service may add fields. The
  // absent optional fields stay absent; only the three with defaults appear.
  expect(detailedCalendarEventSchema.parse({ ...entry, novelty: 1 })).toEqual({
    ...entry,
    source: null,
    repeat: null,
    purchases: [],
  });
});
