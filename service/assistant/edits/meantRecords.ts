import type { EditOfferCandidate } from '@/contracts/chat/editOffers';
import { getZonedParts } from '@/contracts/rules/zonedTime';
import { dayKeyOfInstant } from '@/time/wallDate';
import { type Heard, leaveOut, whenIn } from '../heard';
import { mostLike } from '../likeness';

const ALL = /^вс[её](?:\s+(?:дела|записи))?(?:\s+на)?(?:\s+|$)/i;
/** «задачу полить цветы», «то, что в 12» */
const ANY_RECORD = /^(?:то,?(?:\s+что)?|запись|задачу|дело|событие)(?:\s+|$)/i;
/** «футбол 31» */
const LONE_DAY = /(?<=\s)(?:[1-9]|[12]\d|3[01])$/;

export const isOn = ({ startsAt }: EditOfferCandidate, day: Date, { timeZone }: Heard) =>
  startsAt !== null &&
  dayKeyOfInstant(startsAt, { timeZone }) === dayKeyOfInstant(day, { timeZone });

function isAtClock({ startsAt, hasExplicitTime }: EditOfferCandidate, at: Date, zone: string) {
  if (!startsAt || !hasExplicitTime) return false;
  const [its, said] = [getZonedParts(startsAt, zone), getZonedParts(at, zone)];
  return its.hour === said.hour && its.minute === said.minute;
}

/** Which of the open records the words mean, by name, day or hour. */
export function meantRecords(said: string, open: EditOfferCandidate[], heard: Heard) {
  const words = whenIn(said, heard) ? said : said.replace(LONE_DAY, '$& числа');
  const when = whenIn(words, heard);
  const isAll = ALL.test(said);
  const name = leaveOut(words, when?.fragments ?? [])
    .replace(ALL, '')
    .replace(ANY_RECORD, '');

  // «Перенеси всё на завтра» speaks of today.
  const day = when?.hasDate ? when.startsAt : isAll && !name ? heard.now : null;
  const ofDay = open.filter((one) => !day || isOn(one, day, heard) || (name && !one.startsAt));
  const atClock = when?.hasTime
    ? ofDay.filter((one) => isAtClock(one, when.startsAt, heard.timeZone))
    : [];
  const among = atClock.length > 0 ? atClock : ofDay;
  if (name) return { ...mostLike(name, among, ({ title }) => title), isAll };
  return { found: when || isAll ? among : [], isExact: true, isAll };
}
