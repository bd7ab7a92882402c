import { BULK_EDIT_LIMIT } from '@/contracts/chat/constants';
import type { EditOfferCandidate, EditOfferPayload } from '@/contracts/chat/editOffers';
import { normalizePhrase } from '@/contracts/rules/phrase/words';
import { parseReminderOffsetsMin } from '@/contracts/rules/reminderPhrase';
import type { Service } from '../../service';
import { asTitle, type Heard } from '../heard';
import { subjectOf } from '../questions';
import { notice, type Reply, sayText } from '../reply';
import { applyOffer } from './applying';
import { oneOfEachSeries, stillOpen } from './candidates';
import { type EditWish, editWishesIn } from './editWish';
import { meantRecords } from './meantRecords';
import { readMove, type Target, withOwnStart } from './moving';

/** «перенеси стоматолога на четверг», «отмени все бассейны», «купила хлеб» */
export function editExisting(service: Service, heard: Heard): Reply | null {
  for (const wish of editWishesIn(heard.text)) {
    const edit = wish.manner === 'guess' ? editIfNamed : editAsTold;
    const reply = edit(service, heard, wish);
    if (reply) return reply;
  }
  return null;
}

function editAsTold(service: Service, heard: Heard, wish: EditWish): Reply {
  const offer = offerFor(service, heard, wish);
  if (!offer) {
    const open = stillOpen(service, heard, wish.among);
    const [meant] =
      wish.operation === 'RESCHEDULE' ? meantRecords(wish.name, open, heard).found : [];
    if (meant) {
      const question = sayText(heard.messageId, `На когда перенести «${meant.title}»?`);
      return { ...question, memo: { toMove: meant.title } };
    }
    const items = [{ id: heard.messageId, title: asTitle(wish.name) || heard.text }];
    return notice(heard, { reason: 'edit_not_found', items });
  }
  const only = onlyOne(offer);
  if (wish.manner === 'settled' && only) return applyAtOnce(service, heard, offer, only);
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
    if (offer?.bulk) return { delivery: { type: 'edit_offer', payload: offer } };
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

/** «Нет, в 10», said to what has been written down already. */
export function moveAtOnce(service: Service, heard: Heard, id: string, to: Target): Reply | null {
  const open = stillOpen(service, heard, ['EVENT', 'TASK']);
  const meant = open.find(({ eventId }) => eventId === id);
  if (!meant) return null;
  const only = withOwnStart(meant, to, heard.timeZone);
  const offer: EditOfferPayload = {
    messageId: heard.messageId,
    operation: 'RESCHEDULE',
    newStartsAt: to.startsAt.toISOString(),
    hasExplicitTime: to.hasTime,
    newOffsetsMin: null,
    candidates: [only],
    timezone: heard.timeZone,
  };
  return applyAtOnce(service, heard, offer, only);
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
