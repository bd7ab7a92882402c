import { capitalize } from '../capitalize';
import { placeOf } from './pieces';
import { isRequest } from './requests';
import { normalizePhrase, singleSpaced, wordsOf } from './words';

/** Stands where a piece was, until the gap is closed. */
const CUT = '\uFFFC';

// «на завтра», «до 12 марта», «в ближайшую субботу»: what leads to a piece goes with it.
// A capital counts only at the very start, so «витамин С завтра» keeps its name.
const LEAD_IN =
  /(?:^(?:Во?|Ко?|Со?|На|До)|(?<!\S)(?:во?|ко?|со?|на|до))\s+(?:(?:эт|ближайш)[а-я]{1,2}\s+)?$/;
// «ровно в 9», «часов в 5», «не позже пятницы», «начиная с 15 марта»
const ROUGHLY =
  /(?<!\S)(?:ровно|около|примерно|где-то|(?<!\d\s)час(?:ов|а|ам|иков|икам)|не поз(?:же|днее)|начиная)\s+(?:(?:во?|ко?|со?)\s+)?$/i;
const AFTER = /(?<![а-я])после\s+$/i;
const OWN_PREPOSITION = /^(?:во?|ко?|со|на|до|по|через)\s/;

// The look-behind keeps a long row of dashes from being walked once for each of them.
const OUTER_SEPARATORS = /^[ ,.;:—–-]+|(?<![ ,.;:—–-])[ ,.;:—–-]+$/g;

/** « , врач  у Аси. » → «Врач у Аси» */
export const tidyTitle = (text: string): string =>
  capitalize(singleSpaced(text).replace(OUTER_SEPARATORS, ''));

/**
 * The title that is left of a text without the pieces that named its day, time or repeat.
 * They are looked up in `norm`, which has the text's positions; they may overlap.
 */
export function titleWithout(text: string, pieces: string[], norm = normalizePhrase(text)): string {
  let rest = text;
  for (const piece of pieces) {
    const at = placeOf(piece, norm);
    if (at < 0) continue;
    const before = text.slice(0, at);
    // «После 20 марта» means no day in particular.
    if (AFTER.test(before)) continue;
    const leadIn =
      ROUGHLY.exec(before) ?? (OWN_PREPOSITION.test(piece) ? null : LEAD_IN.exec(before));
    const from = leadIn?.index ?? at;
    const to = at + piece.length;
    rest = rest.slice(0, from) + CUT.repeat(to - from) + rest.slice(to);
  }
  return tidyTitle(closeGaps(rest));
}

/**
 * «врач, завтра, в 10, кабинет 5», «вылет — 2.01, терминал B» and «врач (завтра)» keep no marks
 * around nothing.
 */
const closeGaps = (text: string): string =>
  singleSpaced(text)
    .replace(/ ?\uFFFC[ \uFFFC]*/g, CUT)
    .replace(/(?:[,:]| [—–-])?\uFFFC(?=[,.;!)])/g, '')
    .replace(/\s?\(\)/g, CUT)
    .replaceAll(CUT, ' ');

/** «Создай встречу с учителем» is about «Встреча с учителем». */
export const asNamed = (title: string) =>
  title.replace(
    /^(?!меню)([а-яё]{2,}[^ь\s])([ую])(?![а-яё])/i,
    (_, stem, end) => stem + (end === 'у' ? 'а' : 'я'),
  );

const SHORT_INFINITIVES = ['мыть', 'пить', 'шить', 'брить', 'дать', 'лечь'];
const SHORTEST_INFINITIVE = 5;

export const isInfinitive = (word: string): boolean =>
  SHORT_INFINITIVES.includes(word) ||
  (word.length >= SHORTEST_INFINITIVE &&
    /(?:ть|ти|чь)(?:ся)?$/.test(word) &&
    !/ост[ьи]$|^насти$/.test(word));

// «Мне форму погладить», «в школу принести клей»
const LEADS =
  /^(?:(?:мне|нам|надо|нужно|необходимо|прошу)\s+)*(?:(?:во?|на|для|ко?)\s+[а-яё]+\s+)?/i;
const NEEDED = /^нуж(?:ен|на|ны)$/;

/**
 * «Позвонить маме», «мне форму погладить», «Льву нужна форма», «3 литра воды взять»: to do rather than
 * somewhere to be. «Собрание, взять паспорт» is a meeting.
 */
export function soundsLikeTask(title: string): boolean {
  const count = /^\d/.test(title) ? 4 : 2;
  const [first = ''] = title.replace(LEADS, '').split(/[.,;!]/, 1);
  return (
    wordsOf(first)
      .slice(0, count)
      .some((word) => isInfinitive(word) || NEEDED.test(word)) ||
    wordsOf(title).slice(0, count).some(isRequest)
  );
}
