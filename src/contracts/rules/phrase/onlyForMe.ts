import { normalizePhrase, wholeWords } from './words';

const WISH =
  '(?:(?:это|пусть будет|сделай)\\s)*(?:(?:видно|видна|виден)\\s)?(?:только|лично)\\s(?:для меня|мне)|' +
  '(?:это\\s)?(?:мой\\s|моя\\s|наш\\s|наша\\s)?(?:секрет|тайна)(?:\\sот\\s[а-я]+)?|по секрету|секретно|' +
  '(?:это\\s)?(?:только\\s)?(?:[а-я]+\\s)?не (?:говори|показывай|рассказывай)(?:те)?(?:\\s[а-я]+)?|' +
  '(?:это\\s|сделай\\s)*(?:личн|приватн)(?:ое|ая|ый|о|ым|ой)|(?:это\\s)?не для всех|' +
  '(?:скрой|спрячь)(?:\\s(?:это|ее|его))?(?:\\sот\\s[а-я]+)?|' +
  '(?:пусть\\s)?(?:никто|остальные|другие)\\s(?:больше\\s)?не\\s(?:видят|видит|увидят|увидит|знают|знает)|' +
  '[а-я]+\\sни\\sслова|[а-я]+\\sне\\sдолж(?:ен|на|ны)\\s(?:это\\s)?(?:у?знать|у?видеть)|' +
  '(?:сделай\\s)?чтобы?\\s(?:это\\s)?(?:видел|знал)[аи]?\\sтолько\\sя|только\\sя\\sчтобы?\\s(?:видел|знал)[аи]?|' +
  '(?:только\\s)?чтобы?\\s[а-я]+\\sне\\s(?:видел|увидел|знал|узнал)[аи]?|(?:втайне|тайком)(?:\\sот\\s[а-я]+)?|' +
  '(?:пусть\\s)?(?:это\\s)?(?:вижу|видела?)?\\s?только\\sя(?:\\s(?:вижу|видела?|должн[аы]? видеть|знаю))?';

/** «…, только для меня», «только для меня: …»: a clause of its own. */
const CLAUSE = new RegExp(
  `(^|[,.;(—–-]\\s*)(?:и\\s)?(?:${WISH})\\s*(?:$|[.!)]+\\s*$|[,.;:)—–-]\\s*)`,
);
/** Explicit enough to need no comma: «массаж завтра в 19 только для меня». */
const ANYWHERE = wholeWords(
  'только для меня(?! и )|видно только мне|' +
    '(?:только мне|личное|это секрет|по секрету|втайне(?: от [а-я]+)?|(?:никому|остальным|другим) не (?:говори|показывай|рассказывай))(?=[.!)]*$)',
);
const FOR_TWO = wholeWords('только для меня и');
/**
 * Every such request has one of these words. Few phrases do, so this is tested first: it runs on
 * every keystroke.
 */
const HINT =
  /только|личн|приватн|секрет|тай[нк]|говори|показывай|рассказывай|для всех|скрой|спрячь|никто|остальные|другие|слова|долж|чтоб/;

/** «Подарок Косте, только для меня» → «Подарок Косте», private */
export function readPrivacy(phrase: string): { text: string; isPrivate: boolean } {
  const norm = normalizePhrase(phrase);
  if (!HINT.test(norm)) return { text: phrase, isPrivate: false };
  const clause = CLAUSE.exec(norm) ?? ANYWHERE.exec(norm);
  // No record can be visible to exactly two people. It becomes private and keeps the words, and its
  // author shows it to the other person.
  if (!clause) return { text: phrase, isPrivate: FOR_TWO.test(norm) };
  const before = phrase.slice(0, clause.index).trimEnd();
  const after = phrase.slice(clause.index + clause[0].length).replace(/^[\s,.;:]+/, '');
  const joint = clause[1] ? ', ' : ' ';
  const rest = [before, after].filter(Boolean).join(joint);
  // «Только мне, остальным не показывай» says it twice.
  return { text: readPrivacy(rest).text, isPrivate: true };
}
