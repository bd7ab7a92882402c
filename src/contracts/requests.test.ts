/*
 * Runs request schemas against small bodies. The first table compares the exact issue texts that
 * `issuesOf` returns, the second only asks whether a body is refused, and the third does the same
 * for names of funnel steps. The last two tests look at the parsed output instead: which fields
 * stay absent and which are filled with null.
 */
import type { z } from 'zod';
import { hintsQuerySchema, newsIdSchema } from './hints';
import { issuesOf } from './issuesOf';
import { createPurchasesBatchRequestSchema, updatePurchaseRequestSchema } from './lists';
import {
  createFamilyMemoryRequestSchema,
  llmMemoryItemSchema,
  updateFamilyMemoryRequestSchema,
} from './memory';
import { pushDeviceRegisterRequestSchema, pushSubscribeRequestSchema } from './push';
import { starBonusRequestSchema, updatePrizeRequestSchema } from './rewards';
import { funnelStepQuerySchema, storedUsageEventSchema, usageEventSchema } from './usage';

/**
 * Length is not at issue with 16 characters: the `a browser` row passes with this value in both
 * keys.
 */
const token = 'a'.repeat(16);
const browser = { endpoint: 'https://push.example/1', p256dh: token, auth: token };
/**
 * One text covers both directions: a person without a name and a fact with one.
 */
const nameRule = 'label: У человека и места нужно имя, у сведения — нет';

// The optional fourth element is the one expected issue, written as path, colon and message. An
// issue of the whole body has an empty path, so its text starts with the colon.
test.each<[string, z.ZodType, unknown, string?]>([
  ['no fields of a purchase', updatePurchaseRequestSchema, {}, ': Нет полей для правки'],
  ['no details any more', updatePurchaseRequestSchema, { details: null }],
  [
    'no stars',
    starBonusRequestSchema,
    { memberId: 'm', delta: 0 },
    'delta: Ноль звёзд не начисляется',
  ],
  ['a fine of 50', starBonusRequestSchema, { memberId: 'm', delta: -50 }],
  ['a fact', createFamilyMemoryRequestSchema, { kind: 'FACT', text: 'я' }],
  ['a person', createFamilyMemoryRequestSchema, { kind: 'PERSON', text: 'я' }, nameRule],
  [
    'a fact with a name',
    createFamilyMemoryRequestSchema,
    { kind: 'FACT', text: 'я', label: 'Нюра' },
    nameRule,
  ],
  [
    'a space in the token',
    pushDeviceRegisterRequestSchema,
    { token: `${token} b`, platform: 'android' },
    'token: токен устройства — только буквы, цифры, «_», «-», «:»',
  ],
  ['a browser', pushSubscribeRequestSchema, browser],
  [
    'an open line',
    pushSubscribeRequestSchema,
    { ...browser, endpoint: 'http://push.example/1' },
    'endpoint: endpoint — только https',
  ],
  ['a news id', newsIdSchema, '-spring', ': Неизвестная новость'],
])('validation: %s', (_, schema, body, ...issues) => {
  // The rest parameter turns a missing fourth element into an empty array, so such a row must give
  // no issues at all.
  expect(issuesOf(schema, body)).toEqual(issues);
});

// These rows pin the refusal but not its wording. The event with an `email` has to fail, not just
// lose the extra field.
test.each<[string, z.ZodType, unknown]>([
  [
    '31 purchases at once',
    createPurchasesBatchRequestSchema,
    { items: Array(31).fill({ title: 'Хлеб' }) },
  ],
  ['a purchase of spaces', createPurchasesBatchRequestSchema, { items: [{ title: '  ' }] }],
  ['a person without a name', updateFamilyMemoryRequestSchema, { label: null }],
  ['a short token', pushDeviceRegisterRequestSchema, { token: 'abc', platform: 'android' }],
  ['two groups of a version', hintsQuerySchema, { platform: 'web', appVersion: '1.4' }],
  ['personal data with an event', usageEventSchema, { action: 'push_opened', email: 'a@b.ru' }],
  ['an event that stays on the device', storedUsageEventSchema, { action: 'screen_view' }],
])('refused: %s', (_, schema, body) => {
  expect(schema.safeParse(body).success).toBe(false);
});

// A step is a route template, so `[eventId]` passes and a concrete `42` does not.
test.each([
  ['(tabs)/today', true],
  ['today/[eventId]', true],
  ['[...rest]', true],
  ['+not-found', true],
  ['/today', false],
  ['today//list', false],
  ['today/42', false],
  ['a'.repeat(81), false],
])('the funnel step %s is valid: %s', (step, isStep) => {
  // The other two fields are the same in each row and pass in the valid ones, so a refusal comes
  // from `step`.
  const query = { flow: 'onboarding', step, device: 'android' };
  expect(funnelStepQuerySchema.safeParse(query).success).toBe(isStep);
});

test('renaming a prize does not reset its other fields', () => {
  expect(updatePrizeRequestSchema.parse({ title: 'Кино' })).toEqual({ title: 'Кино' });
});

test('fields that the model leaves out of a memory item become null', () => {
  // `toEqual` ignores undefined fields but not null ones, so both nulls really have to be filled
  // in.
  expect(llmMemoryItemSchema.parse({ kind: 'FACT', text: 'Любит чай' })).toEqual({
    kind: 'FACT',
    text: 'Любит чай',
    about: null,
    label: null,
  });
});
