import { capitalize } from '../../capitalize';
import { FILLING } from './filling';
import { placeOf } from './pieces';
import { isPreposition } from './prepositions';
import { isRequest } from './requests';
import { normalizePhrase, singleSpaced, wordsOf } from './words';

/** Placeholder for a piece that was cut out, until `closeGaps` removes it. */
const CUT = '\uFFFC';

// «на завтра», «до 12 марта», «в ближайшую субботу»: the words that lead to a piece are cut out
// with it. Capitals only at the very start, so that «витамин С завтра» keeps its name.
const LEAD_IN =
  /(?:^(?:Во?|Ко?|Со?|На|До)|(?<!\S)(?:во?|ко?|со?|на|до))\s+(?:(?:эт|ближайш)[а-я]{1,2}\s+)?$/;
// «ровно в 9», «часов в 5», «не позже пятницы», «начиная с 15 марта»
const ROUGHLY =
  /(?<!\S)(?:ровно|около|примерно|где-то|(?<!\d\s)час(?:ов|а|ам|иков|икам)|не поз(?:же|днее)|начиная)\s+(?:(?:во?|ко?|со?)\s+)?$/i;
const AFTER = /(?<![а-я])после\s+$/i;
const OWN_PREPOSITION = /^(?:во?|ко?|со|на|до|по|через)\s/;

// Without the look-behind, a long row of dashes would take quadratic time.
const OUTER_SEPARATORS = /^[ ,.;:—–-]+|(?<![ ,.;:—–-])[ ,.;:—–-]+$/g;

/** « , врач  у Аси. » → «Врач у Аси» */
export const tidyTitle = (text: string): string =>
  capitalize(singleSpaced(text).replace(OUTER_SEPARATORS, ''));

/**
 * The title: the text without the pieces that named its day, time or repeat. They are looked up in
 * `norm`, whose positions match the text's, and may overlap. `kept` stays, even inside a piece.
 */
export function titleWithout(
  text: string,
  pieces: string[],
  norm = normalizePhrase(text),
  kept = '',
): string {
  let rest = text;
  // In a phrase in capitals, «НА» leads to a piece, too.
  const textBefore = (at: number) => {
    const before = text.slice(0, at);
    return /[а-яё]|ВИТАМИН С $/.test(before) ? before : norm.slice(0, at);
  };
  for (const piece of pieces) {
    const at = placeOf(piece, norm);
    if (at < 0) continue;
    const before = textBefore(at);
    // «После 20 марта» names no particular day.
    if (AFTER.test(before)) continue;
    const leadIn =
      ROUGHLY.exec(before) ?? (OWN_PREPOSITION.test(piece) ? null : LEAD_IN.exec(before));
    const from = leadIn?.index ?? at;
    const to = at + piece.length;
    rest = rest.slice(0, from) + CUT.repeat(to - from) + rest.slice(to);
  }
  const keptAt = Math.max(placeOf(kept, norm), 0);
  // «на субботу и воскресенье», with its preposition
  const start = LEAD_IN.exec(textBefore(keptAt))?.index ?? keptAt;
  const end = keptAt + kept.length;
  return tidyTitle(closeGaps(rest.slice(0, start) + text.slice(start, end) + rest.slice(end)));
}

/**
 * Closes the gaps and removes the punctuation that belonged to them, as in «врач, завтра, в 10,
 * кабинет 5», «вылет — 2.01, терминал B» and «врач (завтра)».
 */
const closeGaps = (text: string): string =>
  singleSpaced(text)
    .replace(/ ?\uFFFC[ \uFFFC]*/g, CUT)
    .replace(/(?:[,:]| [—–-])?\uFFFC(?=[,.;!)])/g, '')
    .replace(/\s?\(\)/g, CUT)
    .replaceAll(CUT, ' ');

const NOMINATIVE: Record<string, string> = { у: 'а', ю: 'я', У: 'А', Ю: 'Я' };

const ACCUSATIVE = /^(?!меню)(?:[а-яё]+[ую]ю\s)*[а-яё]{2,}[^ь\s][ую](?![а-яё])/i;

/** «встречу с учителем» → «встреча с учителем», «новую смену» → «новая смена», after «Создай» */
export const asNamed = (title: string) =>
  title.replace(ACCUSATIVE, (words) =>
    words.replace(/[ую]{1,2}(?![а-яё])/gi, (ending) =>
      Array.from(ending, (letter) => NOMINATIVE[letter]).join(''),
    ),
  );

const SHORT_INFINITIVES = ['мыть', 'пить', 'шить', 'брить', 'дать', 'лечь', 'идти', 'уйти'];
const SHORTEST_INFINITIVE = 5;
// «Ногти в субботу в 12» is an event, and «десять яиц» are bought.
const NO_INFINITIVES = new Set(
  (
    'насти кровать скатерть шерсть кисть кисти сласти снасти части запчасти память печать мелочь ' +
    'ногти локти часть четверть почти опять шесть шести девять десять двадцать тридцать двести ' +
    'тольятти граффити спагетти смерти'
  ).split(' '),
);

export const isInfinitive = (word: string): boolean =>
  SHORT_INFINITIVES.includes(word) ||
  (word.length >= SHORTEST_INFINITIVE &&
    /(?:ть|ти|чь)(?:ся)?$/.test(word) &&
    !/ост[ьи]$/.test(word) &&
    !NO_INFINITIVES.has(word));

// «Мне форму погладить», «в школу принести клей», «ой, сдать кровь»
const LEADS = new RegExp(
  `^(?:(?:(?:${FILLING}|ещё|внимание|важно)[,!]?|мне|нам|надо|нужно|необходимо|прошу)\\s+)*(?:(?:во?|на|для|ко?)\\s+[а-яё]+\\s+)?`,
  'i',
);
const NEEDED = /^нуж(?:ен|на|ны)$/;
// «После работы забрать костюм», «за интернет заплатить», «мама просила купить клей»
const BEFORE_VERB = new RegExp(
  '^(?:(?:надо|нужно|[а-я]+ прос(?:ила?|ит)|с (?:утра|работы)|' +
    '(?:во?|на|для|ко?|до|после|перед|по|из|за) [а-я]+(?: домой)?) )+(?=([а-я]+))',
);
/** «Едем встречать бабушку», «приедут смотреть окна», but «еду забрать посылку» */
const GOING = /^(?:по|при|за)?[еий]?д(?:ем|ет|ут)$/;

/**
 * Whether the title is a task rather than an event: «Позвонить маме», «мне форму погладить», «Льву
 * нужна форма», «3 литра воды взять». «Собрание, взять паспорт» is an event.
 */
export function soundsLikeTask(title: string): boolean {
  const count = /^\d/.test(title) ? 4 : 2;
  const [first = ''] = title.replace(LEADS, '').split(/[.,;!(]/, 1);
  const words = wordsOf(first);
  if (GOING.test(words[0] ?? '')) return false;
  return (
    words.slice(0, count).some((word) => isInfinitive(word) || NEEDED.test(word)) ||
    isInfinitive(BEFORE_VERB.exec(normalizePhrase(title))?.[1] ?? '') ||
    wordsOf(title).slice(0, count).some(isRequest)
  );
}

/** How words begin that make a plan of the verb behind them: «курьер должен приехать». */
const PLANNING = (
  'еду еде иду иде приед прид поед пойд заед зайд приезж приход уезж ушел ушл остан остаю остае ' +
  'буду буде долж може могу смож смог хоч хот обеща соглас начина собира реши договор сказал записал просил зовут нельзя'
).split(' ');
/** «С мамой гулять», «у кота прививка паспорт взять», «бабушка лёву забрать» */
const OF_OTHERS =
  /^(?:со?\s(?!утра|работы)|у\s|(?:баб(?:ушк)?а|дед(?:ушка)?|няня|тетя|дядя|сестра|брат|свекровь)\s)/;

/** «Посылку с озона забрать», «рассаду помидоров посадить на балконе», but not «врач, не опоздать» */
export function endsWithVerb(title: string): boolean {
  const [first = ''] = normalizePhrase(title).split(/[.,;!(]/, 1);
  const words = wordsOf(first);
  const at = words.findIndex(isInfinitive);
  const isLast = at === words.length - 1 || isPreposition(words[at + 1] ?? '');
  if (at < 1 || !isLast || words[at - 1] === 'не' || OF_OTHERS.test(first)) return false;
  return !words.slice(0, at).some((word) => PLANNING.some((stem) => word.startsWith(stem)));
}
