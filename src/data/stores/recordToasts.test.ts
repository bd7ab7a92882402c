import { showActionToast } from './actionToast';
import { editSaved, showCreatedToast } from './recordToasts';

vi.mock('./actionToast');
const shown = () => vi.mocked(showActionToast).mock.lastCall?.[0];

const ZONE = 'Europe/Moscow';
const startsAt = '2026-04-03T06:30:00.000Z';
const record = { id: 'dentist', startsAt, allDay: false, seriesId: undefined };

test.each([
  ['a timed record', record, 'Записано · пт, 3 апр. 09:30', true],
  ['a whole day', { ...record, allDay: true }, 'Записано · пт, 3 апр.', true],
  ['no date', { ...record, startsAt: null }, 'Записано', true],
  ['a series', { ...record, seriesId: 's' }, 'Записано · пт, 3 апр. 09:30', false],
])('the toast for a new record: %s', (_name, created, text, canUndo) => {
  showCreatedToast(created, ZONE, async () => {});
  expect(shown()?.text).toBe(text);
  expect(shown()?.action?.label).toBe(canUndo ? 'Отменить' : undefined);
});

test('a failed undo says that the record was kept', async () => {
  showCreatedToast(record, ZONE, () => Promise.reject(new Error('silence')));
  shown()?.action?.run();
  await vi.waitFor(() => expect(shown()?.text).toContain('запись осталась'));
});

test.each([
  [{ startsAt }, startsAt, 'Перенесено · пт, 3 апр. 09:30'],
  [{ startsAt: null }, null, 'Перенесено'],
  [{}, startsAt, 'Сохранено'],
])('the toast after an edit %o', (patch, savedAt, text) => {
  const onDone = vi.fn();
  editSaved(patch, ZONE, onDone)({ startsAt: savedAt, allDay: false });
  expect(shown()?.text).toBe(text);
  expect(onDone).toHaveBeenCalled();
});
