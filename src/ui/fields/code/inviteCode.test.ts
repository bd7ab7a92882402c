import { hasForeignLetters, normalizeInviteCode } from './inviteCode';

test.each([
  ['ab12cd', 'AB12CD'],
  ['ав-12 сх', 'AB12CX'],
  ['орстух', 'OPCTYX'],
  ['ДОМ123', 'OM123'],
  ['abc-def-ghk', 'ABCDEF'],
  ['ёж12', '12'],
])('%s is read as %s', (typed, code) => {
  expect(normalizeInviteCode(typed)).toBe(code);
});

test.each([
  ['ab 12-cd', false],
  ['ом', false],
  ['дом', true],
  ['ab_12', true],
])('%s was typed on a foreign keyboard: %s', (typed, isForeign) => {
  expect(hasForeignLetters(typed)).toBe(isForeign);
});
