import type { CreateEventRequest } from '@/contracts/calendar';
import { isSameName } from '@/contracts/rules/nameKey';
import { MS_PER_DAY, toMs } from '@/contracts/rules/zonedTime';
import type { SentRecord } from '@/data/records/calendar';
import { draftAt } from '@/data/stores/drafts';
import { dayKeyOfInstant, type InZone } from '@/time/wallDate';

export type Attempt = {
  /** When the member began to write the text that is in the composer. */
  since: number;
  /** The record that was last sent with this text. */
  record: SentRecord | null;
};

export const firstAttempt = (): Attempt => ({ since: Date.now(), record: null });

type Sent = {
  record: SentRecord;
  /** Infinity: not yet. */
  confirmedAt: number;
  hasFailed: boolean;
};

/** Every record that was sent from a composer. Not rendered, so it may change. */
export const sentRecords = () => draftAt<Sent[]>('sent records', []).get();

/** Remembers what becomes of a record that is being sent. A success confirms earlier tries, too. */
export async function remember<Answer>(
  sent: Sent[],
  record: SentRecord,
  answer: Promise<Answer>,
): Promise<Answer> {
  const own = { record, confirmedAt: Number.POSITIVE_INFINITY, hasFailed: false };
  const tries = sent.filter((one) => firstKeyOf(one.record) === firstKeyOf(record));
  sent.push(own);
  try {
    const created = await answer;
    for (const one of [...tries, own]) one.confirmedAt = Date.now();
    return created;
  } catch (error) {
    own.hasFailed = true;
    throw error;
  }
}

/** Until a record has begun, the same words still mean it, and not the next one. */
export const isAhead = ({ startsAt, allDay }: CreateEventRequest, now = new Date()) =>
  !startsAt || toMs(startsAt) + (allDay ? MS_PER_DAY : 0) > now.getTime();

const firstKeyOf = ({ firstKey, requestKey }: SentRecord) => firstKey ?? requestKey;

/** A secret is only its author's, whether that was said or chosen. */
const peopleOf = ({ participantIds = [], visibility }: CreateEventRequest) =>
  visibility === 'PRIVATE' ? '' : [...participantIds].sort().join();

/** Without what differs at each attempt. */
function contentOf(record: SentRecord) {
  const { requestKey, firstKey, isCorrected, isExposed, participantIds, ...content } = record;
  return JSON.stringify([content, peopleOf(record)]);
}

const isSecretNow = (sent: SentRecord, { visibility }: CreateEventRequest) =>
  visibility === 'PRIVATE' && (sent.visibility !== 'PRIVATE' || sent.isExposed === true);

/** «Гитара в 17», and then «гитара в 18» for the same people. A series can't be moved in one go. */
const isMoved = (sent: SentRecord, body: CreateEventRequest) =>
  !body.repeat && isSameName(sent.title, body.title) && peopleOf(sent) === peopleOf(body);

/**
 * What was confirmed before she began to write is never touched. Of the others, the very same record
 * is sent again under the same key, so that it can't be saved twice. So is one that is a secret now,
 * or that got another hour after an error. Any other is new: two records are better than one lost.
 */
export function nextAttempt(
  body: CreateEventRequest,
  { since, record: last }: Attempt,
  sent: readonly Sent[],
  { timeZone, now }: InZone & { now?: Date },
): SentRecord {
  const placeOf = ({ startsAt, repeat }: CreateEventRequest) =>
    JSON.stringify([startsAt && dayKeyOfInstant(startsAt, { timeZone }), repeat]);

  for (const { record: one, confirmedAt, hasFailed } of [...sent].reverse()) {
    if (confirmedAt <= since) continue;
    const firstKey = firstKeyOf(one);
    if (contentOf(one) === contentOf(body)) return one.firstKey ? one : { ...body, firstKey };
    if (placeOf(one) !== placeOf(body)) continue;
    const isNextToError = hasFailed && one === last;
    const isCorrected = isNextToError && isAhead(one, now) && isMoved(one, body);
    const isExposed =
      isSecretNow(one, body) && (isSameName(one.title, body.title) || isNextToError);
    if (isCorrected || isExposed) return { ...body, firstKey, isCorrected, isExposed };
  }
  return body;
}
