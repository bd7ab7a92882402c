import type { CalendarEntry } from '@/contracts/calendar';

export type MarkedRecord = Pick<CalendarEntry, 'seriesId' | 'visibility'>;

export const isRepeating = (record: MarkedRecord) => Boolean(record.seriesId);

export const isPrivate = (record: MarkedRecord) => record.visibility === 'PRIVATE';

/** What a screen reader adds to a row's label: «…, повторяется, личное». */
export const marksA11y = (record: MarkedRecord) =>
  (isRepeating(record) ? ', повторяется' : '') + (isPrivate(record) ? ', личное' : '');
