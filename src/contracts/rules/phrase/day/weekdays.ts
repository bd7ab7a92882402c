import { mondayFirst, wallWeekday } from '../../zonedTime';
import { placeOf, together } from '../language/pieces';
import {
  anyOf,
  type DateMatch,
  type PhraseContext,
  type ShiftMatch,
  type WallMatch,
  WEEK_QUALIFIER,
  WEEKDAY_WORDS,
  wholeWords,
} from '../language/words';

const SATURDAY = 6;

type Mention = { start: number; end: number; weekday: number; determiner?: string };

export const WEEKDAY = anyOf(WEEKDAY_WORDS.keys());
const PREPOSITION = '(?:(?:в|во|до|ко|к|по|со)\\s+)?';
const DETERMINER =
  'эт(?:от|у|а|о|ой|ого|ому|и|их)|весь|всю|все(?=\\s+выходн)|ближайш(?:ая|ую|ий|ее)|(?:будущ|прошл|кажд)(?:ий|ый|ую|ая|ое|ее|ей|ой|его|ого|ему|ому|ие|ых|их|ые)|след[а-я]*\\.?';

/** «позвонить насчёт субботы», «отчёт за пятницу», «чёрная пятница», фильм «Пятница» */
export const NO_DAY =
  '(?:(?<![а-я])(?:насчет|про|поводу|за)\\s+|(?<!следующ|ближайш|кажд|перв|втор|четверт|парикмахерск)ая\\s+(?=среда|пятница|суббота)|[«"„“])';

export const ANY_WEEKDAY = wholeWords(WEEKDAY);
// No days: «не в пятницу», «через субботу», «в ту субботу».
const MENTION = wholeWords(
  `${PREPOSITION}(?:(${DETERMINER})\\s+)?` +
    `(?<!(?<![а-я])не\\s+${PREPOSITION}(?:(?:${DETERMINER})\\s+)?)(?<!(?:через|кроме|вместо|(?<![а-я])т(?:у|от|о))\\s+|${NO_DAY})(${WEEKDAY})`,
  'g',
);
const ENDING = '(?:ый|ую|ое|ий|ью|ее|ой|юю|ая|яя|ья|ого|его|ей|ому|ему)';
const ORDINAL = wholeWords(`(?:перв|втор|трет|четверт|последн)${ENDING}\\s+${WEEKDAY}`);
const NUMBERED = wholeWords(`(перв|втор|трет|четверт)${ENDING}\\s+(${WEEKDAY})`);
const NUMBERS = ['перв', 'втор', 'трет', 'четверт'];

const ADJACENT = /^\s+(?:(?:в|во|на|к)\s+)?$/;

const LIST_JOINER = /^[^а-яa-z\d]*(?:(?:и|или|либо)\s+)?$/;

const BEFORE_DATE = new RegExp(`(?<![а-я])(?:во?\\s+)?(${WEEKDAY})(?:,\\s*|\\s+)$`);
const AFTER_DATE = new RegExp(`^(?:,\\s*|\\s+|\\s*\\()(?:во?\\s+)?(${WEEKDAY})(?![а-я])\\)?`);

const AFTER_WEEKEND = wholeWords('после\\s+(?:\\S+\\s+)?выходн[а-я]*');
// «На майских выходных» isn't the coming weekend.
const WEEKEND = wholeWords(
  `(?:(?:на|в|к)\\s+)?(?:(${DETERMINER})\\s+|ближайш[а-я]+\\s+|(?<!(?:через|[а-я]{3,}[ыи][ех])\\s+))выходн(?:ые|ых|ым)`,
);

/** «в пятницу», «в следующий вторник», «в понедельник и среду» */
export function matchWeekdayPhrase({ norm, nowParts }: PhraseContext): DateMatch | null {
  const mentions = firstList(findMentions(norm), norm);
  const first = mentions[0];
  const last = mentions.at(-1);
  if (!first || !last || ORDINAL.test(norm)) return null;

  const [week, whichWeek] = WEEK_QUALIFIER.exec(norm) ?? [];
  const distances = mentions.map(({ weekday, determiner }) =>
    distanceTo(weekday, nowParts.weekday, determiner ?? whichWeek),
  );
  const past = distances.filter((distance) => distance < 0);
  const days = past.length > 0 ? Math.max(...past) : Math.min(...distances);
  const text = norm.slice(first.start, last.end);
  return {
    kind: 'shift',
    days,
    today: days === 0,
    listedDistances: distances,
    ...(mentions.length > 1 && { weekdays: text }),
    ...(isRun(distances) && !/или|либо/.test(text) && { lastsDays: distances.length }),
    text: week ? together(norm, text, week) : text,
  };
}

/** «В субботу и воскресенье» are days in a row, «в понедельник и среду» aren't. */
const isRun = (distances: number[]): boolean =>
  distances.length > 1 &&
  distances.every((days, at) => days > 0 && days === (distances[0] ?? 0) + at);

/** In «в пятницу испечь торт к субботе» the second day is part of what is to be done. */
function firstList(mentions: Mention[], norm: string): Mention[] {
  const apart = mentions.findIndex(
    ({ start }, at) => at > 0 && !LIST_JOINER.test(norm.slice(mentions[at - 1]?.end, start)),
  );
  return apart < 0 ? mentions : mentions.slice(0, apart);
}

/** Weeks begin on Monday: «в следующий вторник» is the Tuesday of next week. */
export function distanceTo(weekday: number, today: number, determiner = ''): number {
  if (/^(?:след|будущ|т$)/.test(determiner)) return 7 - mondayFirst(today) + mondayFirst(weekday);
  if (determiner.startsWith('прошл')) return mondayFirst(weekday) - mondayFirst(today) - 7;
  return (weekday - today + 7) % 7;
}

/** The weekday next to a date, «вт, 16 марта» or «16 марта (вт)», and the two together. */
export function weekdayBeside({ text, wall }: WallMatch, norm: string) {
  const at = placeOf(text, norm);
  const before = BEFORE_DATE.exec(norm.slice(0, at));
  const after = before ? null : AFTER_DATE.exec(norm.slice(at + text.length));
  const beside = before ?? after;
  if (!beside) return null;
  return {
    isItsOwn: WEEKDAY_WORDS.get(beside[1] ?? '') === wallWeekday(wall),
    text: before ? before[0] + text : text + beside[0],
  };
}

/**
 * «на выходных»: the coming Saturday, or today if it is the weekend. «В следующие выходные» is the
 * Saturday of next week.
 */
export function matchWeekend({ norm, nowParts }: PhraseContext): DateMatch | null {
  const match = WEEKEND.exec(norm);
  if (!match || AFTER_WEEKEND.test(norm)) return null;
  const today = nowParts.weekday;
  const [text, which = ''] = match;
  if (/^(?:след|прошл)/.test(which)) {
    return { kind: 'shift', days: distanceTo(SATURDAY, today, which), text };
  }
  const isWeekend = today === SATURDAY || today === 0;
  return {
    kind: 'shift',
    days: isWeekend ? 0 : SATURDAY - today,
    keepsTodayUntimed: true,
    listedDistances: [today === SATURDAY ? 1 : SATURDAY - today],
    text,
  };
}

/**
 * «через 2 недели в пятницу» is the first Friday from that day on, «через неделю во второй
 * вторник» the second Tuesday. The two pieces must stand side by side.
 */
export function refineByWeekday({ norm, nowParts }: PhraseContext, shift: ShiftMatch): ShiftMatch {
  const target = refiningWeekday(norm);
  if (!target) return shift;
  const start = norm.indexOf(shift.text);
  const end = start + shift.text.length;
  const between =
    start < target.start ? norm.slice(end, target.start) : norm.slice(target.end, start);
  if (!ADJACENT.test(between)) return shift;

  const shifted = (nowParts.weekday + shift.days) % 7;
  const toWeekday = (target.weekday - shifted + 7) % 7;
  return {
    kind: 'shift',
    days: shift.days + toWeekday + target.laterWeeks * 7,
    text: norm.slice(Math.min(start, target.start), Math.max(end, target.end)),
  };
}

function refiningWeekday(norm: string): (Mention & { laterWeeks: number }) | null {
  const [mention, another] = findMentions(norm);
  if (!mention || another || WEEK_QUALIFIER.test(norm)) return null;
  if (!ORDINAL.test(norm)) return mention.determiner ? null : { ...mention, laterWeeks: 0 };

  const numbered = NUMBERED.exec(norm);
  if (!numbered) return null;
  const [text, number = '', word = ''] = numbered;
  return {
    start: numbered.index,
    end: numbered.index + text.length,
    weekday: WEEKDAY_WORDS.get(word) ?? 0,
    laterWeeks: NUMBERS.indexOf(number),
  };
}

function findMentions(norm: string): Mention[] {
  if (!ANY_WEEKDAY.test(norm)) return [];
  return Array.from(norm.matchAll(MENTION), (match) => ({
    start: match.index,
    end: match.index + match[0].length,
    determiner: match[1],
    weekday: WEEKDAY_WORDS.get(match[2] ?? '') ?? 0,
  }));
}
