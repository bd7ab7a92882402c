/*
 * Checks which bubbles are chosen, in what order and with what words. Each case lays a few changes
 * over `nothing`, a set of facts that yields no bubble, or over `everything`, which fills nearly
 * all the slots at once. The clock stands still at `START`, so limits such as the end of a day can
 * be tested to the minute. Most cases compare keys, made of the bubble's kind and the id of its
 * subject; the last two tests look at the button and the text.
 */
import type { AppReminder } from '@/contracts/appReminders';
import type { ServerHints } from '@/contracts/hints';
import type { FamilyMember } from '@/contracts/members';
import type { RewardsOverview } from '@/contracts/rewards';
import { EMPTY_HINTS } from '@/data/hints/rules';
import { sampleEntry } from '@/time/sampleEntry';
import { chooseBubbles, type Facts } from './chooseBubbles';

/**
 * Without a messenger id she counts as not linked, which leaves the Telegram tip open. The child
 * below is spread from her and inherits that.
 */
const anna = { id: 'anna', displayName: 'Анна', role: 'ADULT', messengerUserId: null };
const leva = { ...anna, id: 'leva', displayName: 'Лёва', role: 'CHILD' };
/**
 * Two members, so the tip about a family of one stays away unless a case replaces the map. The id
 * `oleg`, used further down, is left out on purpose: looking up his name gives null.
 */
const members = new Map([anna, leva].map((one) => [one.id, one as FamilyMember]));

/**
 * This is 18:00 in Moscow. The Moscow day began at 21:00 UTC on 3 March, the limit that the cases
 * on filed phrases and prize requests test from both sides.
 */
const START = '2026-03-04T15:00:00Z';
/**
 * Starts exactly now, so it still counts as ahead, and was created half an hour earlier. The event
 * id equals the reminder's id, so a task with that id is taken for its record.
 */
const reminder = (id: string, changes: Partial<AppReminder> = {}) =>
  ({
    id,
    eventId: id,
    title: id,
    startsAt: START,
    currentStartsAt: START,
    createdAt: '2026-03-04T14:30:00Z',
    timezone: 'Europe/Moscow',
    ...changes,
  }) as AppReminder;

/**
 * Began six hours before `START`. A task's reminder stands for two days, so it is still said, but
 * no longer as one that lies ahead. The null start doesn't count as moved.
 */
const missed = reminder('bread', {
  recordType: 'TASK',
  hasExplicitTime: true,
  startsAt: '2026-03-04T09:00:00Z',
  currentStartsAt: null,
});

/**
 * The adult comes first among the participants, yet the last test expects the child's name in the
 * text. Taking simply the first participant would fail there.
 */
const homework = sampleEntry({
  id: 'homework',
  recordType: 'TASK',
  title: 'Уроки',
  startsAt: null,
  participantIds: ['anna', 'leva'],
  checkRequestedAt: START,
});
const change = { id: 'leave', kind: 'REMOVE', memberId: 'anna', requestedById: 'oleg' } as const;
const join = { id: 'misha', displayName: 'Миша', known: false, createdAt: START };
/**
 * The 20 stars cover the price of 15, so the child can be offered the prize. An adult gets a
 * request instead: the newer one is listed first, so taking the first in the list would fail.
 */
const overview = {
  balances: [{ memberId: 'leva', stars: 20 }],
  prizes: [{ id: 'cinema', title: 'Кино', price: 15 }],
  requests: [
    { id: 'newer', memberId: 'leva', price: 1, createdAt: '2026-03-04T12:00:00Z' },
    { id: 'older', memberId: 'leva', price: 1, createdAt: '2026-03-04T11:00:00Z' },
  ],
  goals: [],
} as unknown as RewardsOverview;
const clash = (id: string) =>
  ({ key: `clash:${id}`, text: 'Накладка' }) as Facts['clashes'][number];
const clashes = [clash('tea'), clash('film')];
/**
 * Two pieces of news, so that once the first is read there is another one to show.
 */
const hints: ServerHints = {
  facts: { voiceUsed: false },
  joined: [{ id: 'oleg', memberName: 'Олег' } as never],
  news: ['spring', 'summer'].map((id) => ({ id, text: id, cta: 'Смотреть' })),
};

/**
 * Null `seen` holds back news and tips, and missing hints leave nobody to announce. A case that
 * expects a tip therefore has to set `seen` itself.
 */
const nothing: Facts = {
  member: members.get('anna') ?? null,
  child: null,
  isAdult: true,
  night: false,
  now: new Date(START),
  timeZone: 'Europe/Moscow',
  tasks: undefined,
  overview: undefined,
  clashes: [],
  members,
  reminders: [],
  records: [],
  changes: [],
  joins: [],
  hints: undefined,
  seen: null,
  dismissed: new Set(),
  firstPhrase: null,
  isAsking: false,
};
/**
 * The join request never shows up in these cases: a member change takes the same slot first. For
 * an adult the news is chosen too, but falls to the limit of six.
 */
const everything: Facts = {
  ...nothing,
  reminders: [reminder('bread')],
  tasks: [sampleEntry({ id: 'tea', recordType: 'TASK' }), homework],
  overview,
  clashes,
  changes: [{ ...change, createdAt: START }],
  joins: [join],
  hints,
  seen: EMPTY_HINTS,
};
const child = members.get('leva') ?? null;
/**
 * `isAdult` closes the slots for requests, checks and clashes, while `child` opens the one for an
 * affordable prize. Both have to change together.
 */
const asChild = { member: child, child, isAdult: false };
const offers = { ...nothing, hints, seen: EMPTY_HINTS };
/**
 * With news and arrivals emptied and voice messages known, tips are all that these hints can still
 * lead to.
 */
const voiceKnown = { ...hints, news: [], joined: [], facts: { voiceUsed: true } };
/** Has already put off every tip. */
const OLD_HAND = { ...EMPTY_HINTS, snoozedUntil: { voice: Infinity, telegram: Infinity } };
const linked = { ...anna, messengerUserId: '42' } as FamilyMember;

const filed = (filedAt: string) =>
  ({ memberId: 'anna', text: 'завтра торт', state: 'filed', filedAt }) as const;

// Rows hold a name, the changed facts and the expected keys in order. A phrase filed at 21:00 UTC
// on 3 March was filed at 00:00 on the 4th in Moscow, so it is today's; one filed at 20:59 belongs
// to yesterday. While the screen opens, a missed reminder is held back, but one that lies ahead is
// not.
test.each<[string, Partial<Facts>, string[]]>([
  ['nothing', {}, []],
  [
    'everything: six at most',
    everything,
    ['reminder:bread', 'member-change:leave', 'check:homework', 'prize-request:older'].concat(
      'clash:tea',
      'joined:oleg',
    ),
  ],
  [
    'a reminder of what was missed: who waits for an answer comes first',
    { joins: [join], reminders: [missed] },
    ['child-join:misha', 'reminder:bread'],
  ],
  ['the same, while the screen opens', { reminders: [missed], isAsking: true }, []],
  ['everything, while the screen opens', { ...everything, isAsking: true }, ['reminder:bread']],
  ['everything at night', { ...everything, night: true }, ['reminder:bread', 'clash:tea']],
  [
    'everything, to a child',
    { ...everything, ...asChild },
    ['reminder:bread', 'prize:cinema', 'joined:oleg', 'news:spring', 'tip:voice'],
  ],
  [
    'what a newcomer has written, at night too',
    { ...offers, night: true, firstPhrase: { memberId: 'anna', text: 'торт', state: 'asks' } },
    ['first-phrase:asks'],
  ],
  ['what was filed today', { firstPhrase: filed('2026-03-03T21:00:00Z') }, ['first-phrase:filed']],
  ['what was filed yesterday', { firstPhrase: filed('2026-03-03T20:59:00Z') }, []],
  ['a child at the door alone', { joins: [join] }, ['child-join:misha']],
  [
    'what was put off',
    { ...asChild, overview, seen: OLD_HAND, dismissed: new Set(['prize:cinema']) },
    [],
  ],
  [
    'a child who asked this morning',
    {
      ...asChild,
      overview,
      seen: { ...OLD_HAND, prizeAskedAt: Date.parse('2026-03-04T05:00:00Z') },
    },
    [],
  ],
  [
    'a child who asked last night',
    {
      ...asChild,
      overview,
      seen: { ...OLD_HAND, prizeAskedAt: Date.parse('2026-03-03T20:59:00Z') },
    },
    ['prize:cinema'],
  ],
  [
    'another clash than the one put off',
    { clashes, dismissed: new Set(['clash:tea']) },
    ['clash:film'],
  ],
  [
    'news that was read on this phone',
    { hints: { ...hints, joined: [] }, seen: { ...EMPTY_HINTS, newsSeen: ['spring'] } },
    ['news:summer', 'tip:voice'],
  ],
  ['what was seen is not known yet', { ...offers, seen: null }, ['joined:oleg']],
  ['no word from the service', { seen: EMPTY_HINTS }, ['tip:telegram']],
  ['a family of two', { seen: EMPTY_HINTS, hints: voiceKnown, member: linked }, []],
  [
    'alone in the family',
    { seen: EMPTY_HINTS, hints: voiceKnown, member: linked, members: new Map([['anna', linked]]) },
    ['tip:family'],
  ],
])('bubbles: %s', (_name, facts, keys) => {
  expect(chooseBubbles({ ...nothing, ...facts }).map(({ key }) => key)).toEqual(keys);
});

// A start of 18:00+03:00 is the same instant as 15:00Z, so that record hasn't moved. The reminder
// was created at 14:30: a tick at 14:31 makes it outdated, and one at 14:29 came before it and
// doesn't.
test.each<[string, Partial<AppReminder>, object, string]>([
  ['as it was', { currentStartsAt: '2026-03-04T18:00:00+03:00' }, {}, 'bread'],
  ['moved', { currentStartsAt: '2026-03-04T16:00:00Z' }, {}, 'milk'],
  ['without a start of its own', { currentStartsAt: null }, {}, 'bread'],
  ['done a moment ago', {}, { completedAt: '2026-03-04T14:31:00Z' }, 'milk'],
  ['shown to an adult a moment ago', {}, { checkRequestedAt: '2026-03-04T14:31:00Z' }, 'milk'],
  ['done before, and opened again since', {}, { completedAt: '2026-03-04T14:29:00Z' }, 'bread'],
])('the reminder of a record that was %s', (_name, changes, task, spoken) => {
  // Both have the same start and creation time, so the sort keeps their order and `bread` is said
  // first. `milk` is heard only if `bread` was dropped as outdated.
  const reminders = [reminder('bread', changes), reminder('milk')];
  const tasks = [sampleEntry({ id: 'bread', recordType: 'TASK', ...task })];
  const [first] = chooseBubbles({ ...nothing, reminders, tasks, isAdult: false });
  expect(first?.key).toBe(`reminder:${spoken}`);
});

// The button depends on `child` being set, and not on the task alone: the same facts are used
// twice, first for the adult and then with the child laid over them.
test('a child can only acknowledge tomorrow’s chore, an adult can complete it', () => {
  const startsAt = '2026-03-05T15:00:00Z';
  const dishes = { recordType: 'TASK', startsAt } as const;
  const told = {
    ...nothing,
    reminders: [reminder('dishes', { ...dishes, currentStartsAt: startsAt })],
    tasks: [sampleEntry({ ...dishes, id: 'dishes', seriesId: 'daily' })],
  };
  expect(chooseBubbles(told)[0]?.cta).toBe('Сделано');
  expect(chooseBubbles({ ...told, ...asChild })[0]?.cta).toBe('Ок');
});

// The change comes before the check, although both wait for an answer. Its sender is not among the
// members, so the text falls back to a general word.
test('bubbles name the child who did the task, and call an unknown member «Взрослый»', () => {
  const { tasks, changes } = everything;
  expect(chooseBubbles({ ...nothing, tasks, changes }).map(({ text }) => text)).toEqual([
    'Взрослый просит убрать тебя из семьи. Без твоего ответа ничего не изменится.',
    'Лёва: «Уроки» — готово. Засчитать?',
  ]);
});
