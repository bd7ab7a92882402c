/*
 * Covers two stages of reading a message: records as the language model words them, and the result
 * after those words were resolved. Partial records go through the normalising schema and are
 * compared by the fields read or by the issues raised. One test calls the strict schema directly,
 * because normalising would clear the very fields it must refuse. The later fixtures are spread
 * from one another, so a change to the base plan also reaches the note and the purchase.
 */
import { issuesOf } from '../issuesOf';
import { checkedExtractionRecordSchema, llmExtractionRecordSchema } from './extraction';
import { extractionResultSchema } from './extractionResult';

const weekly = { weekdays: [1] };

test.each([
  [
    'a note told as a title',
    { recordType: 'NOTE', title: ' Код домофона 12 ', text: ' ' },
    { text: 'Код домофона 12', title: null },
  ],
  [
    'a chore with stars',
    { recordType: 'TASK', title: 'Посуда', rewardStars: ' 3 ', recurrence: weekly },
    { rewardStars: 3, recurrence: { weekdays: [1], untilText: null } },
  ],
  [
    'a task with no stars',
    { recordType: 'TASK', title: 'Посуда', rewardStars: 0, recurrence: weekly },
    { rewardStars: null, recurrence: null },
  ],
  [
    'a purchase with a time and people',
    { recordType: 'PURCHASE', title: 'Торт', whenText: 'завтра', participantMentions: ['Аня'] },
    { whenText: null, participantMentions: [] },
  ],
])('a record from the model is normalised: %s', (_, given, read) => {
  // toMatchObject compares just the listed fields, so a row need not repeat the defaults of the
  // others.
  expect(llmExtractionRecordSchema.parse({ confidence: 1, ...given })).toMatchObject(read);
});

// Normalising fills gaps with null but doesn't meet the demands of a type, so a bare record still
// fails. A monthWeek of 0 is refused, while -1 stands for the last week.
test.each([
  [{ recordType: 'EVENT' }, ['title: EVENT требует хотя бы суть или выражение времени']],
  [{ recordType: 'TASK' }, ['title: TASK требует сути дела']],
  [{ recordType: 'NOTE' }, ['text: NOTE требует текста заметки']],
  [
    { recordType: 'EVENT', title: 'Бассейн', recurrence: { weekdays: [6], monthWeek: 0 } },
    ['recurrence.monthWeek: custom'],
  ],
  [{ recordType: 'EVENT', title: 'Бассейн', recurrence: { weekdays: [6], monthWeek: -1 } }, []],
])('validation of the record %o', (record, issues) => {
  expect(issuesOf(llmExtractionRecordSchema, { confidence: 1, ...record })).toEqual(issues);
});

test('a record of an unknown type is refused without being normalised', () => {
  // With an unknown type the value comes back untouched, so the absent title stays undefined and
  // fails as well.
  const issues = issuesOf(llmExtractionRecordSchema, { recordType: 'DREAM', confidence: 1 });
  expect(issues).toContain('recordType: invalid_value');
  expect(issues).toContain('title: invalid_type');
});

test('the strict schema refuses fields that the record type does not have', () => {
  // Fields left out here have defaults. The null durationMin and location raise nothing: only
  // filled fields are refused.
  const purchase = {
    recordType: 'PURCHASE',
    confidence: 1,
    title: 'Торт',
    whenText: 'завтра',
    durationMin: null,
    location: null,
    participantMentions: ['Аня'],
  };
  expect(issuesOf(checkedExtractionRecordSchema, purchase)).toEqual([
    'whenText: whenText не бывает у PURCHASE',
    'participantMentions: participantMentions не бывают у PURCHASE',
  ]);
});

/**
 * A day is known but not a time, so both null and startsAt are accepted as the missing field,
 * which the first two rows below rely on.
 */
const event = {
  title: 'Врач',
  startsAt: '2024-05-01T06:30:00Z',
  hasExplicitTime: false,
  durationMin: null,
  location: null,
  participants: [],
};
const plan = { recordType: 'EVENT', event, confidence: 1, missingCriticalField: null };
const note = { ...plan, recordType: 'NOTE', event: null };
const cake = { ...note, recordType: 'PURCHASE', purchaseTitle: 'Торт' };
const yearly = { weekdays: [3], endsOn: null, cadence: { kind: 'yearly', month: 5, day: 1 } };
const mismatch =
  'records.0.missingCriticalField: missingCriticalField не соответствует данным записи';
const linkRule =
  'linkedRecordIndex: linkedRecordIndex — только у PURCHASE и только на EVENT/TASK этого результата';

// Index 5 is within the allowed numbers but points past the single record, so the link is refused
// by the check across records.
test.each([
  ['a day without a time', [plan], []],
  ['its time is asked for', [{ ...plan, missingCriticalField: 'startsAt' }], []],
  ['its known title is asked for', [{ ...plan, missingCriticalField: 'title' }], [mismatch]],
  [
    'a task without data',
    [{ ...plan, recordType: 'TASK', event: null }],
    ['records.0.event: TASK требует данных записи'],
  ],
  ['a birthday', [{ ...plan, event: { ...event, recurrence: yearly } }], []],
  [
    'swimming for ever',
    [{ ...plan, event: { ...event, recurrence: { weekdays: [3], endsOn: null } } }],
    ['records.0.event.recurrence.endsOn: без конца бывает только годовой повтор'],
  ],
  [
    'a note that is a purchase',
    [{ ...note, purchaseTitle: 'Торт' }],
    ['records.0.purchaseTitle: purchaseTitle допустим только для PURCHASE'],
  ],
  ['a cake for the doctor', [plan, { ...cake, linkedRecordIndex: 0 }], []],
  ['a cake for a note', [note, { ...cake, linkedRecordIndex: 0 }], [`records.1.${linkRule}`]],
  ['a cake for nothing', [{ ...cake, linkedRecordIndex: 5 }], [`records.0.${linkRule}`]],
])('validation of the extraction result: %s', (_, records, issues) => {
  expect(issuesOf(extractionResultSchema, { records })).toEqual(issues);
});
