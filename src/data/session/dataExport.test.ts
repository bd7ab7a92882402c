/*
 * Runs the export and its clean-up against an in-memory disk, whose keys are the files left
 * behind, so `disk.size` shows whether a failure or the timer has removed the export's folder.
 */
import { disk, fileSystem } from '../platform/__mocks__/fileSystem';
import { clearExportCache, saveDataExport } from './dataExport';

// Only 401 and 429 have a text of their own. The 404 passes unchanged, and 4290 isn't taken for a
// status, since the pattern wants three digits between word boundaries.
test.each([
  ['response has status: 429', 'Слишком частые выгрузки, попробуй позже'],
  ['response has status: 401', 'Сессия закончилась, войди снова'],
  ['response has status: 404', 'response has status: 404'],
  ['port 4290 refused', 'port 4290 refused'],
])('a download that fails with "%s" leaves no file behind', async (failure, message) => {
  vi.spyOn(fileSystem, 'download').mockImplementationOnce(async (_url, to) => {
    disk.set(to, 'half an archive');
    throw new Error(failure);
  });
  await expect(saveDataExport('token')).rejects.toThrow(message);
  expect(disk.size).toBe(0);
});

test('an HTML page instead of the archive is a connection error', async () => {
  vi.spyOn(fileSystem, 'download').mockImplementationOnce(async (_url, to) => {
    disk.set(to, '<h1>Wi-Fi</h1>');
  });
  await expect(saveDataExport('token')).rejects.toThrow('Нет связи');
  expect(disk.size).toBe(0);
});

test('the archive is deleted after ten minutes or on the next start', async () => {
  vi.useFakeTimers();
  await saveDataExport('token');
  expect([...disk.keys()][0]).toMatch(/tamiro-export-[0-9a-f]{16}\/tamiro-data-.*\.zip$/);
  disk.set('file:///cache/other/photo.jpg', '');
  await clearExportCache();
  expect([...disk.keys()]).toEqual(['file:///cache/other/photo.jpg']);

  await saveDataExport('token');
  vi.advanceTimersByTime(600_000);
  // The file that remains is the photo, which has no export prefix in its path.
  expect(disk.size).toBe(1);
  vi.useRealTimers();
});
