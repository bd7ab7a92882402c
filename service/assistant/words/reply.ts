import { CHAT_REPLY_TEXT_LIMIT } from '@/contracts/chat/constants';
import type { ChatMessageStatus } from '@/contracts/chat/entries';
import type { NoticePayload } from '@/contracts/chat/notices';
import { truncateUnits } from '@/contracts/chat/truncate';
import { addDelivery, type Delivery, setMessageStatus } from '../../messages/chatBook';
import type { Memo } from '../../store/rows';
import type { Service } from '../../store/service';
import type { Heard } from './heard';

/** The assistant's answer, and the new status of the member's message. */
export type Reply = {
  /** Said before it, in a message of its own. */
  first?: string;
  delivery: Delivery;
  memo?: Memo;
  status?: ChatMessageStatus;
};

export function send(service: Service, { me, messageId }: Heard, reply: Reply) {
  const { first, delivery, memo, status = 'PROCESSED' } = reply;
  setMessageStatus(service, messageId, status);
  if (first) addDelivery(service, me, sayText(messageId, first).delivery);
  return addDelivery(service, me, delivery, memo);
}

export const sayText = (messageId: string, text: string): Reply => ({
  delivery: {
    type: 'chat_reply',
    payload: { messageId, text: truncateUnits(text, CHAT_REPLY_TEXT_LIMIT) },
  },
});

export const askWhich = ({ messageId }: Heard): Reply =>
  sayText(messageId, 'Что именно? Назови запись, и я её найду.');

const inLines = (list: string[]) => list.join('\n');

/** A list as text. If it is too long for a reply, its end is only counted: «Молоко и ещё 12». */
export function sayList(messageId: string, list: string[], inWords = inLines) {
  const texts = list.map((_, left) =>
    inWords(left > 0 ? [...list.slice(0, -left), `ещё ${left}`] : list),
  );
  const fitting = texts.find((text) => text.length <= CHAT_REPLY_TEXT_LIMIT);
  return sayText(messageId, fitting ?? texts.at(-1) ?? '');
}

export const notice = (
  { messageId }: Heard,
  payload: Omit<NoticePayload, 'messageId'>,
  memo?: Memo,
): Reply => ({ delivery: { type: 'notice', payload: { messageId, ...payload } }, memo });
