/*
 * Pins down how the account schemas clean up input and which messages they give when they refuse
 * it. Accepted values are compared after parsing. Refusals go through `issuesOf`, which returns
 * one "path: message" string per issue and an empty list for a valid body.
 */
import type { z } from 'zod';
import {
  createFamilyRequestSchema,
  joinRequestSchema,
  logoutRequestSchema,
  passwordChangeRequestSchema,
} from './auth';
import { emailSchema, inviteCodeSchema, passwordSchema } from './credentials';
import { issuesOf } from './issuesOf';

test.each([
  ['ab3-k7 p', 'AB3K7P'],
  ['AB3K7P', 'AB3K7P'],
])('the invite code %s is read as %s', (typed, code) => {
  expect(inviteCodeSchema.parse(typed)).toBe(code);
});

test('an email address is trimmed and lower-cased', () => {
  expect(emailSchema.parse('  Anna@Example.RU ')).toBe('anna@example.ru');
});

/**
 * The code is checked on its own here, not as a field of a body, so the path before the colon is
 * empty.
 */
const codeRule = ': Код приглашения состоит из 6 символов';
/**
 * This body and `family` are valid as they stand. The refusal cases spread them and change or add
 * one field, so the expected issue can come from that field alone.
 */
const join = { code: 'AB3K7P', displayName: 'Аня', consentGranted: true };
const family = {
  familyName: 'Ивановы',
  displayName: 'Аня',
  requestKey: 'a1'.repeat(16),
  consentGranted: true,
};
const consentRule = 'consentGranted: Требуется согласие на обработку сообщений';

// The letters in 'АВС123' are Cyrillic, though they look like Latin ones. The long address has 250
// + 5 = 255 characters, and the long password is one over the limit of 128. Eight spaces pass, so
// passwords aren't trimmed. Entries such as `too_big` are issue codes, expected where no worded
// message is.
test.each<[string, z.ZodType, unknown, string[]]>([
  ['Cyrillic letters of a code', inviteCodeSchema, 'АВС123', [codeRule]],
  ['a code of seven', inviteCodeSchema, 'AB3K7PX', [codeRule]],
  ['no address', emailSchema, 'anna@', [': Введи корректный адрес почты']],
  ['an endless address', emailSchema, `${'a'.repeat(250)}@b.ru`, [': too_big']],
  ['a password of spaces', passwordSchema, ' '.repeat(8), []],
  ['a short password', passwordSchema, '1234567', [': Пароль — минимум 8 символов']],
  ['a long password', passwordSchema, '1'.repeat(129), [': Пароль — максимум 128 символов']],
  ['joining', joinRequestSchema, join, []],
  ['no consent', joinRequestSchema, { ...join, consentGranted: false }, [consentRule]],
  ['the bot as source', joinRequestSchema, { ...join, source: 'bot' }, ['source: invalid_value']],
  ['founding a family', createFamilyRequestSchema, family, []],
  [
    'a key in capitals',
    createFamilyRequestSchema,
    { ...family, requestKey: 'A1'.repeat(16) },
    [
      'requestKey: requestKey — 32 hex-символа из криптографически стойкого генератора случайных чисел',
    ],
  ],
  [
    'the old password as the new one',
    passwordChangeRequestSchema,
    { currentPassword: '12345678', newPassword: '12345678' },
    ['newPassword: Новый пароль совпадает с прежним'],
  ],
  ['signing out without a body', logoutRequestSchema, undefined, []],
])('validation: %s', (_, schema, body, issues) => {
  expect(issuesOf(schema, body)).toEqual(issues);
});
