import { exportArchiveName } from './exportArchive';

test('an archive carries its day in UTC, which may still be yesterday at home', () => {
  expect(exportArchiveName(new Date('2024-03-02T01:30:00+03:00'))).toBe(
    'tamiro-data-2024-03-01.zip',
  );
});
