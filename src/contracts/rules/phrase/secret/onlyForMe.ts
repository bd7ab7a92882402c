import { normalizePhrase } from '../language/words';
import { isForSomebody } from '../people/forWhom';
import type { Called } from '../people/people';
import { besideWish, isSecret, KNOW, NEEDLESS, TELLING } from './isSecret';
import { ANYBODY } from './isUntold';

// Only its author reads the title of a private record, so a wish to hide it may stay there. It is
// cut out only where each of its words is known: the others may be what is to be hidden.

/** «…, папа не в курсе»: often, a clause is nothing but a wish. */
const CLAUSE = /(^|[,.;:!(—–\n]+\s*|\s-\s+)((?:(?!\s-\s)[^,.;:!?()—–\n])+)(?:[.!)\s]+$|\))?/g;

/** «маме», «Косте и детям»: «¤» stands for each of their letters. */
const WHOM = `(?:(?:(?<![а-я] )¤+ и )?¤+|${ANYBODY})`;
const FILLING = '(?:(?:только|это|об этом|про это|пока|ничего|видно) )*';
const LEARN = `(?:${TELLING}|у?знать|у?видеть)`;
const NOT = `(?:не|${NEEDLESS})`;
const TELL = `(?:не ${TELLING}|ни слова|${NEEDLESS} ${FILLING}${LEARN}|${LEARN} ${FILLING}${NEEDLESS})`;
const WISH =
  // «Маме не говори», but not in «позвонить маме не говори»
  `${FILLING}(?:(?!(?<=(?:¤|[аи]ть|к|по) )¤)${WHOM} ${FILLING}${TELL}|${TELL} ${FILLING}${WHOM}|` +
  'никому|тсс+|(?<=только )для (?:меня|себя)|(?<=видно только )мне|' +
  '(?:по секрету|втайне|тайком|тайно|втих[а-я]+)(?: от [а-я¤]+)?)(?![а-я¤])';
/** Not at the start, where the thing may belong to them: «чтобы Лиза не видела мультики». */
const LAST_WISH =
  `${FILLING}(?:чтобы? (?:[а-я¤]+ )?не ${KNOW}|между нами|молчок|личное|(?<=это )секрет|` +
  '(?<=только )(?:мне|себе)|скр(?:ой|ыть) от [а-я¤]+)(?![а-я¤])';
/** «Торт в пятницу Косте не показывай»: the wish shares its clause with what is to be hidden. */
const WITHOUT_COMMA = new RegExp(
  [
    // «Втайне от папы купить удочку», but not «не говори маме про двойку», «не показывать Косте торт»
    `(?<=^(?:(?:запиши|добавь) )?)(?!(?:[а-я¤]+ )?(?:${NOT} [а-я]+ть|[а-я]+ть ${NOT}) )` +
      `${WISH} (?!(?:про|что|об?|из?) )`,
    ' только для (?:меня|себя)(?= (?!и ))',
    `(?: и)? (?:${WISH}|${LAST_WISH})(?: (?:пожалуйста|об этом|про это))?` +
      `(?:[^a-zа-я\\d¤?]*$|:|(?= *[,.;!()—–\\n]| - ))`,
  ].join('|'),
  'g',
);
/** «Торт, Вадиму не говори»: nobody by that name is known, but the list gets no item for him. */
const TO_SOMEBODY = new RegExp(`[,.;\\n]\\s*(?=чтоб[^:]+$|[а-яё]+[еуюм] ${TELL})`, 'gi');

/**
 * «Подарок Косте, только для меня» → «Подарок Косте», private. The family's names tell «Косте не
 * говори» from «удочку не показывай».
 */
export function readPrivacy(phrase: string, family: readonly Called[] = []) {
  const isPrivate = isSecret(normalizePhrase(phrase), family);
  return { text: isPrivate ? withoutWishes(phrase, family) : phrase, isPrivate };
}

function withoutWishes(phrase: string, family: readonly Called[]): string {
  const isTold = (word: string) => isForSomebody(word, family);
  let text = phrase.replace(CLAUSE, (said, _, clause) =>
    besideWish(normalizePhrase(clause), family)?.every(isTold) ? '' : said,
  );
  const said = normalizePhrase(text).replace(/[а-я]+/g, (word) =>
    isTold(word) ? '¤'.repeat(word.length) : word,
  );
  for (const { 0: wish, index } of [...said.matchAll(WITHOUT_COMMA)].reverse()) {
    text = text.slice(0, index) + text.slice(index + wish.length);
  }
  return text.replace(/^[\s,.;:!—–-]+|[\s,]+$/g, '').replace(TO_SOMEBODY, ' — ');
}
