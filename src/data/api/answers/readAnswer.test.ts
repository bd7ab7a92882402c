/*
 * Tests how responses are read when the service is older or newer than the app, or when something
 * else answered. The fixtures are small valid records that the cases extend or damage. Missing
 * fields should be filled in, unknown ones kept, and unreadable list entries dropped and reported,
 * while a response without its main part is rejected as a whole.
 */
import { reportError } from '../../errors/reporting';
import { readAnswer } from './readAnswer';

vi.mock('../../errors/reporting');

const AT = '2026-04-03T09:00:00.000Z';
/**
 * Leaves out fields such as `aliases` and `dayReminderMinute`, which the first case expects to be
 * filled in.
 */
const member = {
  id: 'anna',
  displayName: 'Анна',
  role: 'ADULT',
  timezone: 'Europe/Moscow',
};
const family = { id: 'home', name: 'Соколовы', settings: { timezone: 'Europe/Moscow' } };
const event = {
  id: 'tea',
  recordType: 'EVENT',
  title: 'Чай',
  timezone: 'Europe/Moscow',
  visibility: 'FAMILY',
  status: 'CONFIRMED',
  createdAt: AT,
};
const purchase = { id: 'tea', title: 'Чай', visibility: 'FAMILY', createdAt: AT };
const cardRecord = { recordIndex: 0, recordType: 'EVENT', title: 'Чай', startsAt: AT };
/**
 * An assistant's chat entry. The given payload is spread last, so it can add to or replace the
 * common fields; the type also serves as the id.
 */
const delivered = (type: string, payload: object) => ({
  kind: 'assistant',
  id: type,
  type,
  payload: { messageId: '1', timezone: 'Europe/Moscow', ...payload },
  status: 'SHOWN',
  createdAt: AT,
});
const chatOf = (...entries: unknown[]) => ({ entries, nextCursor: null });

// Each case has a name, the format, a sparse answer and the defaults expected in it.
// `toMatchObject` compares only the fields listed.
test.each([
  [
    'a member',
    'me',
    { member, family: { ...family, members: [member] } },
    {
      member: {
        defaultRecordVisibility: 'FAMILY',
        defaultReminderOffsetsMin: [1440],
        dayReminderMinute: 540,
        aliases: [],
      },
      family: {
        members: [{ snoozeDelayMin: 30, quietHoursEndMinute: null }],
        pendingDeletion: null,
      },
    },
  ],
  [
    'a record',
    'record',
    { ...event, repeat: { weekdays: [1], endsOn: null } },
    { source: null, repeat: { cadence: null }, purchases: [], startsAt: null, participantIds: [] },
  ],
  [
    'a card',
    'chat',
    chatOf(delivered('card', { records: [cardRecord] })),
    { entries: [{ payload: { visibility: 'FAMILY', records: [{ similarEvents: [] }] } }] },
  ],
  [
    'a search among the notes',
    'chat',
    chatOf(delivered('answer', { kind: 'NOTE_SEARCH' })),
    { entries: [{ payload: { notes: [], events: [] } }] },
  ],
  [
    'the stars',
    'rewards',
    { balances: [], prizes: [], requests: [], history: [] },
    { started: true, goals: [], prizeWins: [] },
  ],
  // By default nobody gets a tip for something that they may know already.
  ['the hints', 'hints', {}, { facts: { voiceUsed: true }, news: [], joined: [] }],
] as const)(
  '%s: fields that an older service leaves out get defaults',
  (_what, name, answer, known) => {
    // Cloned because `readAnswer` writes the defaults into the object it is given, and the cases
    // share their fixtures.
    expect(readAnswer(name, structuredClone(answer))).toMatchObject(known);
  },
);

test.each([
  ['messengerCode', { code: 'SEMYA2' }],
  ['changedRole', {}],
] as const)('%s: %j is a valid answer', (name, answer) => {
  // `toEqual` would fail if any default were added, so this also shows that the answer comes back
  // unchanged.
  expect(readAnswer(name, structuredClone(answer))).toEqual(answer);
});

test('unknown types and fields of a newer service are kept', () => {
  // `HABIT` passes because formats carry no enum values, and `mood` stays because a reader touches
  // only the fields it knows.
  const tasks = [{ ...event, recordType: 'HABIT', mood: { joy: 5 } }];
  expect(readAnswer('tasks', { tasks: structuredClone(tasks) })).toMatchObject({ tasks });

  // Neither entry is of a known kind: `poll` is a new type, and `guest` a new kind. Only the
  // shared fields are read, so the second entry isn't rejected for a card payload without records.
  const chat = chatOf(delivered('poll', { options: [1] }), {
    ...delivered('card', {}),
    kind: 'guest',
  });
  expect(readAnswer('chat', structuredClone(chat))).toEqual(chat);
});

test.each([
  ['events', 'events', event],
  ['tasks', 'tasks', event],
  ['purchases', 'purchases', purchase],
  ['notes', 'notes', { ...purchase, text: 'Чай' }],
  ['memory', 'items', { ...purchase, kind: 'FACT', text: 'Чай', source: 'TOLD', updatedAt: AT }],
  ['chat', 'entries', delivered('chat_reply', { text: 'Чай' })],
] as const)(
  '%s: an unreadable entry is dropped and reported once, the others stay',
  (name, list, entry) => {
    const { id } = entry;
    // Two values that aren't objects, an object without its required fields, an id that isn't text
    // and a date that can't be parsed.
    const broken = [null, 'чай', {}, { ...entry, id: 7 }, { ...entry, createdAt: 'вчера' }];
    const answer = { nextCursor: null, [list]: structuredClone([...broken, entry]) };
    expect(readAnswer(name, answer)).toMatchObject({ [list]: [{ id }] });

    // A second loss at the same path must not be reported again. The path, such as `memory.items`,
    // is also all that the report says about the data.
    readAnswer(name, { nextCursor: null, [list]: [null] });
    // Reported only once, and without anything that the family has written.
    const reports = vi.mocked(reportError).mock.calls.map(([error]) => String(error));
    expect(reports).toEqual([`Error: Не прочитать запись: ${name}.${list}`]);
  },
);

// In turn: required fields missing, null instead of a required list, an object without the list,
// and text instead of an object, as a Wi-Fi login page might send.
test.each([
  ['me', { member: {}, family: {} }],
  ['events', { events: null }],
  ['chat', { status: 'Оплатите Wi-Fi' }],
  ['changedMember', 'Оплатите Wi-Fi'],
] as const)('%s: an answer without its main part is invalid', (name, answer) => {
  expect(readAnswer(name, answer)).toBeUndefined();
});
