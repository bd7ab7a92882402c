import type { RecordDraft } from '@/time/recordForm/draft';

/** «Врач» on Wednesday, 5 March 2025, at 10:00, for tests to change. */
export const sampleDraft = (fields: Partial<RecordDraft> = {}): RecordDraft => ({
  kind: 'event',
  title: 'Врач',
  day: { year: 2025, month: 3, day: 5 },
  time: { hour: 10, minute: 0 },
  repeat: null,
  participantIds: [],
  items: [],
  ...fields,
});
