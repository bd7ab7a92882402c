/**
 * Fixes the export's format version, its file names and the archive's name; an invalid date makes
 * the naming throw.
 */
export const PERSONAL_DATA_EXPORT_VERSION = 2;

export const EXPORT_ARCHIVE_FILES = {
  readable: 'my-data.html',
  data: 'data.json',
  calendar: 'calendar.ics',
} as const;

/** «tamiro-data-2024-03-01.zip», by the day in UTC */
export const exportArchiveName = (instant: Date) =>
  `tamiro-data-${instant.toISOString().slice(0, 10)}.zip`;
