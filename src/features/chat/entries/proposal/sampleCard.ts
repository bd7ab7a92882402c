import { type CardPayload, type CardRecord, cardPayloadSchema } from '@/contracts/chat/cards';

/** For tests: «Утренник» on Friday, 7 March, at 9:00 in Moscow, once for each given change. */
export const sampleCard = (...changes: Partial<CardRecord>[]): CardPayload =>
  cardPayloadSchema.parse({
    messageId: 'message',
    timezone: 'Europe/Moscow',
    reminderOffsetsMin: [1440],
    records: changes.map((change, recordIndex) => ({
      recordIndex,
      recordType: 'EVENT',
      title: 'Утренник',
      startsAt: '2025-03-07T06:00:00.000Z',
      hasExplicitTime: true,
      location: null,
      participants: [],
      ...change,
    })),
  });
