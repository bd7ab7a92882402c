import type { EditOfferCandidate, EditOfferPayload } from '@/contracts/chat/editOffers';
import { candidateNewStartsAt } from '@/contracts/rules/editWording';
import { DAY, dayValue, MONTH } from '@/contracts/rules/phrase/day/dayWords';
import { applyShift, parseShiftText } from '@/contracts/rules/phrase/day/shift';
import { WEEKDAY } from '@/contracts/rules/phrase/day/weekdays';
import { normalizePhrase, WEEKDAY_WORDS } from '@/contracts/rules/phrase/language/words';
import type { ParsedWhen } from '@/contracts/rules/phrase/when/parseWhenText';
import { getZonedParts, type Instant } from '@/contracts/rules/zonedTime';
import { type Heard, leaveOut, whenIn, withoutWhen } from '../words/heard';
import { startAfter, whenNear } from '../words/nearDay';
import type { OpenRecord } from './candidates';
import { isOn } from './meantDays';
import { meantRecords } from './meantRecords';

type Target = Pick<ParsedWhen, 'startsAt' | 'hasDate' | 'hasTime'> & { isUnsure?: boolean };

/** «На час позже» and «на пятницу» depend on where the record is now. */
function targetOf(words: string, one: EditOfferCandidate, heard: Heard): Target | null {
  const shift = parseShiftText(words);
  if (!shift) return whenNear(words, one, heard);
  const { startsAt, hasExplicitTime } = one;
  const start = applyShift(startsAt ?? heard.now, shift, heard.timeZone);
  return { startsAt: start, hasDate: true, hasTime: hasExplicitTime || shift.minutes !== 0 };
}

export const withOwnStart = <Candidate extends EditOfferCandidate>(
  candidate: Candidate,
  to: Target,
  zone: string,
): Candidate => ({ ...candidate, newStartsAt: startAfter(candidate, to, zone) });

const LONE_HOUR = /^на (1?\d|2[0-3])$/i;
/** Also «на 16 в 11» */
const LONE_DAY = /^на (?:(?:2[4-9]|3[01])$|\d{1,2}(?= (?:в|на|к) \d))/i;

/** «На 19» is «в 19», and «на 25» is a day. */
export const withNumberRead = (words: string): string =>
  words.replace(LONE_HOUR, 'в $1').replace(LONE_DAY, '$& число');

/** «На 12» may be noon or the 12th, but «на 19», said about a concert at 18, is an hour. */
export function mayBeDay(words: string, one: EditOfferCandidate, heard: Heard): boolean {
  const to = LONE_HOUR.test(words) && targetOf(withNumberRead(words), one, heard);
  if (!to) return false;
  const hourOf = (moment: Instant) => getZonedParts(moment, heard.timeZone).hour;
  return !one.startsAt || Math.abs(hourOf(to.startsAt) - hourOf(one.startsAt)) > 2;
}

/** Whether the words say when, and nothing else: «на пятницу в 18», «на час позже», «на 19». */
export function isMoment(words: string, heard: Heard): boolean {
  const to = withNumberRead(words);
  return parseShiftText(to) !== null || (whenIn(to, heard) !== null && !withoutWhen(to, heard));
}

/**
 * «футбол в четверг на 18:00»: the words before «на» tell which record, the rest its new time. But
 * in «перенеси футбол в среду» the day is the new one, if there is no football on Wednesdays.
 */
function readingsOf(said: string, heard: Heard) {
  const readings = [...said.matchAll(/(?<=\s)на\s/gi)]
    .map(({ index }) => ({ which: said.slice(0, index).trim(), to: said.slice(index) }))
    .filter(({ to }) => isMoment(to, heard));
  return whenIn(said, heard)
    ? [...readings, { which: withoutWhen(said, heard), to: said }]
    : readings;
}

const OLD_DAY = new RegExp(
  `\\sсо?\\s(?:(${WEEKDAY})|(${DAY}))(?:\\s(?:числа|${MONTH}))?(?=\\sна\\s)`,
);

/**
 * «Театр с субботы на воскресенье», «с 5 на 12» are about a record on such a day, in whatever week
 * or month.
 */
function moveFromDay(said: string, open: OpenRecord[], heard: Heard) {
  const [words, weekday = '', date] = OLD_DAY.exec(normalizePhrase(said)) ?? [];
  if (!words) return null;
  const isThen = ({ startsAt }: OpenRecord) => {
    const its = startsAt && getZonedParts(startsAt, heard.timeZone);
    if (!its || !date) return its && its.weekday === WEEKDAY_WORDS.get(weekday);
    // «С 17 на 18», said about something at 17:00, are hours.
    return its.day === dayValue(date) && its.hour !== dayValue(date);
  };
  const rest = leaveOut(said, [words]);
  const to = date ? rest.replace(/\sна\s\d{1,2}$/, '$& число') : rest;
  const move = moveTo(to, open.filter(isThen), heard);
  return move?.meant.isExact ? move : null;
}

/** The records that are to move, each with its new start. */
export const readMove = (said: string, open: OpenRecord[], heard: Heard) =>
  moveFromDay(said, open, heard) ?? moveTo(said, open, heard);

function moveTo(said: string, open: OpenRecord[], heard: Heard) {
  for (const { which, to } of readingsOf(said, heard)) {
    const meant = meantRecords(which, open, heard);
    const [first] = meant.found;
    const targetFor = (one: OpenRecord) => targetOf(withNumberRead(to), one, heard);
    const target = first && targetFor(first);
    if (!target) continue;
    const { startsAt, hasDate, hasTime } = target;
    // If there is a lesson on Thursday, «на четверг в 18» means that one.
    const thatDay =
      hasDate && hasTime ? meant.found.filter((one) => isOn(one, startsAt, heard)) : [];
    const found = (thatDay.length > 0 ? thatDay : meant.found).map((one) =>
      withOwnStart(one, targetFor(one) ?? target, heard.timeZone),
    );
    const isVague = meant.isVague || target.isUnsure || mayBeDay(to, first, heard);
    return {
      meant: { ...meant, found, isVague },
      to: { newStartsAt: startsAt.toISOString(), hasExplicitTime: hasTime },
    };
  }
  return null;
}

/** The same offer with another target: «нет, на субботу». */
export function moveElsewhere(offer: EditOfferPayload, to: Target): EditOfferPayload {
  const candidates = offer.candidates.map((one) => {
    const before = { ...one, startsAt: candidateNewStartsAt(offer, one), newStartsAt: undefined };
    const { newStartsAt } = withOwnStart(before, to, offer.timezone);
    return { ...one, newStartsAt };
  });
  return {
    ...offer,
    candidates,
    newStartsAt: to.startsAt.toISOString(),
    hasExplicitTime: to.hasTime,
  };
}
