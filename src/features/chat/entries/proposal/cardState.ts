import type {
  DeliveryActionReply,
  DuplicateFound,
  ParticipantsQuestion,
} from '@/contracts/chat/actionReply';
import type { CardPayload } from '@/contracts/chat/cards';
import { undoMomentOf } from '@/contracts/rules/undoWindow';

/** What the replies to a card's actions have changed, compared to the history. */
export type CardState = {
  duplicate: DuplicateFound | null;
  whoQuestion: ParticipantsQuestion | null;
  replacement: CardPayload | null;
};

export const UNTOUCHED: CardState = { duplicate: null, whoQuestion: null, replacement: null };

export function cardStateAfterAction(state: CardState, reply: DeliveryActionReply): CardState {
  const { result, card = null, duplicate, participantsQuestion } = reply;
  if (result === 'duplicate_found' && duplicate) {
    return { duplicate, whoQuestion: null, replacement: card };
  }
  if (result === 'participants_asked' && participantsQuestion) {
    return { duplicate: null, whoQuestion: participantsQuestion, replacement: card };
  }
  return { duplicate: null, whoQuestion: null, replacement: card ?? state.replacement };
}

/** Null once the question's record has left the card: it was answered, here or on another phone. */
export const standing = <Question extends { recordIndex: number }>(
  question: Question | null,
  { records }: CardPayload,
) => (records.some(({ recordIndex }) => recordIndex === question?.recordIndex) ? question : null);

/** A card can be undone while any of its records can. Null if one of them has no time limit. */
export function lastUndoMoment({ records, timezone }: CardPayload): number | null {
  const moments = records.map(
    ({ startsAt, hasExplicitTime }) =>
      undoMomentOf(startsAt, hasExplicitTime, timezone)?.getTime() ?? Infinity,
  );
  const last = Math.max(...moments);
  return last === Infinity ? null : last;
}
