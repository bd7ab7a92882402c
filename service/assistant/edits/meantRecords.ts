import { normalizePhrase, wholeWords, wordsOf } from '@/contracts/rules/phrase/language/words';
import { isShoppingList } from '@/contracts/rules/phrase/shopping/purchaseItems';
import { splitGoods } from '@/contracts/rules/phrase/shopping/splitGoods';
import { getZonedParts } from '@/contracts/rules/zonedTime';
import { type Heard, whenIn } from '../words/heard';
import { isReportOf, isSameWord } from '../words/sameWord';
import type { OpenRecord } from './candidates';
import { kindIn, type Mark, marksIn, subjectsOf } from './described';
import { isOn, meantDays } from './meantDays';

// Finds the records that a message means, for editing, ticking, cancelling and deleting. A record
// fits if everything that was said about it does: the thing, the person and the day.

const ALL = /^(?:вс[её]|все[хй]|весь)(?=\s|$)/i;
const RECORDS = /(?:^|\s)(?:дела|записи|события)(?=\s|$)/i;

function isAtClock({ startsAt, hasExplicitTime }: OpenRecord, at: Date, zone: string) {
  if (!startsAt || !hasExplicitTime) return false;
  const [its, said] = [getZonedParts(startsAt, zone), getZonedParts(at, zone)];
  return its.hour === said.hour && its.minute === said.minute;
}

/** Not the name of a member. */
const isThing = ({ personIds }: Mark) => personIds.length === 0;

type Fit = {
  one: OpenRecord;
  /** The share of the message's words that the title contains, 0 to 1. */
  share: number;
  /** Everything that was said fits the record, and its main word was said. */
  isExact: boolean;
};

function fitOf(one: OpenRecord, marks: Mark[], isAll: boolean, heard: Heard): Fit | null {
  const title = wordsOf(one.title);
  const holds = ({ word }: Mark) =>
    title.some((its) => isSameWord(word, its) || isReportOf(word, its));
  const isTheirs = ({ personIds, isAimedAt }: Mark) =>
    !isAimedAt && personIds.some((id) => one.participantIds.includes(id));
  const isForOther = marks.some(
    (mark) => mark.personIds.length > 0 && !holds(mark) && !isTheirs(mark),
  );
  // A purchase doesn't tell whom it is for.
  if (isForOther && one.kind !== 'PURCHASE') return null;
  const things = marks.filter(isThing);
  // «Всё у Лизы» means what she takes part in, not a present for her.
  if (things.length === 0 && isAll) {
    return marks.every(isTheirs) ? { one, share: 1, isExact: true } : null;
  }
  const held = things.filter(holds);
  if (held.length === 0 && things.length > 0) return null;
  const subjects = subjectsOf(one.title, heard);
  const isNamed = subjects.every((its) => marks.some(({ word }) => isSameWord(word, its)));
  const isNear = held.some(({ word }) => title.some((its) => isSameWord(word, its)));
  if (!isNear && !isNamed) return null;
  return {
    one,
    share: held.length / (things.length || 1),
    isExact: !isForOther && held.length === things.length && (isNamed || one.kind === 'NOTE'),
  };
}

type Meant = {
  found: OpenRecord[];
  /** False: these are only the nearest records, which `share` of the words fit. */
  isExact: boolean;
  share: number;
  isAll: boolean;
  /** A thing was named, not only a day or a person. */
  isNamed: boolean;
  /** «На этой неделе бассейн отменили» may mean either of two lessons: only the member knows. */
  isVague: boolean;
  /** These are all lessons of a series on the days that were named: «танцев на этой неделе нет». */
  isSeries: boolean;
  /** A record with this name, though perhaps on another day. */
  namesake?: OpenRecord;
};

/** «Всё у меня», «все мои задачи» */
const MINE = wholeWords('у меня|мо[ийе]|моих');

const isMine = ({ kind, participantIds }: OpenRecord, { me }: Heard) =>
  (kind !== 'EVENT' && kind !== 'TASK') || participantIds.includes(me.id);

const EXCEPT = /,?\s(?:кроме|но без)\s/i;

export function meantRecords(said: string, open: OpenRecord[], heard: Heard): Meant {
  const [most = '', except] = said.split(EXCEPT);
  if (!except) return describedBy(most, open, heard);
  const lookOf = ({ title, startsAt }: OpenRecord) =>
    `${title} ${startsAt && getZonedParts(startsAt, heard.timeZone).weekday}`;
  // «Кроме четверга» excludes all Thursdays.
  const left = describedBy(except, open, heard);
  // «Всё, кроме стоматолога завтра» is about tomorrow.
  const [day = ''] =
    (left.isNamed && !whenIn(most, heard) && whenIn(except, heard)?.fragments) || [];
  const meant = describedBy(`${most} ${day}`, open, heard);
  // «Купила всё, кроме сметаны», which isn't on the list
  if (left.found.length === 0 && open.every(({ kind }) => kind === 'PURCHASE')) return meant;
  const spared = left.found.map(lookOf);
  const found = meant.found.filter((one) => !spared.includes(lookOf(one)));
  return { ...meant, found, isExact: meant.isExact && left.isExact && spared.length > 0 };
}

function describedBy(said: string, open: OpenRecord[], heard: Heard): Meant {
  const { among, isDated, isOtherHour, ...told } = narrowed(said, open, heard);
  const { name, marks, isAll, isNamed, isSeveral } = told;
  if (marks.length === 0) {
    const found = isAll || isDated ? among : [];
    return { found, isExact: true, share: 1, isAll, isNamed, isVague: true, isSeries: false };
  }

  const whole = namedAmong(among, marks, isAll, heard);
  const each = whole.isExact || isAll || isOtherHour ? null : eachNamed(name, among, heard);
  const found = each ?? whole.found;
  const [{ seriesId } = {}] = found;
  const anyDay = namedAmong(open, marks, isAll, heard);
  return {
    found,
    isExact: each !== null || (whole.isExact && !isOtherHour),
    share: each ? 1 : whole.share,
    isAll: isAll || each !== null,
    isNamed,
    isVague: !isNamed || (isSeveral && found.length > 1),
    isSeries: isSeveral && found.every((one) => one.seriesId && one.seriesId === seriesId),
    namesake: isNamed && anyDay.isExact ? anyDay.found[0] : undefined,
  };
}

/** The records on the days and at the hour that were said, and the words that are left: a name. */
function narrowed(said: string, open: OpenRecord[], heard: Heard) {
  const { when, rest: name, isUntil, isSeveral, isThen } = meantDays(said, heard);
  const marks = marksIn(name, heard);
  const isNamed = marks.some(isThing);
  const isAll = isUntil || ALL.test(said);
  // «Перенеси всё на завтра» means today's records. «Удали все задачи» and «все дела Лизы» mean
  // those of any day.
  const isAnyDay = kindIn(name) !== undefined || (marks.length > 0 && RECORDS.test(name));
  const isToday = isAll && !isNamed && !isAnyDay && open.some(({ startsAt }) => startsAt);
  const isMeantDay = isThen ?? ((one: OpenRecord) => !isToday || isOn(one, heard.now, heard));
  const isOnlyMine = (isAll || !isNamed) && MINE.test(normalizePhrase(said));
  const ofDay = open.filter((one) => isMeantDay(one) && (!isOnlyMine || isMine(one, heard)));
  const atClock = when?.hasTime
    ? ofDay.filter((one) => isAtClock(one, when.startsAt, heard.timeZone))
    : [];
  return {
    among: atClock.length > 0 ? atClock : ofDay,
    name,
    marks,
    isAll,
    isNamed,
    isDated: when !== null || isThen !== null,
    // «Бассейн в 18» isn't the lesson at 17:30.
    isOtherHour: when?.hasTime === true && atClock.length === 0,
    isSeveral,
  };
}

/**
 * «Молоко и хлеб» means both, unless a record has exactly this name. A shopping list needn't have all
 * that is named.
 */
function eachNamed(name: string, among: OpenRecord[], heard: Heard): OpenRecord[] | null {
  const names = name.split(/,\s*|\sи\s/).flatMap(splitGoods);
  const parts = names.map((part) => ({
    ...namedAmong(among, marksIn(part, heard), false, heard),
    isGoods: isShoppingList(part),
  }));
  const named = parts.filter(({ isExact }) => isExact);
  const isList =
    named.length > 0 &&
    among.every(({ kind }) => kind === 'PURCHASE') &&
    parts.every(({ isExact, isGoods, found }) => isExact || (isGoods && found.length === 0));
  const isEach = parts.length > 1 && (isList || named.length === parts.length);
  return isEach ? named.flatMap(({ found }) => found[0] ?? []) : null;
}

/** The records that contain everything that was said, or else the nearest ones. */
function namedAmong(among: OpenRecord[], marks: Mark[], isAll: boolean, heard: Heard) {
  const fits = among.flatMap((one) => fitOf(one, marks, isAll, heard) ?? []);
  const exact = fits.filter(({ isExact }) => isExact);
  const best = Math.max(...fits.map(({ share }) => share));
  const found = exact.length > 0 ? exact : fits.filter(({ share }) => share === best);
  return { found: found.map(({ one }) => one), isExact: exact.length > 0, share: best };
}
