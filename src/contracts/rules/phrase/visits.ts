import { isAppointment } from './language/appointments';
import { GOES_ON } from './language/counted';
import { normalizePhrase, wordsOf } from './language/words';
import { type Called, peopleIn } from './people/people';

const AT_HOUR =
  '(?<![а-я\\d:.])(?:в\\s\\d{1,2}(?:[:.][0-5]\\d)?|\\d{1,2}:[0-5]\\d)(?:\\s(?:утра|дня|вечера))?';
const HOURS = new RegExp(`${AT_HOUR}(?!${GOES_ON})`, 'g');
/** «…, логопед в 17», «… и в 17 у Лёвы футбол» */
const ANOTHER = new RegExp(
  `(?:[,;]\\s(?:[аи]\\s)?|\\s[аи]\\s|\\n(?!\\s))(?=(?:[а-я]+\\s){0,3}${AT_HOUR}(?:\\s[а-я]+){0,3}$)`,
);
const NOT_ONCE = /^напомни|кажд|(?<![а-я])по\s/;

/** «Логопед в 17», «в 18 у Лёвы футбол», but neither «хор приходит к 16» nor «быть дома в 17» */
function isVisit(part: string, family: readonly Called[]): boolean {
  const what = normalizePhrase(part).replace(HOURS, ' ');
  const words = wordsOf(what).filter(
    (word) => word !== 'у' && peopleIn(word, family).named.length === 0,
  );
  const [visit = '', more] = words;
  // «Врач в 10, приём в 10:20» is one visit.
  const isOther = more === undefined && isAppointment(visit) && !/^(?:прием|запись)$/.test(visit);
  return isOther && what !== normalizePhrase(part);
}

/**
 * «Завтра врач в 9, логопед в 17» → завтра врач в 9, логопед в 17: each has its own hour, and the day
 * holds for both. Null unless nothing else is said about the second.
 */
export function splitVisits(phrase: string, family: readonly Called[]): string[] | null {
  const norm = normalizePhrase(phrase);
  const joint = ANOTHER.exec(norm);
  if (!joint || NOT_ONCE.test(norm)) return null;
  const end = joint.index + joint[0].length;
  const [first, second] = [norm.slice(0, joint.index), norm.slice(end)];
  const [isNamed, isOther] = [first, second].map((part) => peopleIn(part, family).named.length > 0);
  // After «у Лизы врач в 13», «танцы в 15» may be hers or not.
  const hours = first.match(HOURS) ?? [];
  if ((isNamed && !isOther) || hours.length === 0 || !isVisit(second, family)) return null;
  const before = splitVisits(phrase.slice(0, joint.index), family);
  // «Физио в 10, лфк в 11, массаж в 12»: the first two can't be told apart.
  if (!before && hours.length > 1) return null;
  return [...(before ?? [phrase.slice(0, joint.index)]), phrase.slice(end)];
}
