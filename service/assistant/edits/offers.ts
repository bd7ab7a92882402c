/*
 * Builds the offer to change the records that were found, and decides whether it is put to the
 * member as a question or applied at once. `offerOf` reduces the records to a few candidates, and
 * `applyAtOnce` takes such an offer and hands it to `applyOffer` only if it passes every check.
 * The steps that were applied go back in the reply's `memo`.
 */
import { BULK_EDIT_LIMIT } from '@/contracts/chat/constants';
import type { EditOfferCandidate, EditOfferPayload } from '@/contracts/chat/editOffers';
import type { ReminderValue } from '@/contracts/reminders';
import { remindersToSend } from '@/time/recordForm/timelyReminders';
import type { MemberRow } from '../../store/rows';
import type { Service } from '../../store/service';
import type { Heard } from '../words/heard';
import { type Reply, sayText } from '../words/reply';
import { applyOffer } from './applying';
import { asCandidate, type OpenRecord, oneOfEachSeries } from './candidates';
import { isChildsWish } from './childsWish';
import { secretWarning } from './secretWarning';

type Meant = { found: OpenRecord[]; isExact: boolean; isAll: boolean };
type Change = Pick<EditOfferPayload, 'operation'> &
  Partial<Pick<EditOfferPayload, 'newStartsAt' | 'hasExplicitTime' | 'newOffsetsMin' | 'changes'>>;

/** The offer to change the records that were found. Null if there are none. */
export function offerOf(heard: Heard, change: Change, meant: Meant): EditOfferPayload | null {
  const { found, isExact, isAll } = meant;
  if (found.length === 0) return null;
  // A doubtful match is never a bulk, even after «всё»: it goes on as single candidates marked
  // `approximate`.
  const isBulk = isAll && isExact && found.length > 1;
  const items = (isBulk ? found : oneOfEachSeries(found, heard, change.operation === 'COMPLETE'))
    .slice(0, BULK_EDIT_LIMIT)
    .map(asCandidate);
  // The order of the spreads matters: `change` overrides the empty defaults, and `comingOf` then
  // overrides the reminders that `change` brought. With five records in a bulk, `candidates` holds
  // the first three and `bulk.items` all five, if the limit allows.
  return {
    messageId: heard.messageId,
    newStartsAt: null,
    hasExplicitTime: false,
    newOffsetsMin: null,
    ...change,
    ...(change.newOffsetsMin && { newOffsetsMin: comingOf(change.newOffsetsMin, items, heard) }),
    candidates: items.slice(0, 3),
    timezone: heard.timeZone,
    ...(!isExact && { approximate: true }),
    ...(isBulk && { bulk: { items } }),
  };
}

export const offerForOne = (heard: Heard, change: Change, one: OpenRecord) =>
  offerOf(heard, change, { found: [one], isExact: true, isAll: false });

/** Other participants for a record. */
export const changeTo = (people: MemberRow[]) => ({
  participantIds: people.map(({ id }) => id),
  participantNames: people.map(({ profile }) => profile.displayName),
});

/** «Накануне в 20:00» may be over: for a single record, only what still comes is offered. */
function comingOf(asked: ReminderValue[], [only, another]: EditOfferCandidate[], heard: Heard) {
  // With several candidates or a series, one start can't decide which reminders are over, so they
  // stay as asked.
  if (!only || another || only.seriesId) return asked;
  const { startsAt, hasExplicitTime } = only;
  const record = { startsAt, allDay: !hasExplicitTime, timezone: heard.timeZone };
  return remindersToSend(asked, record, { now: heard.now, me: heard.me.profile }) ?? asked;
}

export const askAbout = (offer: EditOfferPayload): Reply => ({
  delivery: { type: 'edit_offer', payload: offer },
});

/** Applies the offer without asking, if only one record can be meant, and no secret is lost. */
export function applyAtOnce(service: Service, heard: Heard, offer: EditOfferPayload): Reply {
  const [only, another] = offer.candidates;
  const isClear = only && !another && !offer.approximate;
  // These checks must come before `applyOffer`, which makes the change. An approximate offer is a
  // question even with a single candidate.
  if (!isClear || secretWarning(service, heard, offer)) return askAbout(offer);
  if (isChildsWish(service, heard, offer)) return askAbout(offer);
  const { steps } = applyOffer(service, heard.me, offer, [only]);
  // Read after applying, because `checkRequestedAt` tells whether the task now waits for approval
  // instead of being done.
  const task = service.store.events.get(only.eventId);
  if (offer.operation === 'COMPLETE' && task?.checkRequestedAt) {
    const text = `Отправил на проверку: «${task.title}».`;
    return { ...sayText(heard.messageId, text), memo: { steps } };
  }
  const resolution = { outcome: 'applied', eventId: only.eventId, auto: true } as const;
  return { delivery: { type: 'edit_offer', payload: { ...offer, resolution } }, memo: { steps } };
}
