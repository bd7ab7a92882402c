import type { ClarificationField } from '@/contracts/chat/clarifications';
import { isPreposition } from '@/contracts/rules/phrase/language/prepositions';
import { readDatedPhrase } from '@/contracts/rules/phrase/when/datedPhrase';
import { matchRepeat } from '@/contracts/rules/phrase/when/matchRepeat';
import type { ParsedWhen } from '@/contracts/rules/phrase/when/parseWhenText';
import { firstOccurrenceFrom } from '@/contracts/rules/repeats';
import {
  addWallDays,
  dateOf,
  getZonedParts,
  MS_PER_DAY,
  MS_PER_HOUR,
  nextShownTime,
} from '@/contracts/rules/zonedTime';
import type { WallTime } from '@/time/recordForm/wallTime';
import { dayKeyOfInstant } from '@/time/wallDate';
import { UNTIL_MONTH } from '../edits/meantDays';
import {
  asTitle,
  type Heard,
  hasSubject,
  leaveOut,
  membersIn,
  nameIn,
  tellingWords,
  whenIn,
} from '../words/heard';
import { likeness } from '../words/likeness';
import { atWhen } from './atWhen';
import { endingAt, withDefaultEnd } from './drafts';
import { splitFewWeeks } from './fewWeeks';
import { readHalf, recurrenceOf, withoutHours } from './halfRead';
import { asParticipants, type DraftRecord } from './readRecord';

/**
 * The record completed with the answer. Null if the answer can't be read or is about something
 * else.
 */
export function withAnswer(
  record: DraftRecord,
  field: ClarificationField,
  answer: Heard,
): DraftRecord | null {
  if (field === 'title') return titled(record, answer);
  if (isAnything(record, field, answer)) {
    return withDefaultEnd({ ...record, missing: null }, answer.timeZone);
  }
  return field === 'seriesUntil' ? endingOn(record, answer) : startingAt(record, answer);
}

/**
 * The same, but «в 8 и в 21» becomes two records, as a record has only one hour. None if the answer
 * can't be read.
 */
export function withAnswers(
  record: DraftRecord,
  field: ClarificationField,
  answer: Heard,
): DraftRecord[] {
  const hours = field === 'startsAt' ? hoursIn(answer) : [];
  if (hours.length === 0) return [withAnswer(record, field, answer) ?? []].flat();
  const title = withoutHours(record.title, answer).text;
  const answered: DraftRecord[] = [];
  for (const text of hours) {
    const next = startingAt(answered.at(-1) ?? record, { ...answer, text, norm: text });
    if (next) answered.push({ ...next, title });
  }
  return answered;
}

/** «8, 14 и 20», «по вторникам в 17 и по четвергам в 18»: each with its hour, and nothing else. */
function hoursIn(answer: Heard): string[] {
  const pieces = answer.norm
    .split(/\s*,\s*|\sи\s/)
    .map((piece) => piece.replace(/^(?:в )?(\d{1,2})$/, 'в $1'));
  const isHour = (piece: string) => {
    const when = whenIn(piece, answer);
    const said = [...(when?.fragments ?? []), matchRepeat(piece)?.said ?? ''];
    return when?.hasTime && !hasSubject(leaveOut(piece, said), answer);
  };
  return pieces.length > 1 && pieces.every(isHour) ? pieces : [];
}

const ANYTHING =
  /^(?:(?:это|мне|нам|пока|еще) )*(?:не\s?важно|без разницы|все равно|не знаю|когда угодно|люб(?:ое|ой)|в любое время|(?:на )?(?:весь|целый) день|в течение дня|без времени|всегда|постоянно|бессрочно|без конца)(?![а-я])/;

/** «Неважно», «на весь день», «всегда»: the record needs no hour, or no last day of its own. */
export const isAnything = (
  { startsAt, missing }: DraftRecord,
  field: ClarificationField,
  { norm }: Heard,
): boolean =>
  ANYTHING.test(norm) &&
  (field === 'seriesUntil' || (field === 'startsAt' && startsAt !== null && missing !== 'day'));

export const NO_TITLE = /^(?:да|нет|ок|ага)[^а-я]*$/;

function titled(record: DraftRecord, answer: Heard): DraftRecord | null {
  const { text, norm } = answer;
  const when = whenIn(text, answer);
  // After «Завтра», the answer «врач в 9» has the time as well as the title. It may also be only
  // the time.
  const rest = when ? leaveOut(text, when.fragments) : text;
  const isMoment = when && (!rest || !when.hasDate);
  const title = isMoment ? rest : asTitle(text);
  if (!isMoment && (!title || NO_TITLE.test(norm))) return null;
  return { ...(isMoment ? atWhen(record, when, answer) : record), title: title || record.title };
}

const FEW_WORDS = 2;

/**
 * Whether the words beside a day are about something else than the record: «на кладбище с мамой»,
 * but not «после школы».
 */
function isOtherPlan(rest: string, { title }: DraftRecord, answer: Heard): boolean {
  if (hasSubject(rest, answer) && likeness(rest, title) === 0) return true;
  const others = tellingWords(rest, answer).filter(
    (word) => word.length > 2 && !isPreposition(word) && likeness(word, title) === 0,
  );
  return others.length >= FEW_WORDS;
}

const namesRepeat = (norm: string) =>
  matchRepeat(norm) !== null || splitFewWeeks(norm).intervalWeeks !== undefined;

/** What an answer says of the record's start. Null if it says nothing, or is about another plan. */
function startIn(record: DraftRecord, answer: Heard) {
  const { timeZone } = answer;
  // If only the time is missing, «18» is an hour.
  const isHour = record.startsAt && /^\d{1,2}$/.test(answer.text);
  const text = isHour ? `в ${answer.text}` : answer.text;
  const when = whenIn(text, answer);
  const half = namesRepeat(answer.norm) ? readHalf(text, answer) : null;
  const series = half?.repeat ? half : null;
  if (!when && !series) return null;
  const rest = series?.what ?? nameIn(text, answer);
  if (isOtherPlan(rest, record, answer)) return null;

  const day = series?.day ?? (when?.hasDate ? getZonedParts(when.startsAt, timeZone) : null);
  const time = when?.hasTime ? hourOf(record, text, { when, isDated: day !== null }, answer) : null;
  const at = dateOf(day ?? getZonedParts(when?.startsAt ?? answer.now, timeZone));
  const startsAt = nextShownTime({ ...at, ...time }, timeZone);
  if (!startsAt) return null;
  const start = { spans: [], ...when, startsAt, hasDate: day !== null, hasTime: time !== null };
  return { start, half };
}

function startingAt(record: DraftRecord, answer: Heard): DraftRecord | null {
  const { start, half } = startIn(record, answer) ?? {};
  if (!start) return null;
  const moved = atWhen(record, start, answer);
  const { named } = membersIn(answer);
  const repeat = half && recurrenceOf(half, answer.timeZone);
  const lastDay = record.recurrence?.endsOn ?? null;
  const isOpen = record.missing === 'day' ? !start.hasDate : !moved.hasExplicitTime;
  const known: DraftRecord = {
    ...moved,
    ...(named.length > 0 && asParticipants(named)),
    ...(repeat && { recurrence: { ...repeat, endsOn: repeat.endsOn ?? lastDay } }),
    missing: isOpen ? (record.missing ?? half?.missing) : undefined,
  };
  return known.recurrence ? onNextTurn(known, answer) : stillAhead(known, answer);
}

/**
 * The hour as it is meant of this record: «в 8» about Friday's doctor is in the morning, even if it
 * is noon now.
 */
function hourOf(
  { title, startsAt, recurrence, missing }: DraftRecord,
  text: string,
  { when, isDated }: { when: ParsedWhen; isDated: boolean },
  answer: Heard,
): WallTime {
  const dayOf = (instant: Date | string) => dayKeyOfInstant(instant, answer);
  const { hour, minute } = getZonedParts(when.startsAt, answer.timeZone);
  const isExact = /\d[:.]\d\d/.test(text);
  if (isExact || (!isDated && (!startsAt || missing === 'day'))) return { hour, minute };
  const isToday = startsAt && dayOf(startsAt) === dayOf(answer.now);
  const ownDay = recurrence ? 'каждый день' : isToday ? 'сегодня' : 'завтра';
  const said = isDated ? text : `${ownDay} ${text}`;
  const whole = `${said} ${withoutHours(title, answer).text}`;
  const read = readDatedPhrase(whole, answer) ?? readDatedPhrase(said, answer);
  return read?.time ?? { hour, minute };
}

/**
 * The series from its first turn that is still ahead. It gets a last day, too: a second question
 * would be too much.
 */
export function onNextTurn(record: DraftRecord, { now, timeZone }: Heard): DraftRecord {
  const { startsAt, recurrence, hasExplicitTime } = record;
  if (!startsAt || !recurrence) return record;
  const { hour, minute, ...day } = getZonedParts(startsAt, timeZone);
  const timeMinutes = hasExplicitTime ? hour * 60 + minute : null;
  const rule = { weekdays: recurrence.weekdays, cadence: null, endsOn: null, timeMinutes };
  const isOver = hasExplicitTime && new Date(startsAt) <= now;
  const first = firstOccurrenceFrom(rule, isOver ? addWallDays(day, 1) : day, timeZone);
  return withDefaultEnd(first ? { ...record, startsAt: first.toISOString() } : record, timeZone);
}

/** «В 7», said at noon about a meeting today, is seven in the evening. */
function stillAhead(record: DraftRecord, { now, timeZone }: Heard): DraftRecord {
  const { startsAt, hasExplicitTime } = record;
  if (!startsAt || !hasExplicitTime || new Date(startsAt) >= now) return record;
  const later = new Date(Date.parse(startsAt) + 12 * MS_PER_HOUR);
  const isSameDay =
    dayKeyOfInstant(later, { timeZone }) === dayKeyOfInstant(startsAt, { timeZone });
  return isSameDay && later > now ? { ...record, startsAt: later.toISOString() } : record;
}

function endingOn(record: DraftRecord, answer: Heard): DraftRecord | null {
  const { text, now, timeZone } = answer;
  const day = text.replace(UNTIL_MONTH, '1 ');
  const when = whenIn(day, answer);
  if (!when?.hasDate) return null;
  const rest = leaveOut(day, when.fragments);
  // A last day has no hour: «в субботу утром на дачу» is another plan.
  if ((rest && when.hasTime) || isOtherPlan(rest, record, answer)) return null;
  const dayOf = (instant: Date | string) => dayKeyOfInstant(instant, { timeZone });
  // «До июня»: May is the last month.
  const last = day === text ? when.startsAt : new Date(when.startsAt.getTime() - MS_PER_DAY);
  return dayOf(when.startsAt) >= dayOf(record.startsAt ?? now) ? endingAt(record, last) : null;
}
