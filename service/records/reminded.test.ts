/*
 * Checks who gets a reminder and at which minute, by moving the service's clock and asking the
 * family's phones what is due. Records come about either through `plan`, which chooses reminders
 * as the app does, or through a wish in the chat. `reminded` then sets the time and names the
 * people whose phones show the record. Those requests are also what creates due reminders, and an
 * unanswered one stays in the list, so the times within a test run forwards.
 */
import { randomBytes } from 'node:crypto';
import type { AppReminder } from '@/contracts/appReminders';
import type { CreateEventRequest, EventPatch } from '@/contracts/calendar';
import { withTimelyReminders } from '@/time/recordForm/timelyReminders';
import type { Conversation } from '../testing/conversation';
import { demoOn, march } from '../testing/demoOn';
import { joinAsLeva } from '../testing/joinAsLeva';

// At noon on Monday, the usual reminder (a day before) is already over for most of tomorrow.
const NOON = '2025-03-03T09:00:00.000Z';
const demo = demoOn(NOON);
const EVENTS = '/calendar/families/demo-family/events';
const TITLE = 'Не забыть';

const [konstantin, leva, liza] = ['demo-konstantin', 'demo-leva', 'demo-elizaveta'];

/** Лёва has a phone of his own, his sister has none. */
let levasPhone: Conversation;
// The session matters: a child's task reminds the child instead of its author only while the child
// is signed in somewhere.
beforeEach(async () => {
  levasPhone = await joinAsLeva(demo.client);
});

/** Creates a record as the app does. Анна's usual reminder is «за день». */
const plan = (body: Partial<CreateEventRequest>, dayReminderMinute = 9 * 60) => {
  // Each record gets its own key, 16 random bytes written as 32 hex digits. `body` is spread last,
  // so it can replace the type, the title and the empty start.
  const record: CreateEventRequest = {
    requestKey: `app-${randomBytes(16).toString('hex')}`,
    recordType: 'EVENT',
    title: TITLE,
    startsAt: null,
    ...body,
  };
  // Offsets are minutes before the start, so 1440 is a day. The reminder for whole days is counted
  // from midnight: 9 * 60 = 540 is 09:00.
  const author = {
    timezone: 'Europe/Moscow',
    defaultReminderOffsetsMin: [1440],
    dayReminderMinute,
  };
  // Reminders are chosen as of NOON, wherever the service's clock stands, so a test plans its
  // record before it moves the time.
  return demo.anna.call(`POST ${EVENTS}`, withTimelyReminders(record, author, new Date(NOON)));
};

/** The people whose phones have a due reminder at that time. */
async function reminded(now: string) {
  await demo.client.itIs(now);
  // The order of these keys is the order of the names in the result: 'anna leva', not 'leva anna'.
  const phones = { anna: demo.anna, konstantin: demo.konstantin, leva: levasPhone };
  const found: string[] = [];
  for (const [name, { call }] of Object.entries(phones)) {
    const { reminders } = await call('GET /reminders');
    // The case is ignored because the chat may word a title its own way. A record renamed to
    // something else is not found here.
    if (reminders.some(({ title }: AppReminder) => /не забыть/i.test(title))) found.push(name);
  }
  return found.join(' ');
}

const task = { recordType: 'TASK' } as const;
const wholeDay = { allDay: true, startsAt: march(4, '00:00') };
const soon = { startsAt: march(4, '10:00') };

// At noon on 3 March, the usual reminder for 10:00 on 4 March would have been due at 10:00 today,
// two hours ago. So 09:00 tomorrow is expected instead, an hour before the start. For 12:30 today
// even that hour is over, which leaves 12:20. The event on 10 March keeps its full day: 9 March,
// 10:00.
test.each<[string, Partial<CreateEventRequest>, string, string]>([
  ['an event tomorrow morning', soon, march(4, '09:00'), 'anna'],
  ['an event in half an hour', { startsAt: march(3, '12:30') }, march(3, '12:20'), 'anna'],
  ['an event next week', { startsAt: march(10, '10:00') }, march(9, '10:00'), 'anna'],
  ['a task', { ...task, ...soon }, march(4, '09:00'), 'anna'],
  ['an event for the whole day', wholeDay, march(4, '09:00'), 'anna'],
  ['a task without a time', { ...task, ...wholeDay }, march(4, '09:00'), 'anna'],
  [
    'her husband’s event',
    { ...soon, participantIds: [konstantin] },
    march(4, '09:00'),
    'konstantin',
  ],
  ['a child’s task', { ...task, ...soon, participantIds: [leva] }, march(4, '09:00'), 'leva'],
  [
    'the task of a child without a phone',
    { ...task, ...soon, participantIds: [liza] },
    march(4, '09:00'),
    'anna',
  ],
  ['a child’s event', { ...soon, participantIds: [leva] }, march(4, '09:00'), 'anna leva'],
  [
    'a private record, whoever it names',
    { ...soon, participantIds: [konstantin], visibility: 'PRIVATE' },
    march(4, '09:00'),
    'anna',
  ],
  [
    'the first day of a series',
    { ...soon, repeat: { weekdays: [2], endsOn: '2025-04-30' } },
    march(4, '09:00'),
    'anna',
  ],
])('%s reminds the right people at the right time', async (_, body, moment, people) => {
  await plan(body);
  // A minute earlier nobody may be reminded, so the next line proves the exact moment and not just
  // that a reminder exists.
  expect(await reminded(new Date(Date.parse(moment) - 60_000).toISOString())).toBe('');
  expect(await reminded(moment)).toBe(people);
});

test('a record that was confirmed in the chat has a reminder, too', async () => {
  const { id } = await demo.anna.ask(`${TITLE} завтра в 10`);
  await demo.anna.act(id, { action: 'confirm' });
  expect(await reminded(march(4, '08:59'))).toBe('');
  expect(await reminded(march(4, '09:00'))).toBe('anna');
});

test.each([
  ['Напомни мне не забыть завтра в 10', 'anna'],
  ['Напомни папе не забыть завтра в 10', 'konstantin'],
])('«%s» reminds %s at ten', async (wish, who) => {
  const { payload } = await demo.anna.ask(wish);
  // An offset of 0 means the moment itself: whoever asks to be reminded at ten hears at ten, not
  // an hour before.
  expect(payload).toMatchObject({ records: [{ reminderOffsetsMin: [0] }] });
  expect(await reminded(march(4, '09:59'))).toBe('');
  expect(await reminded(march(4, '10:00'))).toBe(who);
});

test('a daily task created today reminds this evening, and the next one tomorrow morning', async () => {
  // With `endsOn` null the repeat has no last day, and the seven weekdays make it daily.
  const daily = { weekdays: [0, 1, 2, 3, 4, 5, 6], endsOn: null };
  const chore = await plan({ ...task, allDay: true, startsAt: march(3, '00:00'), repeat: daily });
  expect(await reminded(march(3, '18:59'))).toBe('');
  expect(await reminded(march(3, '19:00'))).toBe('anna');
  // A completed record no longer reminds anybody, so what appears at 09:00 tomorrow must belong to
  // the next turn, which exists only once this one is done.
  await demo.anna.call(`PATCH ${EVENTS}/${chore.id}`, { done: true });
  expect(await reminded(march(4, '08:59'))).toBe('');
  expect(await reminded(march(4, '09:00'))).toBe('anna');
});

test.each(['Напоминай каждый день', 'Каждый день'])(
  '«%s в 9 …» reminds at nine, each day anew',
  async (said) => {
    const { id, payload } = await demo.anna.ask(`${said} в 9 не забыть таблетки`);
    // Some wishes are saved at once, others wait for a confirmation. The mark is searched for
    // anywhere in the payload, so the test holds for both wordings.
    const isSaved = JSON.stringify(payload).includes('autoConfirmed');
    if (!isSaved) await demo.anna.act(id, { action: 'confirm' });
    // It is noon on the 3rd and nine has passed, so the first reminder comes on the 4th.
    for (const day of [4, 5, 6]) {
      expect(await reminded(march(day, '08:59'))).toBe('');
      expect(await reminded(march(day, '09:00'))).toBe('anna');
      const { reminders } = await demo.anna.call('GET /reminders');
      const pill = reminders.find(({ title }: AppReminder) => /таблетки/i.test(title));
      // Without an answer, this reminder would still be listed at 08:59 the next morning, and the
      // empty result expected there would fail.
      await demo.anna.call(`POST /reminders/deliveries/${pill.id}/action`, { action: 'done' });
    }
  },
);

test('a task for today also reminds somebody whose time for whole days was over', async () => {
  // 20 * 60 = 1200 is 20:00, still ahead at noon. The moment is worked out from the profile of
  // whoever is reminded, so the author's late hour must not decide for him.
  const evening = 20 * 60;
  await demo.anna.call('PATCH /families/members/self', { dayReminderMinute: evening });
  const today = { ...task, allDay: true, startsAt: march(3, '00:00') };
  await plan({ ...today, participantIds: [konstantin] }, evening);
  expect(await reminded(march(3, '18:59'))).toBe('');
  expect(await reminded(march(3, '19:00'))).toBe('konstantin');
});

test('a reminder put off follows its record, until that becomes a secret', async () => {
  const { id } = await plan({ ...task, ...soon, participantIds: [konstantin] });
  const change = (patch: EventPatch) => demo.anna.call(`PATCH ${EVENTS}/${id}`, patch);
  // Found by the record's id, since its title changes during the test.
  const due = async (time: string): Promise<AppReminder[]> => {
    await demo.client.itIs(march(4, time));
    const { reminders } = await demo.konstantin.call('GET /reminders');
    return reminders.filter(({ eventId }: AppReminder) => eventId === id);
  };
  const answer = async (action: string) => {
    // `reminder` is declared further down, so `answer` can only be called after the first `due`
    // has filled it.
    const path = `/reminders/deliveries/${reminder?.id}/action`;
    return (await demo.konstantin.call(`POST ${path}`, { action })).result;
  };
  const [reminder] = await due('09:00');
  expect(await answer('later')).toBe('snoozed');
  await change({ title: 'Вызвать такси', location: 'Вокзал' });
  // Put off at 09:00 by half an hour, it is due at 09:30. The new title and place come from the
  // record, not from the copy made when the reminder was created.
  expect(await due('09:29')).toEqual([]);
  expect(await due('09:31')).toMatchObject([{ title: 'Вызвать такси', location: 'Вокзал' }]);
  await change({ visibility: 'PRIVATE' });
  // A private record reminds only its author, even though he is still among its participants.
  expect(await due('09:32')).toEqual([]);
  // The notification still stands on his phone.
  expect(await answer('done')).toBe('acknowledged');
  // His «done» closed the notification but must not complete a record that he can't see any more.
  expect(await demo.anna.call(`GET ${EVENTS}/${id}`)).toMatchObject({ completedAt: null });
});

test('a small child’s event reminds the other adults once its author has left', async () => {
  await plan({ ...soon, participantIds: [liza] });
  // With the author gone and the only participant a child at an event, nobody would be left to
  // remind, so the adults step in.
  await demo.anna.call('DELETE /families/members/self');
  await demo.client.itIs(march(4, '09:00'));
  const { reminders } = await demo.konstantin.call('GET /reminders');
  expect(reminders).toContainEqual(expect.objectContaining({ title: TITLE }));
});

test('an event moved to today in the chat still gets a timely reminder', async () => {
  const { id: eventId } = await plan({ startsAt: march(10, '12:00') });
  const { id } = await demo.anna.ask(`Перенеси «${TITLE}» на сегодня в 15`);
  await demo.anna.act(id, { action: 'edit_apply', eventId });
  // The day before 15:00 today is long over, so the reminder moves to an hour before the new
  // start.
  expect(await reminded(march(3, '14:00'))).toBe('anna');
});
