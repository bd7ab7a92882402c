/*
 * Checks that a toast with `outlivesSession` holds its place against ordinary ones until it is
 * hidden.
 */
import { actionToast, hideActionToast, showActionToast } from './actionToast';

test('the toast about an ended session is not replaced by later toasts', () => {
  const onGone = vi.fn();
  showActionToast({ text: 'Сессия истекла', outlivesSession: true });
  showActionToast({ text: 'Голосовое не отправилось', onGone });
  // The refused toast is never shown, so its `onGone` runs at once.
  expect([actionToast()?.text, onGone.mock.calls.length]).toEqual(['Сессия истекла', 1]);
  hideActionToast();
  showActionToast({ text: 'Отправлено' });
  expect(actionToast()?.text).toBe('Отправлено');
});
