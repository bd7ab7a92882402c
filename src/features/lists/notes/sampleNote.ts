import type { Note } from '@/contracts/lists';

/** For tests: an ordinary note, except for the given fields. */
export const sampleNote = (fields: Partial<Note> = {}): Note => ({
  id: 'note',
  text: 'Код домофона',
  authorMemberId: 'anna',
  visibility: 'FAMILY',
  pinnedAt: null,
  createdAt: '2026-03-04T06:05:00.000Z',
  ...fields,
});
