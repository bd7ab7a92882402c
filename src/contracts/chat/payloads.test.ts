/*
 * Tests the chat's payload schemas from the outside: the defaults they fill in, the values they
 * convert or drop, and the combinations of fields they refuse. The fixtures at the top are valid
 * bodies, and the cases spread them and change a field or two, so an issue can be traced to that
 * change. Two helpers that work out a card's visibility from its records are checked as well.
 */
import type { z } from 'zod';
import { issuesOf } from '../issuesOf';
import { cardPayloadSchema } from './cards';
import { cardLevelVisibility, isMixedVisibilityCard } from './cardVisibility';
import { editOfferPayloadSchema } from './editOffers';
import { chatEntrySchema } from './entries';
import { assistantMessagePayloadSchema } from './messages';
import { chatReplyPayloadSchema } from './notices';
import {
  chatHistoryQuerySchema,
  chatSendMediaRequestSchema,
  chatUpdatesQuerySchema,
} from './requests';

const at = '2024-05-01T06:30:00.000Z';
/**
 * Leaves out the fields that have defaults, which the first test relies on.
 */
const record = {
  recordIndex: 0,
  recordType: 'EVENT',
  title: 'Врач',
  startsAt: at,
  hasExplicitTime: true,
  location: null,
  participants: ['Аня'],
};
const card = {
  messageId: 'm',
  records: [record],
  timezone: 'Europe/Moscow',
  reminderOffsetsMin: [],
};
const written = {
  kind: 'user',
  id: 'u',
  inputType: 'text',
  text: 'Привет',
  status: 'PROCESSED',
  createdAt: at,
};
/**
 * A cancellation has no new time, reminder or changes, so switching `operation` alone is enough to
 * break the rule of another operation.
 */
const offer = {
  messageId: 'm',
  operation: 'CANCEL',
  newStartsAt: null,
  hasExplicitTime: false,
  candidates: [{ eventId: 'e', title: 'Врач', startsAt: at, hasExplicitTime: true }],
  timezone: 'Europe/Moscow',
};
/**
 * The id is `app-` and 16 lowercase hex digits; the same id in capitals is used below as a refused
 * one.
 */
const media = { externalId: 'app-0123456789abcdef', kind: 'voice', durationSec: 5 };

test('missing fields of a card get their defaults: visible to the family, no extras', () => {
  const { records, ...rest } = cardPayloadSchema.parse(card);
  expect(rest.visibility).toBe('FAMILY');
  expect(records[0]).toMatchObject({
    details: null,
    rewardStars: null,
    participantIds: [],
    similarEvents: [],
    recurrence: null,
    reminderOffsetsMin: null,
  });
});

// A record without a visibility takes the card's. In the first row one record is thus FAMILY and
// the other PRIVATE, which is mixed; in the second both come out PRIVATE.
test.each([
  ['FAMILY', [undefined, 'PRIVATE'], true],
  ['PRIVATE', ['PRIVATE', undefined], false],
] as const)('a %s card with the visibilities %o is mixed: %s', (visibility, records, isMixed) => {
  const shown = records.map((own) => ({ visibility: own }));
  expect(isMixedVisibilityCard({ visibility, records: shown })).toBe(isMixed);
});

test('a card is private only if all of its records are', () => {
  expect(cardLevelVisibility(['PRIVATE', 'PRIVATE'])).toBe('PRIVATE');
  expect(cardLevelVisibility(['PRIVATE', 'FAMILY'])).toBe('FAMILY');
  // An empty list needs its own expectation, because a bare `every` would be true for it and make
  // the card private.
  expect(cardLevelVisibility([])).toBe('FAMILY');
});

test('missing fields of a message line get their defaults', () => {
  const line = { time: null, text: 'Врач', meta: null };
  const message = {
    kind: 'assigned',
    blocks: [{ type: 'section', title: null, lines: [line] }],
    buttons: [],
  };
  expect(assistantMessagePayloadSchema.parse(message).blocks[0]).toMatchObject({
    lines: [{ ...line, eventId: null, done: false, checkable: false }],
  });
});

// Unknown actions and repeats are dropped, not refused. The third row has only two different
// actions, but three entries exceed the limit of two, so the length counts before repeats are
// removed.
test.each([
  [['NEW_ONE', 'HELP'], ['HELP']],
  [['HELP', 'HELP'], ['HELP']],
  [['HELP', 'HELP', 'PROFILE'], undefined],
  ['HELP', undefined],
])('a reply with the actions %o is read with the actions %o', (actions, read) => {
  const reply = chatReplyPayloadSchema.safeParse({ messageId: 'm', text: 'Вот', actions });
  expect(reply.data?.actions).toEqual(read);
});

// Query values arrive as text, so '5' must become the number 5. The default wait of 20,000 ms
// stays below the longest one allowed, 25,000.
test('query parameters are converted from text to numbers, or get their defaults', () => {
  expect(chatHistoryQuerySchema.parse({ limit: '5' })).toEqual({ limit: 5 });
  expect(chatHistoryQuerySchema.parse({})).toEqual({ limit: 30 });
  expect(chatUpdatesQuerySchema.parse({})).toEqual({ waitMs: 20_000 });
});

// The rows use different schemas, so the tuple type is spelled out and the body is left unknown,
// which lets invalid bodies compile. Among the edit offers, a RESCHEDULE with a null `newStartsAt`
// passes once `hasExplicitTime` is true, as each candidate may bring its own time. An empty
// `changes` object still counts as given, hence the second issue of the last row.
test.each<[string, z.ZodType, unknown, string[]]>([
  ['a message', chatEntrySchema, written, []],
  [
    'an empty message',
    chatEntrySchema,
    { ...written, text: '' },
    ['text: Текст сообщения не может быть пустым'],
  ],
  ['a photo without words', chatEntrySchema, { ...written, text: '', inputType: 'photo' }, []],
  [
    'a text that lasts',
    chatEntrySchema,
    { ...written, durationSec: 5 },
    ['durationSec: durationSec допустим только у голосового'],
  ],
  ['a recording', chatSendMediaRequestSchema, media, []],
  [
    'a recording without its length',
    chatSendMediaRequestSchema,
    { ...media, durationSec: undefined },
    ['durationSec: Голосовое требует длительность'],
  ],
  [
    'a key in capitals',
    chatSendMediaRequestSchema,
    { ...media, externalId: 'app-0123456789ABCDEF' },
    ['externalId: externalId — app- и 16 hex-символов'],
  ],
  ['a wait that is too long', chatUpdatesQuerySchema, { waitMs: '25001' }, ['waitMs: too_big']],
  ['cancelling', editOfferPayloadSchema, offer, []],
  [
    'cancelling to another time',
    editOfferPayloadSchema,
    { ...offer, hasExplicitTime: true },
    ['newStartsAt: новое время допустимо только для RESCHEDULE'],
  ],
  [
    'moving each record to its own time',
    editOfferPayloadSchema,
    { ...offer, operation: 'RESCHEDULE', hasExplicitTime: true },
    [],
  ],
  [
    'moving to nowhere',
    editOfferPayloadSchema,
    { ...offer, operation: 'RESCHEDULE' },
    ['newStartsAt: RESCHEDULE требует новое время'],
  ],
  [
    'a reminder that is not named',
    editOfferPayloadSchema,
    { ...offer, operation: 'REMINDER', changes: {} },
    [
      'newOffsetsMin: REMINDER требует новое напоминание',
      'changes: изменения допустимы только для UPDATE',
    ],
  ],
])('validation: %s', (_, schema, body, issues) => {
  // Comparing the complete list also catches an extra issue on a body that was expected to fail
  // for one reason only.
  expect(issuesOf(schema, body)).toEqual(issues);
});
