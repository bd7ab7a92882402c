/*
 * Pins down which fields each delivery action demands and which it refuses. Every row pairs a
 * request body with the full list of issues expected for it, written as the field's path and then
 * a message, or a code such as too_small for the schema's built-in checks. An empty list means
 * that the body is accepted.
 */
import { issuesOf } from '../issuesOf';
import { chatDeliveryActionRequestSchema } from './deliveryActions';

/**
 * Valid as it stands, with null or an empty list wherever nothing is known, so a row that spreads
 * it and changes one field can only fail on that field.
 */
const record = {
  title: 'Врач',
  startsAt: null,
  hasExplicitTime: false,
  durationMin: null,
  location: null,
  details: null,
  participantIds: [],
  reminderOffsetsMin: [],
};
const oneChoice = 'all: who требует ровно одно: all или непустой memberIds';
const whoOnly = 'all: all и memberIds допустимы только с who';

// Several rows guard the line between absent and empty: `done: false` satisfies check, and `all:
// false` is harmless with edit, yet an empty `memberIds` is refused there.
test.each([
  [{ action: 'confirm' }, []],
  [
    { action: 'confirm', force: true },
    ['recordIndex: skip, move, expand, tap и force требуют recordIndex'],
  ],
  [
    { action: 'move' },
    [
      'recordIndex: skip, move, expand, tap и force требуют recordIndex',
      'eventId: move требует eventId',
    ],
  ],
  [
    { action: 'edit', eventId: 'e' },
    ['eventId: eventId допустим только с move, edit_apply или check'],
  ],
  [{ action: 'check', eventId: 'e', done: false }, []],
  [{ action: 'check', eventId: 'e' }, ['done: check требует done']],
  [{ action: 'undo', done: true }, ['done: done допустим только с check']],
  [{ action: 'edit_apply', eventId: 'e', scope: 'series' }, []],
  [{ action: 'edit_undo', scope: 'one' }, ['scope: scope допустим только с edit_apply']],
  [{ action: 'who', recordIndex: 0, all: true, memberIds: [] }, []],
  [{ action: 'who', recordIndex: 0, all: true, memberIds: ['m'] }, [oneChoice]],
  [{ action: 'who', memberIds: [] }, ['recordIndex: who требует recordIndex', oneChoice]],
  [{ action: 'edit', all: false }, []],
  [{ action: 'edit', memberIds: [] }, [whoOnly]],
  [
    { action: 'reminder' },
    [
      'recordIndex: reminder требует recordIndex',
      'reminderOffsetsMin: reminder требует reminderOffsetsMin',
    ],
  ],
  [
    { action: 'edit', reminderOffsetsMin: [] },
    ['reminderOffsetsMin: reminderOffsetsMin допустим только с reminder'],
  ],
  [{ action: 'fill', recordIndex: 0, record }, []],
  [{ action: 'fill', recordIndex: 0 }, ['record: fill требует record']],
  [
    { action: 'fill', recordIndex: 0, record: { ...record, title: '  ' } },
    ['record.title: too_small'],
  ],
  [{ action: 'edit', record }, ['record: record допустим только с fill']],
])('validation of the delivery action %o', (body, issues) => {
  // The lists are compared in order, so swapping two checks in the schema breaks the rows that
  // expect two issues.
  expect(issuesOf(chatDeliveryActionRequestSchema, body)).toEqual(issues);
});
