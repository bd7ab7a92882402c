/*
 * Tests how the text carried by invite links is read: the role, the attribution marks and the
 * alias. The alias cases run cleaning, encoding and decoding together, so the encoder and the
 * decoder can't drift apart unnoticed.
 */
import { startAttribution } from './attribution';
import { cleanInviteAlias, decodeInviteAlias, encodeInviteAlias } from './inviteAlias';
import { inviteRoleOf } from './inviteRoles';

test('a role is recognised by its English key, not by the Russian word', () => {
  expect([' Mom ', 'мама', '', null].map(inviteRoleOf)).toEqual(['mom', null, null, null]);
});

/**
 * Gives at most 40 characters, enough for the longest case of 25.
 */
const digits = (count: number) => '1234567890'.repeat(4).slice(0, count);

// The cases on both sides of each limit matter: `ym` takes 12 and 24 digits but not 11 or 25.
// Order counts as well: with `yc` first, the `ym` part after it is lost.
test.each([
  [`ym${digits(12)}`, digits(12), null, null],
  [`ym${digits(12)}-yc${digits(13)}-src_VK`, digits(12), digits(13), 'vk'],
  [` YM${digits(24)}-SRC_vk-ads `, digits(24), null, 'vk-ads'],
  [`ym${digits(11)}`, null, null, null],
  [`ym${digits(25)}`, null, null, null],
  [`yc${digits(13)}-ym${digits(12)}`, null, digits(13), null],
  ['src_2024', null, null, null],
  ['src_', null, null, null],
  ['AB3K7P', null, null, null],
  [null, null, null, null],
])('attribution from the start parameter %s', (start, metrikaClientId, yclid, trafficSource) => {
  expect(startAttribution(start)).toEqual({ metrikaClientId, yclid, trafficSource });
});

// In the last case the emoji takes two UTF-16 units, so the cut at 16 keeps only its first half.
// That half is dropped, which leaves 15 letters.
test.each([
  ['«Баба\n  Нюра»', 'Баба Нюра'],
  ['я'.repeat(20), 'я'.repeat(16)],
  [`${'я'.repeat(15)}👵`, 'я'.repeat(15)],
])('the alias %s is cleaned to %s and survives encoding', (typed, alias) => {
  expect(cleanInviteAlias(typed)).toBe(alias);
  expect(decodeInviteAlias(encodeInviteAlias(typed) ?? '')).toBe(alias);
});

// Sixteen Cyrillic letters are 32 bytes: ten groups of three give 40 characters, and the last two
// bytes give 3 more. Thirteen hiragana are 39 bytes, over the limit of 36.
test('an alias that is empty or longer than 36 bytes is not encoded', () => {
  expect(encodeInviteAlias('я'.repeat(16))).toHaveLength(43);
  expect(encodeInviteAlias('あ'.repeat(12))).toHaveLength(48);
  expect(encodeInviteAlias('あ'.repeat(13))).toBeNull();
  expect(encodeInviteAlias(' «» ')).toBeNull();
});

// Five characters are refused by length, since 5 % 4 is 1 and a single leftover character holds
// only 6 bits.
test.each([
  ['too short', 'Q'],
  ['too long', 'A'.repeat(49)],
  ['half a byte over', 'QUJDR'],
  ['padded', 'QUI='],
  ['of the other alphabet', 'QU+C'],
  ['not text', '_w'],
  ['an overlong slash', 'wK8'],
  ['a space', 'IA'],
])('an encoded alias that is invalid gives null: %s', (_, code) => {
  expect(decodeInviteAlias(code)).toBeNull();
});

// The aliases take 1, 4, 3, 8 and 8 bytes, so the last group is tried with one, two and three
// bytes.
test('an alias of any length is encoded as standard base64url', () => {
  for (const alias of ['a', 'Ян', 'Я1', 'деда', 'Ким?>']) {
    expect(encodeInviteAlias(alias)).toBe(Buffer.from(alias).toString('base64url'));
  }
});
