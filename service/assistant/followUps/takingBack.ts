import type { ChatDeliveryActionRequest } from '@/contracts/chat/deliveryActions';
import type { Service } from '../../store/service';
import { act } from '../buttons/act';
import { type Step, undoSteps } from '../edits/applying';
import type { Heard } from '../words/heard';
import { type Reply, sayText } from '../words/reply';
import { type SaidRow, saidBefore } from '../words/saidBefore';

// «Отмени» and «верни», said after something was done.

/** The assistant's last message. After «верни», the one before what was taken back: people go on. */
export function lastDone(service: Service, heard: Heard): SaidRow | undefined {
  const said = saidBefore(service, heard);
  const undone = said.flatMap(({ id, memo }) => (memo.undone ? [id, memo.undone].flat() : []));
  return said.findLast(({ id }) => !undone.includes(id));
}

/** Whether something was changed, and not only added. */
export function isChange({ entry, memo }: SaidRow): boolean {
  if (entry.type === 'card') return false;
  const { amended = [], memory = [] } = memo as { amended?: object[]; memory?: object[] };
  const isAmended = amended.length > 0 || memory.some((one) => 'before' in one);
  return entry.type !== 'notice' || entry.payload.settings !== undefined || isAmended;
}

/** Undoes what was done, and says so. Null if the message tells of nothing that can be undone. */
export function takeBack(
  service: Service,
  heard: Heard,
  last: SaidRow,
  done: string,
): Reply | null {
  const { steps, edited } = last.memo as { steps?: Step[]; edited?: string };
  // If the last reply was «Готово» after a «да», the confirmed edit is what is undone.
  const row = (edited && (service.store.chat.get(edited) as SaidRow | undefined)) || last;
  const undo = undoOf(row);
  const isReply = last.entry.type === 'chat_reply' && steps !== undefined;
  if (!isReply && !undo) return null;
  const isUndone = undo
    ? ['undone', 'rejected'].includes(act(service, heard.me, row, undo).result)
    : undoSteps(service, heard.me, steps ?? []);
  if (!isUndone) return sayText(heard.messageId, 'Это уже не отменить.');
  // Said again, it is about something earlier, so that is named.
  const title = saidBefore(service, heard).at(-1)?.memo.undone && titleOf(row);
  const text = title ? `${done}: «${title}».` : `${done}.`;
  return { ...sayText(heard.messageId, text), memo: { undone: [last.id, row.id] } };
}

/** The action that undoes what was done without asking. */
function undoOf({ entry, memo }: SaidRow): ChatDeliveryActionRequest | null {
  if (entry.type === 'card' && memo.saved) return { action: 'reject' };
  if (entry.type === 'edit_offer' && entry.payload.resolution) return { action: 'edit_undo' };
  const isWritten =
    entry.type === 'notice' && (memo.purchases || memo.memory || entry.payload.settings);
  return isWritten ? { action: 'undo' } : null;
}

function titleOf({ entry }: SaidRow): string | undefined {
  const named =
    (entry.type === 'card' && entry.payload.records) ||
    (entry.type === 'edit_offer' && entry.payload.candidates) ||
    (entry.type === 'notice' && entry.payload.items) ||
    [];
  return named[0]?.title;
}
