import { ApiError, SignedOutError } from '@/data/api/errors';
import { actionToast, hideActionToast } from '@/data/stores/actionToast';
import { keepUnsaved, unsavedNotes } from './unsavedNote';

vi.mock('expo-router', () => ({ router: {} }));

const note = { noteId: 'sizes', text: 'Кеды — 36', over: '', onlyMine: false };

test.each([
  ['its member', new ApiError(500, 'Уже чиним'), 'Не сохранилось. Уже чиним'],
  ['nobody who has signed in since', new SignedOutError(), undefined],
])('a note that fails to save after its editor closed is offered to %s', (_whom, failure, text) => {
  hideActionToast();
  keepUnsaved(unsavedNotes(), note, failure);
  expect(actionToast()?.text).toBe(text);
});
