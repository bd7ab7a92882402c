import type { CalendarEntry } from '@/contracts/calendar';

/** An event for tests: Лев has swimming on 5 March 2025 in Moscow. */
export const sampleEntry = (fields: Partial<CalendarEntry> = {}): CalendarEntry => ({
  id: 'swimming',
  recordType: 'EVENT',
  title: 'Плавание',
  startsAt: '2025-03-05T15:00:00Z',
  endsAt: null,
  timezone: 'Europe/Moscow',
  location: null,
  description: null,
  participantIds: ['lev'],
  authorId: 'anna',
  completedAt: null,
  reminderOffsetsMin: [],
  visibility: 'FAMILY',
  status: 'CONFIRMED',
  createdAt: '2025-03-01T10:00:00Z',
  ...fields,
});
