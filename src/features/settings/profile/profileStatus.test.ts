/*
 * Checks the order of urgency: each case drops the most urgent fact of the one before, until none
 * is left and there is no line at all.
 */
import { profileStatus } from './profileStatus';

test.each([
  [{ emptyName: true, error: 'Нет связи', busy: true, saved: true }, 'Имя не может быть пустым'],
  [{ emptyName: false, error: 'Нет связи', busy: true, saved: true }, 'Нет связи'],
  [{ emptyName: false, error: null, busy: true, saved: true }, 'Сохраняю…'],
  [{ emptyName: false, error: null, busy: false, saved: true }, 'Сохранено'],
  [{ emptyName: false, error: null, busy: false, saved: false }, undefined],
])('%o reads %s', (facts, text) => {
  expect(profileStatus(facts)?.text).toBe(text);
});
