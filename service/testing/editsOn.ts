/*
 * Builds helpers around the demo's Анна for tests that change records by chat. `offer` gets an
 * offer from the assistant, `entryNow` shows what has become of it, and `get` and `named` read the
 * family's records to compare. They look up `demo.anna` at each call, because it is replaced
 * before every test.
 */
import type { CalendarEntry } from '@/contracts/calendar';
import { type demoOn, FAMILY } from './demoOn';

export const TWO_WEEKS = 'from=2025-03-01T00:00:00.000Z&to=2025-03-17T00:00:00.000Z';

/** For tests of what Анна changes in words: the offers in her chat, and her family's records. */
export function editsOn(demo: ReturnType<typeof demoOn>) {
  async function offer(text: string) {
    const entry = await demo.anna.ask(text);
    if (entry.type !== 'edit_offer') throw new Error(`«${text}» is answered by ${entry.type}`);
    // `eventId` is the first candidate's, or undefined if the offer has none.
    return { id: entry.id, eventId: entry.payload.candidates[0]?.eventId };
  }
  const entryNow = async (id: string) => (await demo.anna.history()).find((one) => one.id === id);

  const get = (path: string) => demo.anna.call(`GET ${FAMILY}/${path}`);
  // Finds exact titles within `TWO_WEEKS`, so a record moved beyond that range is missing here.
  const named = async (title: string): Promise<CalendarEntry[]> =>
    (await get(`events?${TWO_WEEKS}`)).events.filter((one: CalendarEntry) => one.title === title);

  return { offer, entryNow, get, named };
}
