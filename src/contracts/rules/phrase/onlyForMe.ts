import { namesGoods } from './goods';
import { isSecret, OUTSIDER, wordsBesideWish } from './isSecret';
import { WEEKDAY } from './weekdays';
import { normalizePhrase, wholeWords, wordsOf } from './words';

const PREPOSITION = '(?:во?|ко?|со?|у|об?|про|на|по|до|за|от|из|для|без)';
const PERSON = `(?!(?:${OUTSIDER}|${PREPOSITION}|не|что|если|когда)(?![а-я]))[а-я]+(?![а-я])`;
/** «папа», «папа с мамой» */
const WHO = `${PERSON}(?:\\s[ис]\\s${PERSON})?`;
/** «Серёже», «Максиму и детям», but not «анализы» or «старую» */
const WHOM = `(?:${PERSON}\\s[ис]\\s|никому из\\s)?${PERSON}(?<=[еуюи]|[аяыи]м|(?<![а-я])ей)(?<![ыи]е|ую)`;

/** Words that change nothing: «Серёже пока ничего об этом не говори». */
const FILLING =
  '(?:это(?:го)?|об этом|про это|его|ее|меня|ничего|ни(?=\\sкому)|только|пока|еще|больше|ты|вы|вообще|точно|дома|заранее|раньше времени|мо(?:й|я|и|ему|ей|им)|пожал[а-я]*|плиз)';
const GAP = `\\s(?:${FILLING}\\s){0,4}`;
const TELL =
  '(?:г[оа]вор|скаж|сказ|р[оа]сск[оа]з|п[оа]каз|сообщ|проговор|проболт|выдав|афишир)[а-я]*(?<!л[аио]?)';
const KNOW = '(?:у?знать|у?видеть|читать|догадаться)';
const KNEW =
  '(?:у?знал|у?видел|заметил|прочитал|читал|прочел|прочла|догадал|нашел|нашл|понял)[аи]?(?:с[ья])?';
const NEEDLESS = '(?:не (?:надо|нужно|обязательно)|необязательно|нельзя|незачем)';
const ME = '(?:для (?:меня|себя)|мне|себе)';
const SEES =
  '(?:чтобы?|могу|вижу|знаю|видел[аи]?|знал[аи]?|видеть|знать|должн[аы]?|должен|видимость|доступ)';
const VISIBLE = '(?:видно|видна|виден|видимость|доступ(?:но)?|покажи|показывать?й?)(?: будет)?';
const UNKNOWN_TO = `(?:втайне|тайком|по секрету|в (?:секрете|тайне))${GAP}от ${WHO}`;
const OWN_LIST = '(?:не в общ|в (?:мой )?личн)(?:ий|ый|ее|ое) (?:календарь|список|расписание)';

/** Wishes that are clear even without a comma: «торт в пятницу Сергею не показывать». */
const CLEAR = [
  `${WHOM}${GAP}не ${TELL}|не ${TELL}${GAP}${WHOM}`,
  // «чтобы папа не узнал», «чтоб не увидела мама»
  `чтобы?${GAP}(?:${WHO}${GAP})?(?:кроме меня\\s)?не ${KNEW}(?:${GAP}${WHO})?`,
  `(?:${WHO}${GAP})?(?:${KNOW} не долж(?:ен|на|ны)|не долж(?:ен|на|ны)${GAP}${KNOW})`,
  // «папе знать не надо», «папе нельзя говорить»
  `${WHOM}${GAP}(?:(?:${KNOW}|${TELL})\\s${NEEDLESS}|${NEEDLESS}${GAP}(?:${KNOW}|${TELL}))|${NEEDLESS}${GAP}${TELL}${GAP}${WHOM}`,
  `${WHOM}${GAP}ни слова|ни слова${GAP}${WHOM}`,
  `${UNKNOWN_TO}|(?:скрой|скрыть)${GAP}ото? ${WHO}|${OWN_LIST}`,
  `(?:${VISIBLE}\\s)?только\\s${ME}(?:\\s(?:лично|одной|одному|видно))?|видно мне одно(?:й|му)`,
  '(?:только )?между нами|по секрету|втайне|это секрет|личное|тсс+',
].join('|');

/** Wishes that need a clause of their own: «…, секрет», but not «театр „Секрет“». */
const WISH = [
  CLEAR,
  `не ${TELL}`,
  `(?:никто|остальные|другие)${GAP}не (?:вид[яи]т|зна[ею]т)|он[аи]?${GAP}не (?:зна[ею]т|в курсе)|(?:дети|${WHO} пока) не зна[ею]т`,
  `${WHO}${GAP}не (?:увид[яи]т|узна[ею]т|догада[ею]тся)`,
  '(?:никому|остальным|другим) не видно|никому(?: кроме меня)?|кроме меня никому',
  `лично\\s${ME}|${ME}\\s(?:только|лично|одной|одному)`,
  // «это вижу только я», «чтобы знала только я»
  `(?:${SEES}\\s){0,3}только я(?:\\s${SEES}){0,3}`,
  '(?:(?:мой|моя|наш|наша) )?(?:секрет(?:ик|ом)?|тайна)(?: от [а-я]+)?|(?:строго )?секретно|(?:держи )?в (?:секрете|тайне)',
  `тайком|тайно|скрытно|скрыто|скрыть|(?:скрой|спрячь)(?:${GAP}от ${WHO})?|не для всех|тс-с+`,
  '(?:(?:запись|задача) )?(?:личн|приватн|секретн|скрыт)(?:ое|ая|ый|о|ым|ой|ую)(?: (?:запись|событие|заметк[ау]|задач[ау]|покупк[ау]))?',
  `(?<=[^а-я\\s]\\s?|это )сюрприз(?:ом)?(?: для ${WHO}| ${WHOM})?`,
].join('|');
const LEADS = `(?:(?:и|а|но|да|чур|мое|пусть|чтобы|было|будет|сделай|${FILLING})\\s){0,5}`;
const TRAILS = `(?:\\s${FILLING}){0,3}`;
const END = '[^a-zа-я\\d?]*$';

/** «…, только для меня», «только для меня: …» */
const CLAUSE = new RegExp(
  `((?<=^(?:запиши|добавь)[\\s,]{1,3})|^|(?:[,.;:!(—–]|\\s-)+\\s*)${LEADS}(?:${WISH})${TRAILS}(?:${END}|(?:\\s*[,.;:!)—–]|\\s-)+\\s*)`,
);
const AT_END = new RegExp(`(?<=\\s)(?:(?:и|но|только|это)\\s)*(?:${CLEAR})${TRAILS}${END}`);
/** «Не показывай папе торт в субботу», «тайно купить удочку» */
const AT_START = new RegExp(
  `(?<=^(?:запиши |добавь )?)(?:только\\s)?(?:не ${TELL}(?<!ть)${GAP}${WHOM}|${WHOM}${GAP}не ${TELL}(?<!ть)|(?:по секрету|втайне|втих[а-я]+|тайком|тайно|секретно))\\s(?!(?:про|об?|что|от)\\s)`,
);
const ANYWHERE = wholeWords(
  `(?:только|лично) для (?:меня|себя)(?! и )|видно только мне|по секрету|${UNKNOWN_TO}|${OWN_LIST}`,
);

const ANY_CLAUSE = /(^|[,.;:!—–]+\s+|\s-\s+)((?:(?!\s-\s)[^,.;:!—–])+)(?:[.!\s]+$)?/g;
/** The other word is a day, or the thing that is hidden. */
const MORE = wholeWords(
  `\\d+[а-я]*|(?:после)?завтра|сегодня|${WEEKDAY}|никому|мне|меня|себя|показ[а-я]+`,
);
/** «Духи, мамке молчок» → «Духи», but «Свечи, удочку никому» are two purchases. */
function withoutWish(said: string, mark: string, clause: string) {
  const norm = normalizePhrase(clause);
  const others = wordsBesideWish(norm);
  const isForSomebody = others === 1 && mark && !MORE.test(norm) && !namesGoods(wordsOf(norm));
  return others === 0 || isForSomebody ? '' : said;
}

/** «Подарок Косте, только для меня» → «Подарок Косте», private */
export function readPrivacy(phrase: string): { text: string; isPrivate: boolean } {
  const isPrivate = isSecret(normalizePhrase(phrase));
  return { text: isPrivate ? withoutWishes(phrase) : phrase, isPrivate };
}

/** Some wishes stay, as they may be what the record is about. */
function withoutWishes(phrase: string): string {
  const norm = normalizePhrase(phrase);
  const clause = CLAUSE.exec(norm);
  // «Только мне, остальным не показывай» says it twice.
  if (clause) return withoutWishes(cut(phrase, clause));
  const text = phrase.replace(ANY_CLAUSE, withoutWish).replace(/^[\s,.;:!—–-]+/, '');
  if (text !== phrase) return withoutWishes(text);
  const words = AT_END.exec(norm) ?? AT_START.exec(norm) ?? ANYWHERE.exec(norm);
  return words ? withoutWishes(cut(phrase, words)) : phrase;
}

function cut(phrase: string, { 0: words, 1: mark, index }: RegExpExecArray): string {
  const before = phrase.slice(0, index).trimEnd();
  const after = phrase.slice(index + words.length).replace(/^[\s,.;:]+/, '');
  return [before, after].filter(Boolean).join(mark ? ', ' : ' ');
}
