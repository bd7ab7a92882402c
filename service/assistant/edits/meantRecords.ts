import type { EditOfferCandidate } from '@/contracts/chat/editOffers';
import { parseWhenPeriod, type WhenPeriod } from '@/contracts/rules/phrase/period';
import { getZonedParts } from '@/contracts/rules/zonedTime';
import { dayKeyOfInstant } from '@/time/wallDate';
import { type Heard, leaveOut, whenIn } from '../heard';
import { mostLike } from '../likeness';

const ALL = /^вс[её](?:\s+(?:дела|записи))?(?:\s+на)?(?:\s+|$)/i;
/** «задачу полить цветы», «то, что в 12» */
const ANY_RECORD = /^(?:то,?(?:\s+что)?|запись|задачу|дело|событие)(?:\s+|$)/i;
const THAT_DAYS = /(сегодня|завтра)шн[а-яё]+/i;
/** «футбол 31» */
const LONE_DAY = /(?<=\s)(?:[1-9]|[12]\d|3[01])$/;

export const isOn = ({ startsAt }: EditOfferCandidate, day: Date, { timeZone }: Heard) =>
  startsAt !== null &&
  dayKeyOfInstant(startsAt, { timeZone }) === dayKeyOfInstant(day, { timeZone });

const isWithin = ({ startsAt }: EditOfferCandidate, { from, to }: WhenPeriod) =>
  startsAt !== null && new Date(startsAt) >= from && new Date(startsAt) < to;

function isAtClock({ startsAt, hasExplicitTime }: EditOfferCandidate, at: Date, zone: string) {
  if (!startsAt || !hasExplicitTime) return false;
  const [its, said] = [getZonedParts(startsAt, zone), getZonedParts(at, zone)];
  return its.hour === said.hour && its.minute === said.minute;
}

type Meant = { found: EditOfferCandidate[]; isExact: boolean; isAll: boolean };

/** Which of the open records the words mean, by name, day or hour. */
export function meantRecords(said: string, open: EditOfferCandidate[], heard: Heard): Meant {
  const clear = said.replace(THAT_DAYS, '$1');
  const words = whenIn(clear, heard) ? clear : clear.replace(LONE_DAY, '$& числа');
  const when = whenIn(words, heard);
  const period = parseWhenPeriod(words, heard);
  const isAll = ALL.test(said);
  const name = leaveOut(words, [period?.text ?? [], when?.fragments ?? []].flat())
    .replace(ALL, '')
    .replace(ANY_RECORD, '');

  // «Перенеси всё на завтра» speaks of today.
  const day = when?.hasDate ? when.startsAt : isAll && !name ? heard.now : null;
  const isThen = (one: EditOfferCandidate) =>
    period ? isWithin(one, period) : !day || isOn(one, day, heard);
  const ofDay = open.filter(
    (one) => isThen(one) || one.kind === 'PURCHASE' || (name && !one.startsAt),
  );
  const atClock = when?.hasTime
    ? ofDay.filter((one) => isAtClock(one, when.startsAt, heard.timeZone))
    : [];
  const among = atClock.length > 0 ? atClock : ofDay;
  if (name) return namedAmong(among, name, isAll);
  return { found: when || isAll ? among : [], isExact: true, isAll };
}

/** «молоко и хлеб» are all meant, unless a record has just this name. */
function namedAmong(among: EditOfferCandidate[], name: string, isAll: boolean): Meant {
  const like = (words: string) => mostLike(words, among, ({ title }) => title);
  const whole = like(name);
  const parts = name.split(/,\s*|\sи\s/).map(like);
  if (whole.isExact || !parts.every(({ isExact }) => isExact)) return { ...whole, isAll };
  return { found: parts.flatMap(({ found }) => found[0] ?? []), isExact: true, isAll: true };
}
