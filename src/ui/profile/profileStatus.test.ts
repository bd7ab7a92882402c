/*
 * Checks how typed aliases become a list, and which text profileStatus gives when several facts
 * hold at once.
 */
import { parseAliases } from './parseAliases';
import { profileStatus } from './profileStatus';

test('alias text: blanks and empty items go, the first 20 stay', () => {
  // Items are trimmed before empty ones are dropped, so a lone blank between commas goes as well.
  expect(parseAliases(' мама , ,мамуля,, мама ')).toEqual(['мама', 'мамуля', 'мама']);
  expect(parseAliases('')).toEqual([]);
  // Of имя0 to имя24, the last five are cut off.
  const many = Array.from({ length: 25 }, (_, i) => `имя${i}`);
  expect(parseAliases(many.join(','))).toEqual(many.slice(0, 20));
});

// An empty name outranks an error, an error outranks busy, and busy outranks saved.
test.each([
  [{ emptyName: true, error: 'Нет связи', busy: true, saved: true }, 'Имя не может быть пустым'],
  [{ emptyName: false, error: 'Нет связи', busy: true, saved: true }, 'Нет связи'],
  [{ emptyName: false, error: null, busy: true, saved: true }, 'Сохраняю…'],
  [{ emptyName: false, error: null, busy: false, saved: true }, 'Сохранено'],
  [{ emptyName: false, error: null, busy: false, saved: false }, undefined],
])('%o reads %s', (facts, text) => {
  expect(profileStatus(facts)?.text).toBe(text);
});
