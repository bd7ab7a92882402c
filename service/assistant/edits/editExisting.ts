import { BULK_EDIT_LIMIT } from '@/contracts/chat/constants';
import type { EditOfferCandidate, EditOfferPayload } from '@/contracts/chat/editOffers';
import type { ParsedWhen } from '@/contracts/rules/phrase/parseWhenText';
import { parseReminderOffsetsMin } from '@/contracts/rules/reminderPhrase';
import { dayKeyOfInstant } from '@/time/wallDate';
import { atTimeOf } from '../../movedRecord';
import { Refusal } from '../../refusal';
import type { Service } from '../../service';
import { asTitle, type Heard, leaveOut, whenIn } from '../heard';
import { mostLike } from '../likeness';
import { notice, type Reply, sayText } from '../reply';
import { applyOffer } from './applying';
import { oneOfEachSeries, stillOpen } from './candidates';
import { type EditWish, editWishIn } from './editWish';

const ALL = /^вс[её](?:\s+(?:дела|записи))?(?:\s+на)?(?:\s+|$)/i;

/** «перенеси стоматолога на четверг», «отмени все бассейны», «купила хлеб» */
export function editExisting(service: Service, heard: Heard): Reply | null {
  const wish = editWishIn(heard.text);
  if (!wish) return null;
  const offer = offerFor(service, heard, wish);
  if (!offer) {
    const items = [{ id: heard.messageId, title: asTitle(wish.name) || heard.text }];
    return notice(heard, { reason: 'edit_not_found', items });
  }
  const [only, another] = offer.candidates;
  if (wish.isSettled && only && !another && !offer.approximate) {
    return applyAtOnce(service, heard, offer, only);
  }
  return { delivery: { type: 'edit_offer', payload: offer } };
}

function offerFor(service: Service, heard: Heard, wish: EditWish): EditOfferPayload | null {
  const { operation, changes } = wish;
  const isMove = operation === 'RESCHEDULE';
  const isAll = ALL.test(wish.name);
  const when = whenIn(wish.name, heard);
  const newOffsetsMin = operation === 'REMINDER' ? parseReminderOffsetsMin(wish.value) : null;
  if ((isMove && !when) || (operation === 'REMINDER' && !newOffsetsMin)) return null;

  const name = leaveOut(wish.name, when?.fragments ?? []).replace(ALL, '');
  // «Отмени всё завтра» speaks of tomorrow, «перенеси всё на завтра» of today.
  const day = when?.hasDate && !isMove ? when.startsAt : null;
  const open = stillOpen(service, heard, wish.among);
  const among = open.filter((one) => !day || !one.startsAt || isOn(one, day, heard));
  const { found, isExact } =
    isAll && !name
      ? { found: open.filter((one) => isOn(one, day ?? heard.now, heard)), isExact: true }
      : mostLike(name, among, ({ title }) => title);

  const move = isMove ? when : null;
  const isBulk = isAll && isExact && found.length > 1;
  const meant = (isBulk ? found : oneOfEachSeries(found))
    .slice(0, BULK_EDIT_LIMIT)
    .map((one) => (move ? withOwnStart(one, move, heard.timeZone) : one));
  if (meant.length === 0) return null;
  return {
    messageId: heard.messageId,
    operation,
    newStartsAt: move?.startsAt.toISOString() ?? null,
    hasExplicitTime: move?.hasTime ?? false,
    newOffsetsMin,
    changes,
    candidates: meant.slice(0, 3),
    timezone: heard.timeZone,
    ...(!isExact && { approximate: true }),
    ...(isBulk && { bulk: { items: meant } }),
  };
}

const isOn = ({ startsAt }: EditOfferCandidate, day: Date, { timeZone }: Heard) =>
  startsAt && dayKeyOfInstant(startsAt, { timeZone }) === dayKeyOfInstant(day, { timeZone });

/** Told only a day, a record keeps its time; told only a time, its day. */
function withOwnStart(candidate: EditOfferCandidate, when: ParsedWhen, zone: string) {
  const { startsAt, hasExplicitTime } = candidate;
  if (!startsAt || (when.hasTime ? when.hasDate : !hasExplicitTime)) return candidate;
  const start = when.hasTime
    ? atTimeOf(when.startsAt, startsAt, zone)
    : atTimeOf(startsAt, when.startsAt, zone);
  return start ? { ...candidate, newStartsAt: start.toISOString() } : candidate;
}

function applyAtOnce(
  service: Service,
  { me, messageId }: Heard,
  offer: EditOfferPayload,
  only: EditOfferCandidate,
): Reply {
  try {
    const { steps } = applyOffer(service, me, offer, [only]);
    const resolution = { outcome: 'applied', eventId: only.eventId, auto: true } as const;
    return { delivery: { type: 'edit_offer', payload: { ...offer, resolution } }, memo: { steps } };
  } catch (error) {
    // A child may not change what an adult has set: that is an answer, not a breakdown.
    if (error instanceof Refusal) return sayText(messageId, error.message);
    throw error;
  }
}
