/*
 * Sends made-up family talks to the assistant on a demo service and compares the stored records
 * before and after each one. A talk passes if nothing changed or if exactly one of its meant
 * outcomes came about; where it applies, «верни» must then bring the old state back. The talks
 * share one calendar, so whatever isn't taken back has to be refilled before the next talk.
 */
import type { CalendarEntry } from '@/contracts/calendar';
import type { Purchase } from '@/contracts/lists';
import { getZonedParts, MS_PER_DAY } from '@/contracts/rules/zonedTime';
import { random } from '@/data/testing/random';
import { demoOn, FAMILY, MONDAY } from '../../service/testing/demoOn';
import { joinAsLeva } from '../../service/testing/joinAsLeva';
import { emptyChats, fillCalendar } from './familyCalendar';
import { bought, cancelled, familyTalks, NAMES, type Talk, toBuy } from './familyTalks';

/**
 * How many talks are drawn for each date; the timeout grows by a second for each.
 */
const TALKS = Number(process.env.WALKS ?? 60);

// From 29 December, most of the planned days fall in the next year.
describe.each([
  ['a Monday', MONDAY],
  ['29 December', '2026-12-29T06:00:00.000Z'],
])('on %s', (_, now) => {
  const demo = demoOn(now);
  const [from, to] = [-1, 60].map((day) =>
    new Date(Date.parse(now) + day * MS_PER_DAY).toISOString(),
  );

  /** All records and purchases, by their ids. */
  async function stored() {
    const { call } = demo.anna;
    const { events } = await call(`GET ${FAMILY}/events?from=${from}&to=${to}`);
    const { purchases } = await call(`GET ${FAMILY}/purchases`);
    const lines = new Map<string, string>();
    for (const { id, title, startsAt, status, participantIds } of events as CalendarEntry[]) {
      const { day, month, hour, minute } = getZonedParts(startsAt ?? 0, 'Europe/Moscow');
      const time = `${hour}:${`${minute}`.padStart(2, '0')}`;
      const people = participantIds.map((one) => NAMES[one]).sort();
      const line = `${title} ${day}.${month} ${time} ${people}`;
      // A cancelled record is reduced to its title, so its time and people no longer matter.
      lines.set(id, status === 'CANCELLED' ? cancelled(title) : line);
    }
    for (const { id, title, boughtAt } of purchases as Purchase[]) {
      lines.set(id, boughtAt ? bought(title) : toBuy(title));
    }
    return lines;
  }

  /** Returns what is wrong after the talk, or else whether something has changed. */
  async function have({ says, meant, byChild, both = [], isNew }: Talk, child: typeof demo.anna) {
    const { ask, history } = byChild ? child : demo.anna;
    await emptyChats(demo.client);
    const before = await stored();
    const changes = async () => {
      const after = await stored();
      // Ids from both states are needed: new records are only in `after`, and deleted ones only in
      // `before`, where they become «пропал».
      return [...new Set([...before.keys(), ...after.keys()])]
        .filter((id) => before.get(id) !== after.get(id))
        .map((id) => after.get(id) ?? `${before.get(id)} пропал`)
        .sort();
    };
    // `lines` is sorted already, so each outcome is sorted as well before the two are compared as
    // text.
    const isMeant = (lines: string[]) =>
      lines.length === 0 || meant.some((one) => `${one.toSorted()}` === `${lines}`);

    for (const [index, text] of says.entries()) {
      await ask(text);
      // What a child asks for mustn't be carried out straight after the first message.
      if (index === 0 && byChild && (await changes()).length > 0) return { fault: 'at once' };
    }
    let lines = await changes();
    if (!isMeant(lines)) return { fault: `${lines}` };
    // People often say «да» before they have read what he offers.
    if (meant.length > 0 && (lines.length === 0 || both.length > 0)) {
      await ask('да');
      lines = await changes();
      if (!isMeant(lines)) return { fault: `→ да: ${lines}` };
    }
    const isDone = lines.length > 0;
    const told = (await history()).map((one) =>
      one.kind === 'assistant' && one.type === 'chat_reply' ? one.payload.text : '',
    );
    // A thing counts as lost if it wasn't done and no reply in the history names it.
    const lost = both.find(([line, name]) => !lines.includes(line) && !told.join().includes(name));
    if (isDone && lost) return { fault: `without a word about ${lost[1]}` };

    if (isNew || both.length > 0) {
      // These talks aren't taken back with «верни», so the calendar is filled anew instead.
      if (isDone) await fillCalendar(demo, now);
      return { isDone };
    }
    // At most one «верни» for each message, and none once everything is as before.
    for (const _said of says) if ((await changes()).length > 0) await ask('верни');
    const left = await changes();
    return left.length > 0 ? { fault: `→ верни: ${left}` } : { isDone };
  }

  test('Тамиро changes what was meant, or nothing', {
    timeout: 120_000 + TALKS * 1_000,
  }, async () => {
    await fillCalendar(demo, now);
    const child = await joinAsLeva(demo.client);
    // The seed comes from `now` and not from the clock, so a failing talk can be met again.
    const nextTalk = familyTalks(now, random(Date.parse(now)));
    const faults = new Set<string>();
    const leftAlone = new Set<string>();
    const had = new Set<string>();
    for (let count = 0; count < TALKS; count += 1) {
      const talk = nextTalk();
      const text = `${talk.byChild ? 'Лёва: ' : ''}${talk.says.join(' → ')}`;
      // A repeated talk is skipped, so fewer than `TALKS` may be held.
      if (had.has(text)) continue;
      had.add(text);
      const { fault, isDone } = await have(talk, child);
      if (fault) {
        faults.add(`${text} ${fault}`);
        // A wrong change would otherwise spoil the talks that follow.
        await fillCalendar(demo, now);
      } else if (!isDone && talk.meant.length > 0) leftAlone.add(text);
    }
    // A soft check lets the test go on to the next one, which limits the talks that led to
    // nothing: of 60 different ones, at most 11.
    expect.soft([...faults]).toEqual([]);
    // It would be easy never to be wrong.
    expect(leftAlone.size, [...leftAlone].join('\n')).toBeLessThan(had.size / 5);
  });
});
