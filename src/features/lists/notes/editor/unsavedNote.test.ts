/*
 * Checks that a note which failed to save is offered in a toast after a server error, but not
 * after a sign-out.
 */
import { ApiError, SignedOutError } from '@/data/api/errors';
import { actionToast, hideActionToast } from '@/data/stores/actionToast';
import { offerNote } from './unsavedNote';

vi.mock('expo-router', () => ({ router: {} }));

test.each([
  ['its member', new ApiError(500, 'Уже чиним'), 'Не сохранилось. Уже чиним'],
  ['nobody who has signed in since', new SignedOutError(), undefined],
])('a note that fails to save after its editor closed is offered to %s', (_whom, failure, text) => {
  // The toast outlives a case, and the second one expects none.
  hideActionToast();
  offerNote('sizes', 'sizes', failure);
  expect(actionToast()?.text).toBe(text);
});
