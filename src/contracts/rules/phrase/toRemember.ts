import { isRequest } from './language/requests';
import { isInfinitive } from './language/title';
import { normalizePhrase, wholeWords, wordsOf } from './language/words';

const POLITE = '(?:,?\\s+(?:пожалуйста|плиз|это|себе))*';
// «Запомнить стих» is a task.
const ORDER_FIRST = new RegExp(
  '^(?:прошу\\s+запомнить|запомни(?:те)?|запомнить(?=\\s*:|\\s+что\\s)|име(?:й|йте)\\s+в\\s?виду|для\\s+памяти|довожу\\s+до\\s+сведения)' +
    `${POLITE}(?:[\\s:,—-]+(?:что\\s+)?|$)`,
);
const ORDER_LAST = new RegExp(
  `(?<![\\s,.;—-])[\\s,.;—-]+(?:прошу\\s+запомнить|запомни(?:те)?)${POLITE}[.!]*$`,
);

/**
 * «Запомни: ключ у соседки», «ключ у соседки, запомни»: only the fact. Null for any other phrase.
 */
export function factToRemember(phrase: string): string | null {
  const norm = normalizePhrase(phrase);
  if (!/помни|виду|памяти|сведен/.test(norm)) return null;
  const first = ORDER_FIRST.exec(norm);
  if (first) return phrase.slice(first[0].length);
  const last = norm.search(ORDER_LAST);
  return last > 0 ? phrase.slice(0, last) : null;
}

const TRAIT = wholeWords(
  'аллергия|непереносимость|группа крови|размер|не (?:ест|пьет|любит|переносит)|' +
    'любит|обожает|ненавидит|боится|(?:ест|пьет)(?= (?:[а-я]+ )?без | только )',
);

/**
 * The first words of «у Лёвы аллергия на кошек», «размер обуви Лёвы 34», «Анна ест без лактозы».
 * If they name a member of the family, the phrase is a fact that holds for more than today.
 */
export const whoseTrait = (norm: string): string | undefined =>
  TRAIT.test(norm) && !norm.endsWith('?')
    ? /^размер.*\d|^(?:у )?[а-я]+/.exec(norm)?.[0]
    : undefined;

const REFERENCE = new RegExp(
  '^(?:(?:(?:коды?|пароль|размеры?|адрес)(?![а-я])|номера?\\s[а-я]).*(?:[\\da-z]|[:—–]\\s*\\S)|' +
    // «Показания счётчиков 20-25» is when to send them.
    'показани[ея]\\s.*(?:\\d{3}|:\\s*\\d))',
  's',
);
/** «Тел. мастера 8 916 123-45-67», «паспорт Кости 4510 123456» */
const NUMBERED =
  /^(?:тел(?:\.|ефон)?|паспорт|снилс|полис|инн|лицевой счет)\s[а-я\s:—-]*\+?(?:\d[\s()-]*){8,}[.!]*$/;
const MEASURED = /^(?:у\s[а-я]+\s)?(?:давление|температура|пульс|вес|рост)\s(?:[а-я]+\s){0,2}\d{2}/;

/** «Давление утром 140 на 90» is a measurement: neither a time nor a task. */
export const isMeasured = (phrase: string): boolean => MEASURED.test(normalizePhrase(phrase));

const RECIPE =
  /^рецепт\s(?!(?:на|от|у|для|в)\s)[а-я ]+(?::\s|\n)(?!(?:забрать|продлить|получить|спросить)(?![а-я]))/;
const hasVerb = (phrase: string) =>
  wordsOf(phrase).some((word) => isInfinitive(word) || isRequest(word));

/** «Код домофона — 7314», «рецепт блинов: взбить 2 яйца»: something to look up later. */
export function isReference(phrase: string): boolean {
  const norm = normalizePhrase(phrase);
  return RECIPE.test(norm) || (REFERENCE.test(norm) && !wordsOf(phrase).some(isInfinitive));
}

/** The same for a long number. Not for a phrase with a day of its own. */
export const isNumberToKeep = (phrase: string): boolean =>
  NUMBERED.test(normalizePhrase(phrase)) && !hasVerb(phrase);
