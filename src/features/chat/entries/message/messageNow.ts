import type { CalendarEntry } from '@/contracts/calendar';
import type {
  AssistantButton,
  AssistantLine,
  AssistantMessagePayload,
} from '@/contracts/chat/messages';
import { awaitsCheck } from '@/contracts/rules/awaitsCheck';
import { AWAITS_CHECK } from '@/contracts/starWording';
import type { MemberRole } from '@/contracts/values';
import { hasCounted } from '@/data/records/taskRules';
import { hasBox } from './messageParts';

/** Deleted, hidden by its author, or moved to the purchases. */
export const NOT_LISTED = 'уже нет в списке';

export type ListedTasks = {
  tasks: readonly CalendarEntry[];
  /** Whether the list was fetched after the message was written, so that it has all its tasks. */
  isNewer: boolean;
};

/**
 * The message with its tasks as the family's list has them. The service updates a message only when
 * somebody ticks in it, but tasks are also ticked, reopened and deleted elsewhere.
 */
export function messageNow(
  payload: AssistantMessagePayload,
  { tasks, isNewer }: ListedTasks,
  role: MemberRole,
): AssistantMessagePayload {
  const listed = new Map(tasks.map((task) => [task.id, task]));

  const lineNow = (line: AssistantLine): AssistantLine => {
    if (!hasBox(line)) return line;
    const task = listed.get(line.eventId);
    if (task) {
      const note = line.meta === AWAITS_CHECK ? task.location : line.meta;
      const meta = awaitsCheck(task) ? AWAITS_CHECK : note;
      return { ...line, done: hasCounted(task, true, role), meta };
    }
    // Of the finished tasks, the list has only the latest.
    if (!isNewer || line.done) return line;
    return { ...line, checkable: false, meta: NOT_LISTED };
  };

  const buttonNow = (button: AssistantButton): AssistantButton => {
    if (button.action.type !== 'record_done') return button;
    const task = listed.get(button.action.eventId);
    const isSettled = task ? hasCounted(task, true, role) : isNewer;
    return isSettled ? { ...button, used: true } : button;
  };

  return {
    ...payload,
    blocks: payload.blocks.map((block) =>
      block.type === 'section' ? { ...block, lines: block.lines.map(lineNow) } : block,
    ),
    buttons: payload.buttons.map(buttonNow),
  };
}
