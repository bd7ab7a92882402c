import type { ChatAssistantEntry } from '@/contracts/chat/entries';
import { isOpen } from '@/contracts/rules/isOpen';
import type { ChatRow } from '../../store/rows';
import type { Service } from '../../store/service';
import type { Heard } from '../words/heard';
import { type SaidRow, saidBefore } from '../words/saidBefore';

export type Offer = Extract<ChatAssistantEntry, { type: 'card' | 'edit_offer' }>;
export type OfferRow = ChatRow & { entry: Offer };

/** Whether the member still has to decide about it. */
export function isOffer(row: ChatRow): row is OfferRow {
  const { entry, memo } = row;
  if (entry.kind !== 'assistant' || !isOpen(entry) || memo.saved) return false;
  return entry.type === 'card' || (entry.type === 'edit_offer' && !entry.payload.resolution);
}

/** «Костя: запись перенесена» asks nothing, so a «да» isn't about it. «Ок» may be. */
const isNews = ({ entry }: SaidRow): boolean =>
  entry.type === 'assistant_message' && entry.payload.buttons.length === 0;
const TAKES_NOTE = /^(?:ок(?:ей)?|хорошо|ладно|ага|угу|отлично|\+|👍)(?![а-я])/;

/** The assistant's messages, without the news that has come since his last offer. */
export function saidUntilOffer(service: Service, heard: Heard): SaidRow[] {
  const said = saidBefore(service, heard);
  const last = said.findLastIndex((row) => !isNews(row));
  const row = said[last];
  return row && isOffer(row) && !TAKES_NOTE.test(heard.norm) ? said.slice(0, last + 1) : said;
}

/** The assistant's last message, if it is an offer. */
export function lastOffer(service: Service, heard: Heard): OfferRow | null {
  const row = saidUntilOffer(service, heard).at(-1);
  return row && isOffer(row) ? row : null;
}

/** «Отмени маникюр, а собрание перенеси на четверг» brings two offers, and «да» is about both. */
export function lastOffers(service: Service, heard: Heard): OfferRow[] {
  const last = lastOffer(service, heard);
  return saidBefore(service, heard)
    .filter(isOffer)
    .filter(({ entry }) => entry.payload.messageId === last?.entry.payload.messageId);
}
