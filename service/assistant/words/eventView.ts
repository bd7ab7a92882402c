/*
 * Copies an event row; all-day rows and null starts count as untimed.
 */
import type { EventView } from '@/contracts/chat/actionReply';
import type { EventRow } from '../../store/rows';

export const eventView = (row: EventRow): EventView => ({
  ...row,
  hasExplicitTime: row.startsAt !== null && !row.allDay,
});
