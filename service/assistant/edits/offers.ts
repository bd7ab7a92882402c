import { BULK_EDIT_LIMIT } from '@/contracts/chat/constants';
import type { EditOfferPayload } from '@/contracts/chat/editOffers';
import type { Service } from '../../store/service';
import type { Heard } from '../words/heard';
import { type Reply, sayText } from '../words/reply';
import { applyOffer } from './applying';
import { asCandidate, type OpenRecord, oneOfEachSeries } from './candidates';
import { keepSecret } from './keepSecret';

type Meant = { found: OpenRecord[]; isExact: boolean; isAll: boolean };
type Change = Pick<EditOfferPayload, 'operation'> &
  Partial<Pick<EditOfferPayload, 'newStartsAt' | 'hasExplicitTime' | 'newOffsetsMin' | 'changes'>>;

/** The offer to change the records that were found. Null if there are none. */
export function offerOf(heard: Heard, change: Change, meant: Meant): EditOfferPayload | null {
  const { found, isExact, isAll } = meant;
  if (found.length === 0) return null;
  const isBulk = isAll && isExact && found.length > 1;
  const items = (isBulk ? found : oneOfEachSeries(found, heard))
    .slice(0, BULK_EDIT_LIMIT)
    .map(asCandidate);
  return {
    messageId: heard.messageId,
    newStartsAt: null,
    hasExplicitTime: false,
    newOffsetsMin: null,
    ...change,
    candidates: items.slice(0, 3),
    timezone: heard.timeZone,
    ...(!isExact && { approximate: true }),
    ...(isBulk && { bulk: { items } }),
  };
}

export const askAbout = (offer: EditOfferPayload): Reply => ({
  delivery: { type: 'edit_offer', payload: offer },
});

/** Applies the offer without asking, if only one record can be meant. */
export function applyAtOnce(service: Service, heard: Heard, offer: EditOfferPayload): Reply {
  const [only, another] = offer.candidates;
  if (!only || another || offer.approximate) return askAbout(offer);
  const refusal = keepSecret(service, heard, offer);
  if (refusal) return refusal;
  const { steps } = applyOffer(service, heard.me, offer, [only]);
  const task = service.store.events.get(only.eventId);
  if (offer.operation === 'COMPLETE' && task?.checkRequestedAt) {
    const text = `Отправил на проверку: «${task.title}».`;
    return { ...sayText(heard.messageId, text), memo: { steps } };
  }
  const resolution = { outcome: 'applied', eventId: only.eventId, auto: true } as const;
  return { delivery: { type: 'edit_offer', payload: { ...offer, resolution } }, memo: { steps } };
}
