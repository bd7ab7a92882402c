import type { CreateEventRequest } from '@/contracts/calendar';
import { reportProductAction } from '../analytics/product';
import { createOncePerKey } from '../api/oncePerKey';

const isFirstReport = createOncePerKey();

/** Reports a new event or task to analytics only once, even if its request was retried. */
export function reportRecordCreated(
  { requestKey, recordType }: Pick<CreateEventRequest, 'requestKey'> & { recordType?: string },
  ticket: number,
) {
  if (!isFirstReport(requestKey)) return;
  const kind = recordType === 'TASK' ? 'task' : 'event';
  reportProductAction({ event: 'record_created', kind }, ticket);
}
