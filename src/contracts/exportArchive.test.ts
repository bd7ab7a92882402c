/*
 * Checks the archive's name for an instant close to midnight.
 */
import { exportArchiveName } from './exportArchive';

test('the name of an export archive contains the UTC date, not the local one', () => {
  // 01:30 at +03:00 is 22:30 UTC on 1 March.
  expect(exportArchiveName(new Date('2024-03-02T01:30:00+03:00'))).toBe(
    'tamiro-data-2024-03-01.zip',
  );
});
