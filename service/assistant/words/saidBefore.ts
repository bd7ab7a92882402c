import type { ChatAssistantEntry } from '@/contracts/chat/entries';
import type { ChatRow } from '../../store/rows';
import type { Service } from '../../store/service';
import type { Heard } from './heard';

export type SaidRow = ChatRow & { entry: ChatAssistantEntry };

/**
 * The assistant's messages from before this one was sent: more may have followed since. Leaves out
 * «Не понял», which doesn't change the subject.
 */
export function saidBefore({ store }: Service, { me, messageId }: Heard): SaidRow[] {
  const rows = store.chat.where('memberId', me.id);
  const sentAt = rows.findIndex(({ id }) => id === messageId);
  return rows.slice(0, sentAt).filter(isSubject);
}

const isSubject = (row: ChatRow): row is SaidRow =>
  row.entry.kind === 'assistant' && !row.memo.isLost;
