import type { CreateEventRequest } from '@/contracts/calendar';
import type { CreatePurchaseRequest } from '@/contracts/lists';
import { MS_PER_DAY, toMs } from '@/contracts/rules/zonedTime';
import { beginsWithWords } from '@/data/records/beginsWithWords';
import type { SentRecord } from '@/data/records/calendar';

/** What was sent from the composer, but not confirmed by the service. */
export type Attempt = {
  record: SentRecord | null;
  purchases: readonly CreatePurchaseRequest[];
};

export const NOTHING_SENT: Attempt = { record: null, purchases: [] };

/** Until a record has begun, the same words still mean it, and not the next one. */
export const isAhead = ({ startsAt, allDay }: CreateEventRequest, now = new Date()) =>
  !startsAt || toMs(startsAt) + (allDay ? MS_PER_DAY : 0) > now.getTime();

/**
 * The same record is sent again under the same key, also if it was corrected meanwhile, so that it
 * can't be saved twice. Another record gets its own key: it must not replace the first one.
 */
export function nextAttempt(
  body: CreateEventRequest,
  last: SentRecord | null,
  now = new Date(),
): SentRecord {
  if (!last) return body;
  const { requestKey, isCorrected: _, ...sent } = last;
  const again = { ...body, requestKey };
  if (JSON.stringify(again) === JSON.stringify({ requestKey, ...sent })) return last;
  const isCorrected =
    // A series can't be corrected in one go.
    !body.repeat && !last.repeat && isAhead(last, now) && beginsWithWords(body.title, last.title);
  return isCorrected ? { ...again, isCorrected } : body;
}
