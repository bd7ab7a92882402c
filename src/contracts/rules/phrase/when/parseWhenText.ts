import {
  addWallDays,
  type Instant,
  MINUTES_PER_DAY,
  missingTimeError,
  nextShownTime,
  toMs,
  type WallDate,
} from '../../zonedTime';
import { matchDate } from '../day/matchDate';
import { startOf } from '../day/period';
import { matchTime } from '../hour/matchTime';
import { AFTER_DAY, DAY_MARK, markDay } from '../language/pieces';
import { soundsLikeTask } from '../language/title';
import {
  type DateMatch,
  type PhraseContext,
  phraseContext,
  type ShiftMatch,
  type TimeMatch,
  wholeWords,
} from '../language/words';

export type ParsedWhen = {
  /** The start of the day if the phrase names no time. */
  startsAt: Date;
  hasTime: boolean;
  hasDate: boolean;
  /** «1 сентября» names no year, so this is its next occurrence. */
  isNext?: boolean;
  matchedText: string;
  /** The pieces to cut out of the title, in lower case and with «е» for «ё». */
  fragments: string[];
  /** «с 1 по 14 июля»: pieces that stay in the title, as they say more than a card shows. */
  spans: string[];
  /** «в понедельник и среду»: a record has only the first of these days, so its title names all. */
  weekdays?: string;
  /** «с 1 по 14 июля»: 14 */
  lastsDays?: number;
  /** «с 18 до 22», or «с 1 по 14 июля» without a time */
  durationMin?: number;
};

const NIGHT_ENDS = 5;
const LAST_EVENING_HOUR = 8;
const EVENING_BEGINS = 18;
/** Nobody does these things at eight in the evening, so «в 8» means the next morning. */
const BY_DAY = wholeWords(
  'школу|сад|садик|работу|до\\s+(?:школы|сада|садика|работы)|врач|врачу|анализы|сменк[ауи]|' +
    '(?:кровь|поликлиник|больниц|прививк|банк|мфц|справк)[а-я]*|' +
    'взять\\s+(?:форм|дневник|портфел|рюкзак|тетрад)[а-я]*',
);

/** Things that wait for the morning, even if they are typed late in the evening. */
const ONLY_BY_DAY = wholeWords(
  '(?:школ|садик|поликлиник|больниц|клиник|врач|анализ|прививк|банк|почт|мфц|паспорт|документ|справк|заказ|' +
    'посылк|сервис|мастер|магазин|маникюр|стрижк|парикмахер|нотариус|учител|созвон|совещани)[а-я]*|сада?|саду|работ[еуы]|[а-я]+олог[а-я]*',
);

const LEADING_MARK = new RegExp(`^${AFTER_DAY}`);

/**
 * «купить молоко завтра в 9»: tomorrow at 9:00, and «завтра», «в 9» to cut out. Null when the
 * phrase names neither day nor time. If the clocks skip 2:30 that night, «в 2:30» means 3:00.
 * Throws the RangeError of `zonedTimeToUtc` for a day that `Date` can't represent.
 */
export function parseWhenText(
  phrase: string,
  { timeZone, now }: { timeZone: string; now: Instant },
): ParsedWhen | null {
  const context = phraseContext(phrase, now, timeZone);
  const date = matchDate(context);
  const marked = date ? markDay(context.norm, date.text) : context.norm;
  const time = onNight(stillToday(matchTime({ norm: marked }), date, context), date);
  if (!time && !date) return null;

  if (date?.kind === 'shift' && date.exactMs !== undefined) {
    const startsAt = new Date(toMs(now) + date.exactMs);
    if (Number.isNaN(startsAt.getTime())) throw missingTimeError();
    const { text } = date;
    return {
      startsAt,
      hasTime: true,
      hasDate: true,
      matchedText: text,
      fragments: [text],
      spans: [],
    };
  }

  const day = dayOf(date, time, context);
  const fragments = piecesToCut(date, time, context.norm, marked);
  return {
    startsAt: time ? timeOn(day, time, timeZone) : startOf(day, timeZone),
    hasTime: time !== null,
    hasDate: date !== null,
    isNext: date?.kind === 'wall' && date.isNext,
    matchedText: fragments.join(' '),
    fragments,
    spans: [date, time].flatMap((match) =>
      match?.staysInTitle ? match.text.replace(LEADING_MARK, '') : [],
    ),
    weekdays: date?.kind === 'shift' ? date.weekdays : undefined,
    lastsDays: date?.lastsDays,
    durationMin: time ? time.durationMin : date?.lastsDays && date.lastsDays * MINUTES_PER_DAY,
  };
}

/** Like `parseWhenText`, but a day that `Date` can't represent counts as not named. */
export function findWhen(
  phrase: string,
  moment: { timeZone: string; now: Instant },
): ParsedWhen | null {
  try {
    return parseWhenText(phrase, moment);
  } catch {
    return null;
  }
}

/** «Завтра ночью в 2» comes after tomorrow's evening. */
const onNight = (time: TimeMatch | null, date: DateMatch | null): TimeMatch | null =>
  time?.isNight && date && date.text !== 'сегодня' ? { ...time, nextDay: true } : time;

/**
 * Without another day, «в 8», «вечером» and «сегодня в 12 ночи» mean the next time still ahead. In
 * a series they mean the usual time, even if it has passed today.
 */
function stillToday(time: TimeMatch | null, date: DateMatch | null, context: PhraseContext) {
  const isToday = (!date || date.text === 'сегодня') && !context.norm.includes(DAY_MARK);
  if (!time || !isToday || !hasPassed(time, context)) return time;
  const { hour, lastHour = 0, mayBeEvening } = time;
  if (context.nowParts.hour < lastHour) return { ...time, hour: context.nowParts.hour + 1 };
  if (date && hour < NIGHT_ENDS) return { ...time, nextDay: true };
  if (!mayBeEvening) return time;
  const evening = { ...time, hour: hour + 12 };
  // «В 10 созвон», typed at eleven, is tomorrow's.
  const isOfEvening =
    hour <= LAST_EVENING_HOUR ? !BY_DAY.test(context.norm) : isForTonight(context);
  // «Сегодня в 10 врач», typed in the afternoon, was at ten in the morning.
  const isOfToday = date && (hour <= LAST_EVENING_HOUR || !ONLY_BY_DAY.test(context.norm));
  const isMeant = isOfToday || (!date && isOfEvening && !hasPassed(evening, context));
  return isMeant ? evening : time;
}

/** «Напомни в 9 выпить таблетку», typed in the evening, means tonight. */
const isForTonight = ({ norm, nowParts }: PhraseContext): boolean =>
  nowParts.hour >= EVENING_BEGINS &&
  (norm.startsWith('напомни') || soundsLikeTask(norm)) &&
  !ONLY_BY_DAY.test(norm);

/** «завтра», «в 9»; and «завтра 9» as a whole, as another 9 may stand before it. */
function piecesToCut(
  date: DateMatch | null,
  time: TimeMatch | null,
  norm: string,
  marked: string,
): string[] {
  const day = date && !date.staysInTitle ? date.text : '';
  if (!time || time.staysInTitle) return day ? [day] : [];
  const at = marked.indexOf(time.text);
  const from = at + (day ? 0 : (LEADING_MARK.exec(time.text)?.[0].length ?? 0));
  const clock = norm.slice(from, at + time.text.length);
  return day && !clock.includes(day) ? [day, clock] : [clock];
}

function dayOf(date: DateMatch | null, time: TimeMatch | null, context: PhraseContext): WallDate {
  if (date?.kind === 'wall') return date.wall;
  if (date) {
    return addWallDays(
      context.nowParts,
      isOver(date, time, context) ? nextListed(date) : date.days,
    );
  }
  // A time without a day means its next occurrence.
  return addWallDays(context.nowParts, time && hasPassed(time, context) ? 1 : 0);
}

/** «в среду», said on a Wednesday, is a week away, unless a time still to come is named. */
function isOver(date: ShiftMatch, time: TimeMatch | null, context: PhraseContext): boolean {
  const { days, today = false, keepsTodayUntimed = false } = date;
  if (days !== 0 || !(today || keepsTodayUntimed)) return false;
  return time ? hasPassed(time, context) : !keepsTodayUntimed;
}

const nextListed = ({ listedDistances = [] }: ShiftMatch): number => {
  const ahead = listedDistances.filter((distance) => distance > 0);
  return ahead.length > 0 ? Math.min(...ahead) : 7;
};

const hasPassed = (time: TimeMatch, { nowParts, now, timeZone }: PhraseContext): boolean =>
  timeOn(nowParts, time, timeZone).getTime() <= toMs(now);

function timeOn(date: WallDate, { hour, minute, nextDay }: TimeMatch, zone: string): Date {
  const { year, month, day } = nextDay ? addWallDays(date, 1) : date;
  const start = nextShownTime({ year, month, day, hour, minute }, zone);
  if (!start) throw missingTimeError();
  return start;
}
