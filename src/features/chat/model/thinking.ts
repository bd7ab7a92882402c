import type { ChatEntry, ChatUserEntry } from '@/contracts/chat/entries';
import { answeredMessageId } from '@/contracts/rules/answeredMessageId';

export type ThinkingStep = { label: string; state: 'todo' | 'active' | 'done' };
export type ThinkingState = { label: string; steps: readonly ThinkingStep[] };

const WORKING = 'Разбираю';
const FIRST_STEP = { text: null, voice: 'Слушаю', photo: 'Смотрю фото' };

/** What Тамиро is doing with the newest message that he hasn't answered yet. */
export function thinkingState(entries: readonly ChatEntry[]): ThinkingState | null {
  const last = entries.at(-1);
  // After an answer to Тамиро's question, he works on the earlier message that it was about.
  if (last?.kind === 'user' && last.status === 'ANSWERED' && entries.some(isInFlight)) {
    return stepsAt(WORKING, null);
  }

  const message = entries.findLast(
    (entry, index): entry is ChatUserEntry =>
      isInFlight(entry) && !isAnswered(entry, entries.slice(index + 1)),
  );
  if (!message) return null;
  const first = FIRST_STEP[message.inputType] ?? null;
  return stepsAt(first && message.status !== 'PROCESSING' ? first : WORKING, first);
}

/** Whether Тамиро is still listening to a recording or looking at a photo. */
export const isTakingIn = ({ steps }: ThinkingState) =>
  steps.length > 2 && steps[0]?.state === 'active';

const isInFlight = ({ kind, status }: ChatEntry) =>
  kind === 'user' &&
  (status === 'PENDING' || status === 'PROCESSING' || status === 'AWAITING_CONTENT');

/** A message's status may lag behind its answer, which may follow that of another message. */
function isAnswered({ id }: ChatEntry, [next, ...later]: readonly ChatEntry[]) {
  if (next?.kind === 'assistant' && !answeredMessageId(next)) return true;
  return [next, ...later].some((entry) => entry && answeredMessageId(entry) === id);
}

function stepsAt(active: string, first: string | null): ThinkingState {
  const labels = [...(first ? [first] : []), WORKING, 'Готово'];
  const at = labels.indexOf(active);
  const stateOf = (index: number) => {
    if (index === at) return 'active';
    return index < at ? 'done' : 'todo';
  };
  return { label: active, steps: labels.map((label, index) => ({ label, state: stateOf(index) })) };
}
