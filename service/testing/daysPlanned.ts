import type { CalendarEntry } from '@/contracts/calendar';
import type { Conversation } from './conversation';

/** The days of March on which the demo family's dentist and meeting take place, if they do. */
export async function daysPlanned({ call }: Conversation) {
  const range = 'from=2025-03-03T21:00:00.000Z&to=2025-03-15T21:00:00.000Z';
  const { events } = await call(`GET /calendar/families/demo-family/events?${range}`);
  const dayOf = (title: string) => {
    const record = events.find((one: CalendarEntry) => one.title === title);
    return record.status === 'CONFIRMED' ? Number(record.startsAt.slice(8, 10)) : null;
  };
  return { dentist: dayOf('Стоматолог'), meeting: dayOf('Родительское собрание') };
}
