/*
 * Checks the wording of the toasts after creating, undoing and editing a record. `showActionToast`
 * is mocked, so no toast appears, and `shown` reads the argument of its latest call.
 */
import { showActionToast } from './actionToast';
import { editSaved, showCreatedToast } from './recordToasts';

vi.mock('./actionToast');
const shown = () => vi.mocked(showActionToast).mock.lastCall?.[0];

/**
 * Moscow is three hours ahead of UTC, so 06:30Z is shown as 09:30. The year appears only in the
 * row where it differs from that of `now`.
 */
const MOMENT = { now: '2026-03-30T09:00:00.000Z', timeZone: 'Europe/Moscow' };
const startsAt = '2026-04-03T06:30:00.000Z';
const record = { id: 'dentist', startsAt, allDay: false, seriesId: undefined };

test.each([
  ['a timed record', record, 'Записано · пт, 3 апр. 09:30', true],
  ['a whole day', { ...record, allDay: true }, 'Записано · пт, 3 апр.', true],
  [
    'last year’s day',
    { ...record, startsAt: '2025-04-03T06:30:00.000Z' },
    'Записано · чт, 3 апр. 2025 09:30',
    true,
  ],
  ['no date', { ...record, startsAt: null }, 'Записано', true],
  ['a series', { ...record, seriesId: 's' }, 'Записано · пт, 3 апр. 09:30', false],
])('the toast for a new record: %s', (_name, created, text, canUndo) => {
  showCreatedToast(created, MOMENT, async () => {});
  expect(shown()?.text).toBe(text);
  expect(shown()?.action?.label).toBe(canUndo ? 'Отменить' : undefined);
});

test('a failed undo says that the record was kept', async () => {
  showCreatedToast(record, MOMENT, () => Promise.reject(new Error('silence')));
  // `run` catches the rejection and shows a second toast. That happens after a promise settles,
  // hence the `waitFor`.
  shown()?.action?.run();
  await vi.waitFor(() => expect(shown()?.text).toContain('запись осталась'));
});

// The key in the patch decides, not the saved date: `{ startsAt: null }` still counts as moving,
// while `{}` doesn't, even though the saved record has a date.
test.each([
  [{ startsAt }, startsAt, 'Перенесено · пт, 3 апр. 09:30'],
  [{ startsAt: null }, null, 'Перенесено'],
  [{}, startsAt, 'Сохранено'],
])('the toast after an edit %o', (patch, savedAt, text) => {
  const onDone = vi.fn();
  editSaved(patch, MOMENT, onDone)({ startsAt: savedAt, allDay: false });
  expect(shown()?.text).toBe(text);
  expect(onDone).toHaveBeenCalled();
});
