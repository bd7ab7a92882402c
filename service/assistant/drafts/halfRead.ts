import type { CardRecord } from '@/contracts/chat/cards';
import type { RepeatEnd } from '@/contracts/chat/records';
import { speaksOfUnreadDay } from '@/contracts/rules/phrase/day/unreadDay';
import { markDay, placeOf } from '@/contracts/rules/phrase/language/pieces';
import { normalizePhrase } from '@/contracts/rules/phrase/language/words';
import { type DatedPhrase, readDayOfPhrase } from '@/contracts/rules/phrase/when/datedPhrase';
import { matchRepeat } from '@/contracts/rules/phrase/when/matchRepeat';
import { isCourse, isEveryFewWeeks } from '@/contracts/rules/phrase/when/severalTurns';
import { EVERY_DAY } from '@/contracts/rules/repeats';
import { getZonedParts, type WallDate, wallWeekday } from '@/contracts/rules/zonedTime';
import { dayKey, dayRange } from '@/time/wallDate';
import { asTitle, type Heard, leaveOut, whenIn } from '../words/heard';
import { splitFewWeeks } from './fewWeeks';

// A phrase may name two hours, which a record can't hold, or a day that can't be read. The rest of
// it is kept, and the assistant asks only for what is missing.

export type Missing = 'day' | 'hour';

export type HalfRead = Omit<DatedPhrase, 'day'> & {
  day: WallDate | null;
  missing?: Missing;
  /** «каждую вторую субботу»: 2 */
  intervalWeeks?: number;
  /** «капли 3 раза в день до пятницы» */
  lastDay?: WallDate;
};

/** What a phrase tells about its day, hour and repeat. Null if it names none of them. */
export function readHalf(said: string, heard: Heard): HalfRead | null {
  const { text, intervalWeeks } = splitFewWeeks(said);
  const read = readDayOfPhrase(text, heard);
  if (read === 'unclear') return { ...readUnclear(text, heard), intervalWeeks };
  if (!read || !intervalWeeks) return read;
  const repeat = read.repeat ?? [wallWeekday(read.day)];
  return { ...read, repeat, intervalWeeks, ...(!read.time && { missing: 'hour' }) };
}

function readUnclear(text: string, heard: Heard): HalfRead {
  return readCourse(text, heard) ?? readHourless(text, heard) ?? readDayless(text, heard);
}

/** «Капли 3 раза в день до пятницы»: every day from today on. */
function readCourse(text: string, heard: Heard): HalfRead | null {
  const until = isCourse(normalizePhrase(text)) ? whenIn(text, heard) : null;
  if (!until?.hasDate) return null;
  const title = leaveOut(text, until.fragments);
  return {
    title,
    what: title,
    day: getZonedParts(heard.now, heard.timeZone),
    time: null,
    repeat: EVERY_DAY,
    lastDay: getZonedParts(until.startsAt, heard.timeZone),
    missing: 'hour',
  };
}

/** «в 9-4о» */
const UNREAD_HOUR = /(?<![а-я])[вк]\s\d[^\s,]*/;

/** «Таблетки каждый день в 8 и вечером в 9», «врач завтра в 25» */
function readHourless(text: string, heard: Heard): HalfRead | null {
  const norm = normalizePhrase(text);
  // «Раз в 6 недель по средам» isn't every Wednesday, and no record can repeat so.
  if (isEveryFewWeeks(norm)) return null;
  const when = whenIn(text, heard);
  const marked = [...(when?.fragments ?? []), ...(when?.spans ?? [])].reduce(markDay, norm);
  const { text: rest, hours } = withoutHours(text, heard);
  const hourless = hours === 0 ? text.replace(UNREAD_HOUR, '') : rest;
  const isDayUnread = when && speaksOfUnreadDay(marked, { ...when, hasTime: true });
  if (hours === 1 || hourless === text || isDayUnread) return null;
  const dated = readDayOfPhrase(hourless, heard);
  if (dated === 'unclear') return null;
  // The title keeps several hours, as the record will have only one.
  const days = [matchRepeat(norm)?.said ?? whenIn(hourless, heard)?.fragments ?? []].flat();
  const title = leaveOut(hours > 0 ? text : hourless, days);
  return { what: title, day: null, repeat: null, ...dated, title, time: null, missing: 'hour' };
}

/** «В первый вторник апреля собрание в 19»: the hour is kept. */
function readDayless(text: string, heard: Heard): HalfRead {
  const { text: hourless, hours } = withoutHours(text, heard);
  const when = hours === 1 ? whenIn(text, heard) : null;
  const title = when ? asTitle(hourless) : text;
  const time = when && getZonedParts(when.startsAt, heard.timeZone);
  return { title, what: title, day: null, time, repeat: null, missing: 'day' };
}

const JOINER = /(?:,|\sи|\s)+$/;
/** «в 8 16 и 24» */
const MORE_HOURS = /^(?:(?:,|\sи)?\s\d{1,2}(?![\d:.]))*(?:,|\sи)\s\d{1,2}(?![\d:.])/;

/** «Таблетки в 8 и вечером в 9» → «Таблетки» and two hours */
export function withoutHours(said: string, heard: Heard): { text: string; hours: number } {
  const when = whenIn(said, heard);
  const isHour = (piece: string) => !whenIn(piece, heard)?.hasDate;
  const piece = when?.hasTime && [...when.fragments, ...when.spans].find(isHour);
  if (!piece) return { text: said, hours: 0 };
  const at = placeOf(piece, normalizePhrase(said));
  const before = said.slice(0, at);
  const [more = ''] = MORE_HOURS.exec(said.slice(at + piece.length)) ?? [];
  const after = said.slice(at + piece.length + more.length);
  const rest = withoutHours(`${before.replace(JOINER, '')} ${after.trimStart()}`.trim(), heard);
  // «В 7 и в 19» is read as one piece, and so is «с 7 до 19».
  const isList = more || (when.spans.includes(piece) && !when.durationMin);
  return { text: rest.text, hours: rest.hours + (isList ? 2 : 1) };
}

/** The repeat as a card has it. */
export function recurrenceOf(
  { repeat, intervalWeeks, day, lastDay }: HalfRead,
  timeZone: string,
): CardRecord['recurrence'] {
  if (!repeat) return null;
  const endsOn = lastDay ? (dayRange(lastDay, { timeZone }).from.toISOString() as RepeatEnd) : null;
  const anchor = intervalWeeks && day && dayKey(day);
  const cadence = anchor ? { kind: 'weekly' as const, intervalWeeks, anchor } : null;
  return { weekdays: repeat, endsOn, cadence };
}
