/*
 * Turns a phrase such as «купить хлеб» into stored purchases. `buy` strips the command, the number
 * of people and the record that the shopping is for, splits the rest into items, stores them and
 * answers with a notice. It returns null before storing anything if the phrase is no purchase or
 * no item is left.
 */
import { MAX_MESSAGE_RECORDS } from '@/contracts/chat/constants';
import type { NoticeItem } from '@/contracts/chat/notices';
import { purchaseItems } from '@/contracts/rules/phrase/purchaseItems';
import { normalizePhrase } from '@/contracts/rules/phrase/words';
import { splitPurchaseQuantity } from '@/contracts/rules/purchaseWording';
import { addPurchase } from '../purchases';
import type { Service } from '../service';
import { asTitle, type Heard } from './heard';
import { kitOf } from './kits';
import { plansOf } from './plans';
import { notice, type Reply } from './reply';

/**
 * A space or colon must follow the command, so «купил хлеб» doesn't match. The list may run over
 * several lines.
 */
const WISH = /^(?:(?:надо |нужно )?купи(?:ть)?|добавь в покупки|в покупки)[\s:]+(.+)$/is;
export const isPurchase = (text: string) => WISH.test(text);

/**
 * Takes 1 to 99. The lookahead stands in for `\b`, which doesn't know Cyrillic letters.
 */
const FOR_PEOPLE = /\s+на ([1-9]\d?) человека?(?![а-яё])/i;
/**
 * Needs four letters at the very end, so «печенье к чаю» stays whole.
 */
const FOR_RECORD = /\s+ко?\s+([а-яё]{4,})[.!]?$/i;

/** «…к утреннику»: the next record of that name. */
function recordNamed(service: Service, { me, now }: Heard, list: string) {
  const [, word] = FOR_RECORD.exec(list) ?? [];
  if (!word) return undefined;
  // Dropping the last letter evens out the case ending: «утреннику» becomes «утренник», which a
  // title can start with.
  const stem = normalizePhrase(word).slice(0, -1);
  return plansOf(service, me).find(
    ({ title, startsAt }) => new Date(startsAt) >= now && normalizePhrase(title).startsWith(stem),
  );
}

/** «купить молоко 2 л, хлеб и яблоки», «купить всё для борща на 4 человека» */
export function buy(service: Service, heard: Heard): Reply | null {
  const [, said] = WISH.exec(heard.text) ?? [];
  if (!said) return null;
  const [, people] = FOR_PEOPLE.exec(said) ?? [];
  // Goes first, because `FOR_RECORD` looks only at the end: in «к утреннику на 20 человек» the
  // people stand in its way.
  const list = said.replace(FOR_PEOPLE, '');
  const record = recordNamed(service, heard, list);
  // Without a matching record the «к …» stays in the item's wording.
  const wanted = (record ? list.replace(FOR_RECORD, '') : list)
    .split('\n')
    .flatMap(purchaseItems)
    .map(asTitle)
    .filter(Boolean)
    .slice(0, MAX_MESSAGE_RECORDS);
  if (wanted.length === 0) return null;

  // The list must not give away what a private record is about.
  const visibility = record?.visibility === 'PRIVATE' ? record.visibility : undefined;
  const stored = wanted
    .map(splitPurchaseQuantity)
    .map(({ title, quantity }) =>
      addPurchase(service, heard.me, { title, details: quantity, visibility }, record?.id),
    );
  // A purchase that was already listed may belong to another record, hence the check of `eventId`.
  const items = stored.map(
    ({ purchase: { id, title, details, eventId } }): NoticeItem => ({
      id,
      title,
      ...(details && { details }),
      ...(record && eventId === record.id && { forRecord: record.title }),
      ...(kitOf(title) && { kit: true }),
    }),
  );
  // Leaves out what was on the list before this phrase.
  const added = stored.filter((one) => !one.alreadyListed).map(({ purchase }) => purchase.id);
  return notice(
    heard,
    { reason: 'purchase_stored', items, ...(people && { people: Number(people) }) },
    { purchases: added },
  );
}
