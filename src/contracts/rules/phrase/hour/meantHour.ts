import { clauseAround, DAY_MARK } from '../language/pieces';
import { EVENING, MORNING, type TimeMatch, wholeWords } from '../language/words';

// Hours up to six, said without a part of the day, are meant for the afternoon.
const SMALL_HOUR = 6;

const SCHOOL = '(?:школа|сад(?:ик)?|работа)';
/** «школа в 9», «в 8:30 школа», but not «тренировка в 7 школа Тодес» */
const SCHOOL_AT = `${SCHOOL} [вкс] \\d|(?:[вкс] [\\d:]+|\\d:\\d+) ${SCHOOL}(?<=\\d[^\\d:].*\\d.*)`;
const SCHOOL_NEXT =
  'в школу|в сад(?:ик)?|на (?:работу|учебу)|(?:до|перед) (?:школ|сад|работ|урок)[а-я]*|' +
  `(?:потом|затем) (?:${SCHOOL}|уроки)|${SCHOOL_AT}`;
/** «Тренировка завтра в 7, потом в школу», «стрижка в 8 перед работой», «стрижка в 8, школа в 9» */
export const BEFORE_SCHOOL = wholeWords(SCHOOL_NEXT);
/** Children come home in the evening, trains arrive in the morning. */
const BEFORE_SCHOOL_OR_ARRIVING = wholeWords(
  `${SCHOOL_NEXT}|(?:вокзал|аэропорт|поезд|самолет|анализ)[а-я]*`,
);

// The last hour that means the evening next to these words: «концерт в 8» is at 20:00, but
// children's concerts begin at ten in the morning. Applies only in the clause of the hour, and not
// to things that are bought or prepared for dinner.
const IN_EVENING = (
  [
    ['(?<!(?:на|к|для|до|после|перед)\\s)(?:ужин|сериал|лечь|спать|отбой|бар|вечеринка)', 11],
    ['(?<!(?:на|к|для|до|после|перед)\\s)кино', 9],
    // «концерт в 8», but not «погладить рубашку на концерт в 8»
    [
      '(?<!(?:к|для|до|после|перед|[а-я]т[ьи]\\s[а-я]+\\sна)\\s)(?:концерт|спектакль|балет|театр|баня|баню|сауна|сауну)',
      8,
    ],
    [
      'гости|гостях|свидание|ресторан[а-я]?|корпоратив|банкет|встреча с (?:подруг|друз|друг|девочк|девчонк|одноклассни|однокурсни)[а-я]*',
      8,
    ],
    ['забрать|забери|заберу', 7, BEFORE_SCHOOL_OR_ARRIVING],
    [
      '(?:маникюр|педикюр|парикмахер|косметолог|барбер|шугаринг|эпиляци|солярий)[а-я]*|стрижк[ауеи]|постричься|брови|ресницы|ногти',
      8,
      BEFORE_SCHOOL,
    ],
    [
      'собрание(?!\\s(?:отдел|коллектив|бригад))|родительское|день рождения|др|днюха|праздник|репетици[яию]',
      7,
    ],
    ['тренировк[аиу]|танцы|массаж', 7, BEFORE_SCHOOL],
  ] satisfies [words: string, lastHour: number, unless?: RegExp][]
).map(([words, lastHour, unless]) => ({ words: wholeWords(words), lastHour, unless }));
const IN_MORNING =
  /(?<![а-я])(?:встать|вставать|встаем|подъем|проснуться|разбуди(?:ть|те)?|будить|будильник|завтрак|рассвет|рыбалк[ауе])(?![а-я])/;

const DAYPART = `(${MORNING}|днем(?!\\s+рожден)|${EVENING}|ночью)`;
const ANY_DAYPART = /утр|дн[ея]|вечер|ноч/;
const DAYPART_BEFORE = new RegExp(`(?<![а-я]|\\sи\\s)${DAYPART}\\s+(?:в\\s+)?$`);
const DAYPART_AFTER = new RegExp(
  `^\\s+(?:(утра|дня|вечера?|ночи)|${DAYPART})(?![а-я]|\\s+и\\s+${DAYPART})`,
);
const NIGHT_SHIFT = `(в ночь (?:со? )?${DAY_MARK}|(?:в|на) ночь|ночн(?:ая|ую|ой) смен[аыеу]|ночное дежурство)`;
/** «вечером позвонить маме в 9», «в 9 позвонить маме вечером», but not «в 9 врач, вечером кино» */
const DAYPART_EARLIER = new RegExp(`(?<![а-я])(?:${DAYPART}|${NIGHT_SHIFT})(?![а-я])[^,;.]*$`);
const DAYPART_LAST = new RegExp(
  `^[^,;.]*(?<![а-я]|\\sи\\s)(?:${DAYPART}|${NIGHT_SHIFT}(?:${DAY_MARK}+\\sна\\s[а-я]+)?)[^а-я\\d]*$`,
);

/** «ужин в 7» and «ужин в 7:30» are in the evening. */
export function hourOfActivity({ 0: text, index, input }: RegExpExecArray, hour: number): number {
  if (hour <= SMALL_HOUR || hour > 11) return hour;
  const clause = clauseAround(text, input, index);
  const isEvening = IN_EVENING.some(
    ({ words, lastHour, unless }) => hour <= lastHour && words.test(clause) && !unless?.test(input),
  );
  return isEvening ? hour + 12 : hour;
}

/** «в 3» is in the afternoon, «встать в 5» in the morning. */
function meantHour(match: RegExpExecArray, hour: number): number {
  if (hour === 0 || IN_MORNING.test(match.input)) return hour;
  return hourOfActivity(match, spokenHour(hour));
}

/**
 * «вечером в 7», «встать в половине шестого»: the words around a time tell which half of the day is
 * meant.
 */
export function meantTime(match: RegExpExecArray, hour: number, minute = 0): TimeMatch {
  const { 0: text, input } = match;
  const meant = meantHour(match, hour);
  const mayBeEvening = meant > SMALL_HOUR && meant < 12 && !IN_MORNING.test(input);
  return withDaypart(match, hour, minute) ?? { hour: meant, minute, text, mayBeEvening };
}

export function spokenHour(hour: number, daypart?: string): number {
  if (daypart === 'утра') return hour === 12 ? 0 : hour;
  if (daypart) return hourIn(daypart, hour).hour;
  return hour <= SMALL_HOUR ? hour + 12 : hour;
}

/**
 * «вечером в 7», «в 7:30 вечера»: a part of the day in the phrase tells whether 7:00 or 19:00 is
 * meant.
 */
export function withDaypart(match: RegExpExecArray, hour: number, minute = 0): TimeMatch | null {
  const { 0: digits, index, input } = match;
  if (!ANY_DAYPART.test(input)) return null;
  const after = DAYPART_AFTER.exec(input.slice(index + digits.length));
  const said = after ?? DAYPART_BEFORE.exec(input.slice(0, index));
  if (hour > 23) return null;
  if (said) {
    const text = after ? digits + said[0] : said[0] + digits;
    return { ...hourIn(said[1] ?? said[2], hour), minute, text };
  }
  const apart =
    DAYPART_EARLIER.exec(input.slice(0, index)) ??
    DAYPART_LAST.exec(input.slice(index + digits.length));
  return apart && { ...hourIn(apart[1] ?? apart[2], hour), minute, text: digits };
}

/** «днём в 11» is before noon, «в 7 дня» after it, and «ночью в 11» before midnight. */
function hourIn(daypart = '', hour: number): Pick<TimeMatch, 'hour' | 'isNight'> {
  if (daypart.includes('ноч')) {
    // «В ночь к 6» is when a night shift begins, «ночью в 6» and «в 6 ночи» when it ends.
    const isLate = hour > (/^ноч[иь]/.test(daypart) ? 7 : 4) && hour < 12;
    // «В ночь с пятницы на субботу в 2» is on Saturday.
    const isNight = (daypart === 'ночью' || daypart.endsWith(DAY_MARK)) && !isLate && hour <= 12;
    return { hour: isLate ? hour + 12 : hour === 12 ? 0 : hour, isNight };
  }
  const lastLateHour = daypart.includes('вечер') ? 11 : daypart.startsWith('дн') ? 8 : 0;
  return { hour: hour >= 1 && hour <= lastLateHour ? hour + 12 : hour };
}
