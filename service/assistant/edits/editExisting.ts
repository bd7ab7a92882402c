import { BULK_EDIT_LIMIT } from '@/contracts/chat/constants';
import type { EditOfferCandidate, EditOfferPayload } from '@/contracts/chat/editOffers';
import { normalizePhrase } from '@/contracts/rules/phrase/words';
import { parseReminderOffsetsMin } from '@/contracts/rules/reminderPhrase';
import type { Service } from '../../service';
import { asTitle, type Heard } from '../heard';
import { subjectOf } from '../questions';
import { notice, type Reply } from '../reply';
import { applyOffer } from './applying';
import { oneOfEachSeries, stillOpen } from './candidates';
import { type EditWish, editWishIn } from './editWish';
import { meantRecords } from './meantRecords';
import { readMove } from './moving';

/** «перенеси стоматолога на четверг», «отмени все бассейны», «купила хлеб» */
export function editExisting(service: Service, heard: Heard): Reply | null {
  const wish = editWishIn(heard.text);
  if (!wish) return null;
  if (wish.isGuess) return editIfNamed(service, heard, wish);
  const offer = offerFor(service, heard, wish);
  if (!offer) {
    const items = [{ id: heard.messageId, title: asTitle(wish.name) || heard.text }];
    return notice(heard, { reason: 'edit_not_found', items });
  }
  const only = onlyOne(offer);
  if (wish.isSettled && only) return applyAtOnce(service, heard, offer, only);
  return { delivery: { type: 'edit_offer', payload: offer } };
}

const onlyOne = ({ candidates: [one, another], approximate }: EditOfferPayload) =>
  another || approximate ? null : one;

/** «Футбола не будет», «Лёва сделал уроки»; but nothing is called off by «Лизы не будет». */
function editIfNamed(service: Service, heard: Heard, wish: EditWish): Reply | null {
  const subject = subjectOf({ ...heard, text: wish.name, norm: normalizePhrase(wish.name) });
  if (!subject) return null;
  for (const name of [wish.name, subject]) {
    const offer = offerFor(service, heard, { ...wish, name });
    const only = offer && onlyOne(offer);
    if (only) return applyAtOnce(service, heard, offer, only);
  }
  return null;
}

function offerFor(service: Service, heard: Heard, wish: EditWish): EditOfferPayload | null {
  const { operation, changes } = wish;
  const newOffsetsMin = operation === 'REMINDER' ? parseReminderOffsetsMin(wish.value) : null;
  if (operation === 'REMINDER' && !newOffsetsMin) return null;

  const open = stillOpen(service, heard, wish.among);
  const meant =
    operation === 'RESCHEDULE'
      ? readMove(wish.name, open, heard)
      : { ...meantRecords(wish.name, open, heard), newStartsAt: null, hasExplicitTime: false };
  if (!meant || meant.found.length === 0) return null;

  const { found, isExact, isAll, newStartsAt, hasExplicitTime } = meant;
  const isBulk = isAll && isExact && found.length > 1;
  const items = (isBulk ? found : oneOfEachSeries(found)).slice(0, BULK_EDIT_LIMIT);
  return {
    messageId: heard.messageId,
    operation,
    newStartsAt,
    hasExplicitTime,
    newOffsetsMin,
    changes,
    candidates: items.slice(0, 3),
    timezone: heard.timeZone,
    ...(!isExact && { approximate: true }),
    ...(isBulk && { bulk: { items } }),
  };
}

function applyAtOnce(
  service: Service,
  { me }: Heard,
  offer: EditOfferPayload,
  only: EditOfferCandidate,
): Reply {
  const { steps } = applyOffer(service, me, offer, [only]);
  const resolution = { outcome: 'applied', eventId: only.eventId, auto: true } as const;
  return { delivery: { type: 'edit_offer', payload: { ...offer, resolution } }, memo: { steps } };
}
