import type { ChatAssistantEntry } from '@/contracts/chat/entries';
import type { ChatRow } from '../../store/rows';
import type { Service } from '../../store/service';
import type { Heard } from './heard';

export type SaidRow = ChatRow & { entry: ChatAssistantEntry };

function rowsBefore({ store }: Service, { me, messageId }: Heard): ChatRow[] {
  const rows = store.chat.where('memberId', me.id);
  const sentAt = rows.findIndex(({ id }) => id === messageId);
  return rows.slice(0, sentAt);
}

/** The assistant's messages from before this one was sent. «Да» can only be about one of them. */
export const seenBefore = (service: Service, heard: Heard): SaidRow[] =>
  rowsBefore(service, heard).filter(isSubject);

/**
 * The same, and the later answers to earlier messages: «концерт отменили» and «ой, верни» are sent
 * at once when the network is back.
 */
export function saidBefore(service: Service, heard: Heard): SaidRow[] {
  const earlier = new Set(rowsBefore(service, heard).map(({ id }) => id));
  const isAnswer = ({ entry: { payload } }: SaidRow) =>
    'messageId' in payload && earlier.has(payload.messageId);
  const rows = service.store.chat.where('memberId', heard.me.id).filter(isSubject);
  return rows.filter((row) => earlier.has(row.id) || isAnswer(row));
}

/** «Не понял» doesn't change the subject. */
const isSubject = (row: ChatRow): row is SaidRow =>
  row.entry.kind === 'assistant' && !row.memo.isLost;
