import { actionToast, hideActionToast, showActionToast } from './actionToast';

test('why the session ended stays, whatever else fails with it', () => {
  const onGone = vi.fn();
  showActionToast({ text: 'Сессия истекла', outlivesSession: true });
  showActionToast({ text: 'Голосовое не отправилось', onGone });
  expect([actionToast()?.text, onGone.mock.calls.length]).toEqual(['Сессия истекла', 1]);
  hideActionToast();
  showActionToast({ text: 'Отправлено' });
  expect(actionToast()?.text).toBe('Отправлено');
});
