/*
 * Checks how loosely formed answers of the language model are read as actions, settings changes,
 * calendar questions and edits. The first tests compare the values after conversion; the closing
 * table sends wrong or borderline input to several schemas and compares the exact list of issues.
 * An issue reads as path, colon, then message or code, so one about the whole object starts with
 * the colon.
 */
import type { z } from 'zod';
import { issuesOf } from '../issuesOf';
import { llmAssistantActionsSchema } from './actions';
import { llmEditBatchSchema, llmEditRequestSchema } from './edits';
import { llmCalendarQuestionSchema } from './question';
import { llmSettingsChangeSchema } from './settings';

// A bare name becomes a list of one, and an unknown name, even if only its case differs, is
// dropped without an error. Repeats are removed, and the third distinct action is missing from the
// result. Broken JSON is refused.
test.each([
  ['INVITE', ['INVITE']],
  ['', []],
  ['invite', []],
  ['["HELP", "PROFILE"]', ['HELP', 'PROFILE']],
  [
    ['HELP', 'HELP', 'PROFILE', 'INVITE'],
    ['HELP', 'PROFILE'],
  ],
  ['[HELP', undefined],
])('actions %o are read as %o', (given, actions) => {
  // A refused input has no data, so undefined in a row stands for a failed parse.
  expect(llmAssistantActionsSchema.safeParse(given).data).toEqual(actions);
});

test('loosely typed values of a settings change are converted, unknown fields dropped', () => {
  // Holds one case for each conversion: a word in odd case with a space, a number as text, empty
  // text, a numeric 0 and an unknown field.
  const wish = {
    morningDigest: 'TRUE ',
    snoozeMinutes: ' 30 ',
    timezone: '',
    quietHoursFrom: '7:00',
    quietHoursTo: '08:00',
    defaultReminderText: 0,
    mood: 'good',
  };
  const read = llmSettingsChangeSchema.parse(wish);
  // The entries follow the order of the schema's fields, not that of the wish, so moving a field
  // in the schema changes this list.
  expect(Object.entries(read).filter(([, value]) => value !== null)).toEqual([
    ['quietHoursFrom', '7:00'],
    ['quietHoursTo', '08:00'],
    ['snoozeMinutes', 30],
    ['morningDigest', 'on'],
  ]);
});

test('in a calendar question, a list sent as text is parsed and blank text becomes null', () => {
  const question = { kind: 'LIST', fromText: '  ', participants: '["Аня"]' };
  expect(llmCalendarQuestionSchema.parse(question)).toEqual({
    kind: 'LIST',
    fromText: null,
    untilText: null,
    participants: ['Аня'],
    textFilter: null,
  });
});

const target = { title: 'Врач' };
/**
 * The changes are there so that the test below can show them being dropped.
 */
const cancel = { operation: 'CANCEL', target, changes: { title: 'Зубной' } };

test('a single edit is wrapped in a list, and a cancellation loses its changes', () => {
  expect(llmEditBatchSchema.parse(cancel).edits).toMatchObject([
    { operation: 'CANCEL', target: { whenText: null, participants: [] }, changes: null },
  ]);
});

// The explicit row type lets one table mix different schemas. In the row with a move, both issues
// are expected at once and in this order.
test.each<[string, z.ZodType, unknown, string[]]>([
  ['no wish', llmSettingsChangeSchema, {}, [': Назовите хотя бы одну настройку']],
  [
    'only «not off»',
    llmSettingsChangeSchema,
    { quietHoursOff: false },
    [': Назовите хотя бы одну настройку'],
  ],
  [
    'an odd switch',
    llmSettingsChangeSchema,
    { morningDigest: 'On' },
    ['morningDigest: invalid_value'],
  ],
  ['0 as text', llmSettingsChangeSchema, { snoozeMinutes: '0' }, ['snoozeMinutes: too_small']],
  [
    'half of the quiet hours',
    llmSettingsChangeSchema,
    { quietHoursFrom: '22:00' },
    [': Тихие часы — обе границы'],
  ],
  [
    'no time',
    llmSettingsChangeSchema,
    { dayReminderTime: '24:00' },
    ['dayReminderTime: Время в виде ЧЧ:ММ'],
  ],
  [
    'an update told as text',
    llmEditRequestSchema,
    { operation: 'UPDATE', target: '{"title":"Врач"}', changes: '{"title":"Зубной"}' },
    [],
  ],
  [
    'an update without a change',
    llmEditRequestSchema,
    { operation: 'UPDATE', target, changes: { title: null } },
    ['changes: UPDATE требует хотя бы одно изменение'],
  ],
  [
    'a move that only reminds',
    llmEditRequestSchema,
    { operation: 'RESCHEDULE', target, newReminderText: 'за час' },
    [
      'newWhenText: RESCHEDULE требует новое время',
      'newReminderText: новое напоминание допустимо только для REMINDER',
    ],
  ],
  ['eleven edits', llmEditBatchSchema, { edits: Array(11).fill(cancel) }, ['edits: too_big']],
])('validation: %s', (_, schema, body, issues) => {
  expect(issuesOf(schema, body)).toEqual(issues);
});
