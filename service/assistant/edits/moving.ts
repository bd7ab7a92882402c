import type { EditOfferCandidate, EditOfferPayload } from '@/contracts/chat/editOffers';
import { candidateNewStartsAt } from '@/contracts/rules/editWording';
import { applyShift, parseShiftText } from '@/contracts/rules/phrase/day/shift';
import type { ParsedWhen } from '@/contracts/rules/phrase/when/parseWhenText';
import { atTimeOf } from '../../records/movedRecord';
import { type Heard, leaveOut, whenIn } from '../words/heard';
import { nearHour } from '../words/nearHour';
import type { OpenRecord } from './candidates';
import { isOn, meantRecords } from './meantRecords';

export type Target = Pick<ParsedWhen, 'startsAt' | 'hasDate' | 'hasTime'>;

/** «на час позже» is relative to each record, «на пятницу» is the same for all. */
function targetOf(
  words: string,
  { startsAt, hasExplicitTime }: EditOfferCandidate,
  heard: Heard,
): Target | null {
  const shift = parseShiftText(words);
  if (!shift) {
    const when = whenIn(words, heard);
    return when && nearHour(when, words, hasExplicitTime ? startsAt : null, heard.timeZone);
  }
  const start = applyShift(startsAt ?? heard.now, shift, heard.timeZone);
  return { startsAt: start, hasDate: true, hasTime: hasExplicitTime || shift.minutes !== 0 };
}

/** If only a day was said, a record keeps its time; if only a time, its day. */
export function withOwnStart<Candidate extends EditOfferCandidate>(
  candidate: Candidate,
  { startsAt: said, hasDate, hasTime }: Target,
  zone: string,
): Candidate {
  const { startsAt, hasExplicitTime } = candidate;
  if (!startsAt || (hasTime ? hasDate : !hasExplicitTime)) return candidate;
  const start = hasTime ? atTimeOf(said, startsAt, zone) : atTimeOf(startsAt, said, zone);
  return start ? { ...candidate, newStartsAt: start.toISOString() } : candidate;
}

/** «на 19», but «на 25» means a day. */
export const LONE_HOUR = /^на (1?\d|2[0-3])$/i;

/**
 * «футбол в четверг на 18:00»: the words before «на» tell which record, the rest its new time. But
 * in «перенеси футбол в среду» the day is the new one, if there is no football on Wednesdays.
 */
function readingsOf(said: string, heard: Heard) {
  const readings = [...said.matchAll(/(?<=\s)на\s/gi)]
    .map(({ index }) => ({
      which: said.slice(0, index).trim(),
      to: said.slice(index).replace(LONE_HOUR, 'в $1'),
    }))
    .filter(({ to }) => {
      const when = whenIn(to, heard);
      return parseShiftText(to) || (when && !leaveOut(to, when.fragments));
    });
  const when = whenIn(said, heard);
  return when ? [...readings, { which: leaveOut(said, when.fragments), to: said }] : readings;
}

/** The records that are to move, each with its new start. */
export function readMove(said: string, open: OpenRecord[], heard: Heard) {
  for (const { which, to } of readingsOf(said, heard)) {
    const meant = meantRecords(which, open, heard);
    const [first] = meant.found;
    const target = first && targetOf(to, first, heard);
    if (!target) continue;
    const { startsAt, hasDate, hasTime } = target;
    // If there is a lesson on Thursday, «на четверг в 18» means that one.
    const thatDay =
      hasDate && hasTime ? meant.found.filter((one) => isOn(one, startsAt, heard)) : [];
    const found = (thatDay.length > 0 ? thatDay : meant.found).map((one) =>
      withOwnStart(one, targetOf(to, one, heard) ?? target, heard.timeZone),
    );
    return {
      meant: { ...meant, found },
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
