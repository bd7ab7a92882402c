import { isShoppingList } from '@/contracts/rules/phrase/shopping/purchaseItems';
import type { Service } from '../../store/service';
import { buy, purchaseWish } from '../answers/buying';
import { act } from '../buttons/act';
import { stillOpen } from '../edits/candidates';
import { meantRecords } from '../edits/meantRecords';
import { applyAtOnce, askAbout, offerOf } from '../edits/offers';
import { type Heard, saying, withoutWhen } from '../words/heard';
import type { Reply } from '../words/reply';
import { saidBefore } from '../words/saidBefore';
import { explained } from './correctedMove';
import { confirmedBy } from './takingBack';

/** The words before the thing that was meant: «нет, », «ой, не стоматолога, а », «не его, а » */
const INSTEAD =
  /^(?:(?:(?:ой|нет|не то|ошибл(?:ся|ась)|перепутал[аи]?)[\s,.!—-]+)+(?:не [а-я]+[\s,]+(?:а )?)?|не [а-я]+[\s,]+а )(?=[а-я])/;

/** «И хлеб», «утренник тоже» */
const AS_WELL = /^(?:и (.+?)(?: тоже)?|(.+) тоже)[.!]*$/;

/**
 * «Купи сметану» → «нет, масло»; «стоматолога отменили» → «ой, не его, а собрание»; «купила молоко» →
 * «и хлеб»
 */
export function otherThing(service: Service, heard: Heard): Reply | null {
  const asWell = AS_WELL.exec(heard.norm)?.slice(1).find(Boolean);
  const name = asWell ?? heard.norm.replace(INSTEAD, '');
  const last = saidBefore(service, heard).at(-1);
  const row = last && (confirmedBy(service, last) ?? last);
  if (name === heard.norm || !row || (asWell && purchaseWish(heard))) return null;
  const { type, payload } = row.entry;
  const isBuying = type === 'notice' && payload.reason === 'purchase_stored' && !asWell;
  if (isBuying && isShoppingList(name)) {
    act(service, heard.me, row, { action: 'undo' });
    return buy(service, saying(name, heard));
  }
  if (type !== 'edit_offer' || payload.bulk) return null;
  const { operation, resolution, candidates } = payload;
  const isPurchase = candidates[0]?.kind === 'PURCHASE';
  // «Кружок оплатила» → «нет, это за сад» doesn't mean that Лиза was fetched from there.
  if (operation !== 'CANCEL' && !(operation === 'COMPLETE' && isPurchase)) return null;
  const open = stillOpen(service, heard, isPurchase ? ['PURCHASE'] : ['EVENT', 'TASK']);
  // «Бассейн завтра отменили» → «и в четверг»
  const isDay = asWell && !withoutWhen(name, heard);
  const meant = meantRecords(isDay ? `${candidates[0]?.title} ${name}` : name, open, heard);
  const offer = meant.isExact && meant.isNamed && offerOf(heard, { operation }, meant);
  if (!offer || (asWell && !resolution)) return null;
  const action = resolution ? 'edit_undo' : 'edit_dismiss';
  if (!asWell) act(service, heard.me, explained(row), { action });
  // «И кружок» hardly means the task «Оплатить кружок».
  const isSure = resolution && offer.candidates[0]?.kind !== 'TASK';
  return isSure ? applyAtOnce(service, heard, offer) : askAbout(offer);
}
