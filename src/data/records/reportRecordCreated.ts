import type { CreateEventRequest } from '@/contracts/calendar';
import { reportProductAction } from '../analytics/product';
import { createOncePerKey } from '../api/oncePerKey';

const isFirstReport = createOncePerKey();

/** Counts a new event or task once, however often its request had to be repeated. */
export function reportRecordCreated(
  { requestKey, recordType }: Pick<CreateEventRequest, 'requestKey'> & { recordType?: string },
  ticket: number,
) {
  if (!isFirstReport(requestKey)) return;
  const kind = recordType === 'TASK' ? 'task' : 'event';
  reportProductAction({ event: 'record_created', kind }, ticket);
}
