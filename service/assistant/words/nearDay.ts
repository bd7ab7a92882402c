import type { EditOfferCandidate } from '@/contracts/chat/editOffers';
import { DAY } from '@/contracts/rules/phrase/day/dayWords';
import { startOf } from '@/contracts/rules/phrase/day/period';
import { WEEKDAY } from '@/contracts/rules/phrase/day/weekdays';
import { normalizePhrase } from '@/contracts/rules/phrase/language/words';
import type { ParsedWhen } from '@/contracts/rules/phrase/when/parseWhenText';
import {
  addWallDays,
  getZonedParts,
  MS_PER_DAY,
  MS_PER_HOUR,
  mondayFirst,
} from '@/contracts/rules/zonedTime';
import { atTimeOf } from '../../records/movedRecord';
import { type Heard, whenIn } from './heard';

type Planned = Pick<EditOfferCandidate, 'startsAt' | 'hasExplicitTime'> & { title?: string };
/** `isUnsure`: another such day may be meant as well. */
export type NearWhen = ParsedWhen & { isUnsure?: boolean };

/** «В 11» keeps the record's day, «в субботу» its time. */
export function startAfter(
  { startsAt, hasExplicitTime }: Planned,
  { startsAt: said, hasDate, hasTime }: Pick<ParsedWhen, 'startsAt' | 'hasDate' | 'hasTime'>,
  zone: string,
): string {
  const day = hasDate || !startsAt ? said : startsAt;
  const time = hasTime || !startsAt || !hasExplicitTime ? said : startsAt;
  return (atTimeOf(time, day, zone) ?? said).toISOString();
}

/** «Субботу», «выходные» and «8-е» tell neither the week nor the month. */
const BARE_DAY = new RegExp(
  `^(?:во? |на )?(?:${WEEKDAY}|выходные|(${DAY}(?: числ[оа])?))(?:,? на \\d.*)?$`,
);
/** Half a week and half a month: of two such days, the nearer one is meant. */
const HALF = { week: 3, month: 15 };
/** An hour without «утра» or «вечера» is hardly ever earlier. */
const EARLIEST = 7;

/**
 * The new day and time of a record: «на субботу», said about a concert in two weeks, is the Saturday
 * beside it and not the coming one. Of a plan for this week, it is the coming one. After a wrong
 * move, it may also be the one beside `wrongStart`, if that is nearer: «на 6 декабря», «нет, на 7».
 */
export function whenNear(
  text: string,
  { title = '', startsAt, hasExplicitTime }: Planned,
  heard: Heard,
  wrongStart: string | null = null,
): NearWhen | null {
  const { now, timeZone } = heard;
  const when = whenIn(text, heard);
  if (!when || !startsAt) return when;
  const [isBare, date] = (when.hasDate && BARE_DAY.exec(when.fragments[0] ?? '')) || [];
  if (!isBare && !hasExplicitTime) {
    // «В 8», said about a doctor's visit tomorrow, is 8 in the morning, and about a dinner 20:00.
    const morning = new Date(Date.parse(startsAt) + EARLIEST * MS_PER_HOUR - 1);
    const isAhead = !when.hasDate && morning > now;
    return (isAhead && whenIn(`${title} ${text}`, { ...heard, now: morning })) || when;
  }
  if (!isBare) return nearHour(when, text, startsAt, timeZone);

  const old = getZonedParts(startsAt, timeZone);
  const dayFromOld = (days: number) => startOf(addWallDays(old, days), timeZone);
  const firstAfter = (days: number, from = old) => {
    const eve = new Date(startOf(addWallDays(from, days), timeZone).getTime() - 1);
    return (eve > now && whenIn(text, { ...heard, now: eve })) || when;
  };
  const isThisWeek = dayFromOld(-mondayFirst(old.weekday)) <= now;
  const usual = isThisWeek ? when : firstAfter(date ? -HALF.month : -HALF.week);
  const next =
    date && wrongStart
      ? firstAfter(-HALF.month, getZonedParts(wrongStart, timeZone))
      : firstAfter(1);
  const awayOf = (one: ParsedWhen) => Math.abs(Date.parse(wrongStart ?? '') - +one.startsAt);
  const near = awayOf(next) < awayOf(usual) ? next : usual;
  // A concert on Saturday that is moved to Saturday is a week later, or was moved there already.
  const isSameDay = !near.hasTime && near.startsAt.getTime() === dayFromOld(0).getTime();
  const meant = isSameDay ? firstAfter(1) : near;
  return { ...meant, isUnsure: isSameDay || meant.startsAt < dayFromOld(0) };
}

/**
 * «Нет, в среду», said about a new plan for the next days, is the coming Wednesday: it corrects what
 * was said, and not a plan that everybody knew.
 */
export function whenCorrected(text: string, record: Planned, heard: Heard): NearWhen | null {
  const when = whenIn(text, heard);
  const isSoon = Date.parse(record.startsAt ?? '') - heard.now.getTime() < 8 * MS_PER_DAY;
  return when?.hasDate && isSoon ? when : whenNear(text, record, heard);
}

/** «В 8», but neither «в 8:00» nor «в 8 вечера» */
const BARE_HOUR =
  /(?:^|\s)(?:во?|на|к)\s(?:[1-9]|1[01]|два|три|четыре|пять|шесть|семь|восемь|девять|десять|одиннадцать)(?![\d:]|\.\d|\s(?:утра|дня|вечера|ночи))/;
const HALF_DAY = 12;

/**
 * Of the two times that a bare hour may mean, takes the one nearer to the record's own: «Нет, в 8»,
 * said about something at 9 tomorrow, is 8 in the morning, even if it is past 8 now.
 */
function nearHour(when: ParsedWhen, text: string, recordsStart: string, zone: string) {
  if (when.hasDate || !when.hasTime) return when;
  if (!BARE_HOUR.test(normalizePhrase(text))) return when;
  const hourOf = (moment: Date | string) => {
    const { hour, minute } = getZonedParts(moment, zone);
    return hour + minute / 60;
  };
  const [said, own] = [hourOf(when.startsAt), hourOf(recordsStart)];
  const other = (said + HALF_DAY) % 24;
  const isNearer = Math.abs(other - own) < Math.abs(said - own);
  if (other < EARLIEST || !(isNearer || said < EARLIEST)) return when;
  const hours = other - said;
  return { ...when, startsAt: new Date(when.startsAt.getTime() + hours * MS_PER_HOUR) };
}
