import type { CreateEventRequest } from '@/contracts/calendar';
import type { CreatePurchaseRequest } from '@/contracts/lists';
import { nameKey } from '@/contracts/rules/nameKey';
import { MS_PER_DAY, toMs } from '@/contracts/rules/zonedTime';
import type { SentRecord } from '@/data/records/calendar';
import { draftAt } from '@/data/stores/drafts';

/** What was last sent with the text that is still in the composer. */
export type Attempt = {
  record: SentRecord | null;
  /** The purchases that weren't on the list before. */
  purchases: readonly CreatePurchaseRequest[];
  /** Whether it ended in an error. Only then do the next words correct it. */
  hasFailed: boolean;
};

export const NOTHING_SENT: Attempt = { record: null, purchases: [], hasFailed: false };

/** Null: the record was taken back, so the same words are another one. */
type SentRecords = ReadonlyMap<string, SentRecord | null>;

/** All records that were sent without success so far, by their request keys. */
export const unconfirmedRecords = () => draftAt<SentRecords>('unconfirmed records', new Map());

/** Until a record has begun, the same words still mean it, and not the next one. */
export const isAhead = ({ startsAt, allDay }: CreateEventRequest, now = new Date()) =>
  !startsAt || toMs(startsAt) + (allDay ? MS_PER_DAY : 0) > now.getTime();

/** «Батарейки АА» begins with «батарейки», but «Рисовая мука» doesn't begin with «рис». */
function beginsWithWords(text: string, words: string): boolean {
  const [whole, start] = [nameKey(text), nameKey(words)];
  return whole.startsWith(start) && !/^[а-яa-z\d]/.test(whole.slice(start.length));
}

const contentOf = ({ requestKey: _, isCorrected: __, ...content }: SentRecord) =>
  JSON.stringify(content);

/**
 * The very same record is sent again under the same key, so that it can't be saved twice. So is one
 * that was corrected after an error. Any other gets its own key: it must not replace the first one.
 */
export function nextAttempt(
  body: CreateEventRequest,
  { record: last, hasFailed }: Attempt,
  sent: SentRecords,
  now = new Date(),
): SentRecord {
  const same = [...sent.values()].find((one) => one && contentOf(one) === contentOf(body));
  if (same) return same;
  const isCorrected =
    last !== null &&
    hasFailed &&
    // A series can't be corrected in one go.
    !body.repeat &&
    !last.repeat &&
    isAhead(last, now) &&
    beginsWithWords(body.title, last.title);
  return isCorrected ? { ...body, requestKey: last.requestKey, isCorrected } : body;
}
