/*
 * Checks the rules of the bot's requests that span several fields: delivery actions, incoming
 * messages and member settings. The tables merge a small fragment into a valid base, so each row
 * shows just the fields that matter. Issues are compared as an ordered list of "path: message"
 * strings, so the order of checks in a schema matters where a row expects two of them.
 */
import { issuesOf } from '../issuesOf';
import { adapterDeliveryActionRequestSchema } from './actions';
import { incomingMessageSchema } from './ingest';
import { adapterMemberSettingsResponseSchema, adapterSettingsRequestSchema } from './settings';

const user = { messenger: 'telegram', messengerUserId: '7' };
/**
 * Expected both when neither the list nor the single change is sent and when both are.
 */
const eitherReminder = 'reminderOffsetsMin: Нужен либо список напоминаний, либо одна смена';
const change = { op: 'add', value: 10 };

// The rows with `force: false` and `memberIds: []` guard the difference between a missing field
// and an empty one. `force: false` is still refused with `reject`, and an empty list is too little
// without `all` and too much with it. `{ action: 'reminder' }` breaks two rules and must report
// the index first.
test.each([
  [{ action: 'skip' }, ['recordIndex: skip требует recordIndex']],
  [{ action: 'confirm', force: true }, ['force: force требует recordIndex']],
  [{ action: 'reject', force: false }, ['force: force допустим только с confirm']],
  [{ action: 'move', recordIndex: 0 }, ['eventId: move требует eventId']],
  [{ action: 'confirm', eventId: 'e' }, ['eventId: eventId допустим только с move или edit_apply']],
  [{ action: 'edit_apply', eventId: 'e', scope: 'series' }, []],
  [{ action: 'edit_apply_all', scope: 'one' }, ['scope: scope допустим только с edit_apply']],
  [{ action: 'who', recordIndex: 0, all: true }, []],
  [
    { action: 'who', recordIndex: 0, all: false, memberIds: [] },
    ['memberIds: who требует all или непустой memberIds'],
  ],
  [
    { action: 'who', recordIndex: 0, all: true, memberIds: [] },
    ['memberIds: all и memberIds взаимоисключающи'],
  ],
  [{ action: 'reminder', recordIndex: 0, reminderChange: change }, []],
  [{ action: 'reminder' }, ['recordIndex: Нужен индекс записи', eitherReminder]],
  [
    { action: 'reminder', recordIndex: 0, reminderChange: change, reminderOffsetsMin: [] },
    [eitherReminder],
  ],
  [
    { action: 'confirm', reminderChange: change },
    ['reminderChange: reminderChange допустим только с reminder'],
  ],
])('validation of the delivery action %o', (body, issues) => {
  expect(issuesOf(adapterDeliveryActionRequestSchema, { id: 'd', ...user, ...body })).toEqual(
    issues,
  );
});

/**
 * The fields that the rows below share. It has no `type`, so it isn't valid by itself, and each
 * row adds the type with its content.
 */
const message = {
  externalId: 'x',
  familyId: 'f',
  messenger: 'telegram',
  senderExternalId: '7',
  chatKind: 'DM',
  receivedAt: '2024-05-01T06:30:00Z',
};

// A forwarded text has to come as FORWARD, so TEXT with `forwarded` is refused, while FORWARD
// passes even without a text. A photo without its file id fails with the plain issue code
// `invalid_type`.
test.each([
  [{ type: 'TEXT', text: 'Привет' }, []],
  [{ type: 'TEXT', text: '' }, ['text: too_small']],
  [
    { type: 'TEXT', text: 'Привет', forwarded: true },
    ['forwarded: Пересланный текст передаётся типом FORWARD — TEXT не сочетается с forwarded'],
  ],
  [{ type: 'FORWARD', forwarded: true }, []],
  [{ type: 'PHOTO' }, ['mediaFileId: invalid_type']],
])('validation of the incoming message %o', (body, issues) => {
  expect(issuesOf(incomingMessageSchema, { ...message, ...body })).toEqual(issues);
});

// Covers the order in which the two switches count. With neither, notifications are on.
// `notifyTelegram` decides when it is alone, and `notifyMessenger` wins when both are sent.
test.each([
  [{}, true],
  [{ notifyTelegram: false }, false],
  [{ notifyTelegram: false, notifyMessenger: true }, true],
])('settings with %o are read with notifyMessenger %s', (switches, isNotified) => {
  // Parsed instead of only validated, because `notifyMessenger` is worked out during parsing and
  // has to be read from the result.
  const settings = adapterMemberSettingsResponseSchema.parse({
    member: {
      id: 'm',
      familyId: 'f',
      displayName: 'Аня',
      role: 'ADULT',
      defaultRecordVisibility: 'FAMILY',
      timezone: 'Europe/Moscow',
    },
    quietHoursStartMinute: null,
    quietHoursEndMinute: null,
    ...switches,
  });
  expect(settings.notifyMessenger).toBe(isNotified);
});

test('the default visibility is either set or toggled, not both', () => {
  const body = { ...user, defaultRecordVisibility: 'PRIVATE', toggleDefaultRecordVisibility: true };
  // The rule concerns the body as a whole, not one field, so the path before the colon is empty.
  expect(issuesOf(adapterSettingsRequestSchema, body)).toEqual([
    ': defaultRecordVisibility и toggle вместе не передаются',
  ]);
});
