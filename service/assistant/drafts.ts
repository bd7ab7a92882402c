import type { CardPayload } from '@/contracts/chat/cards';
import type { ClarificationField } from '@/contracts/chat/clarifications';
import type { RepeatEnd } from '@/contracts/chat/records';
import { atTimeOf } from '../movedRecord';
import { type Heard, whenIn } from './heard';
import type { Reply } from './reply';

/** What a question about an unfinished card remembers, to finish it with the answer. */
export type Draft = { card: CardPayload; recordIndex: number };

/** The card, or the question about what it still lacks. */
export function cardOrQuestion(card: CardPayload): Reply {
  const lacking = card.records.find(
    ({ recordType, startsAt, recurrence, reminderOffsetsMin }) =>
      // A task can wait without a day, unless there is something to remind of.
      (!startsAt && (recordType === 'EVENT' || reminderOffsetsMin?.length)) ||
      (recordType === 'EVENT' && recurrence && !recurrence.endsOn),
  );
  if (!lacking)
    return { delivery: { type: 'card', payload: card }, status: 'AWAITING_CONFIRMATION' };

  const field: ClarificationField = lacking.startsAt ? 'seriesUntil' : 'startsAt';
  const { recordIndex, recordType } = lacking;
  return {
    delivery: {
      type: 'clarification',
      payload: {
        messageId: card.messageId,
        field,
        recordType,
        hasDate: lacking.startsAt !== null,
        recordIndex,
        timezone: card.timezone,
      },
    },
    memo: { card, recordIndex } satisfies Draft,
    status: 'AWAITING_CLARIFICATION',
  };
}

/** The answer to a question about the card put into its place; null when it can't be read. */
export function withAnswer({ card, recordIndex }: Draft, answer: Heard): CardPayload | null {
  const when = whenIn(answer.text, answer);
  if (!when) return null;
  const records = card.records.map((record) => {
    if (record.recordIndex !== recordIndex) return record;
    if (record.startsAt && record.recurrence && !record.recurrence.endsOn) {
      const endsOn = when.startsAt.toISOString() as RepeatEnd;
      return { ...record, recurrence: { ...record.recurrence, endsOn } };
    }
    // «в 11» about a record that has its day means that day.
    const day = when.hasDate ? null : record.startsAt;
    const onThatDay = day ? atTimeOf(when.startsAt, day, answer.timeZone) : null;
    const startsAt = onThatDay ?? when.startsAt;
    return { ...record, startsAt: startsAt.toISOString(), hasExplicitTime: when.hasTime };
  });
  return { ...card, records };
}
