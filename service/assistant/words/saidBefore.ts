import type { ChatAssistantEntry } from '@/contracts/chat/entries';
import type { ChatRow } from '../../store/rows';
import type { Service } from '../../store/service';
import type { Heard } from './heard';

export type SaidRow = ChatRow & { entry: ChatAssistantEntry };

/**
 * The assistant's messages from before this one was sent: more may have followed since. Leaves out
 * «Не понял», which doesn't change the subject. In «Концерт отменили», «верни», sent at once, the
 * second is about the first, even if its answer came later.
 */
export function saidBefore({ store }: Service, { me, messageId }: Heard): SaidRow[] {
  const rows = store.chat.where('memberId', me.id);
  const sentAt = rows.findIndex(({ id }) => id === messageId);
  const earlier = new Set(rows.slice(0, sentAt).map(({ id }) => id));
  return rows
    .filter(isSubject)
    .filter(({ id, entry }) => earlier.has(id) || earlier.has(messageOf(entry) ?? ''));
}

/** The member's message that the assistant answers. */
const messageOf = ({ payload }: ChatAssistantEntry): string | undefined =>
  'messageId' in payload ? payload.messageId : undefined;

/** «Маникюр отменили, собрание перенесли на четверг» is answered twice. */
export const isSameAnswer = (one: SaidRow | undefined, { id, entry }: SaidRow): boolean =>
  one !== undefined && one.id !== id && messageOf(one.entry) === messageOf(entry);

const isSubject = (row: ChatRow): row is SaidRow =>
  row.entry.kind === 'assistant' && !row.memo.isLost;

/** Whether the member had sent their message before the assistant's came. */
export const cameAfter = ({ store }: Service, { messageId }: Heard, { entry }: ChatRow): boolean =>
  entry.createdAt > (store.chat.get(messageId)?.entry.createdAt ?? '');
