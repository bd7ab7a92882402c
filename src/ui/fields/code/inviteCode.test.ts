/*
 * Checks which code is read from typed text, links and whole messages, and which input counts as
 * typed on a foreign keyboard.
 */
import { personalInviteMessage } from '../../members/invite/inviteMessages';
import { hasForeignLetters, normalizeInviteCode } from './inviteCode';

// «Д» has no Latin twin and is dropped, so «ДОМ123» keeps five characters. Nine letters with
// hyphens aren't taken for a message and are cut to the first six. Messages without a code give an
// empty string.
test.each([
  ['ab12cd', 'AB12CD'],
  ['ав-12 сх', 'AB12CX'],
  ['орстух', 'OPCTYX'],
  ['ДОМ123', 'OM123'],
  ['abc-def-ghk', 'ABCDEF'],
  ['ёж12', '12'],
  ['https://app.tamiro.example/join?code=SEMYA2', 'SEMYA2'],
  ['app.tamiro.example/join?r=grandma&code=sem-ya2&a=%D0%B1%D0%B0', 'SEMYA2'],
  ['https://t.me/tamiro_family_bot?start=SEMYA2_grandma', 'SEMYA2'],
  [
    personalInviteMessage({ name: 'Люся', inviterName: 'Аня', code: 'K7PQRX', role: 'mom' }),
    'K7PQRX',
  ],
  ['Код семьи: SEMYA2, действует до 12 марта', 'SEMYA2'],
  ['Введи в приложении код sem ya2', 'SEMYA2'],
  ['Тамиро (tamiro): код HKPQRX', 'HKPQRX'],
  ['Add me, you can: HKPQRX', 'HKPQRX'],
  ['Вот он — ав12сх. Жду!', 'AB12CX'],
  ['https://app.tamiro.example/join', ''],
  ['Привет! Нас тех уже пятеро, звони 900 123', ''],
])('%s is read as %s', (typed, code) => {
  expect(normalizeInviteCode(typed)).toBe(code);
});

// «ом» passes because both letters have Latin twins; «д» has none, and an underscore counts as
// foreign too.
test.each([
  ['ab 12-cd', false],
  ['ом', false],
  ['дом', true],
  ['ab_12', true],
])('%s was typed on a foreign keyboard: %s', (typed, isForeign) => {
  expect(hasForeignLetters(typed)).toBe(isForeign);
});
