import { singleSpaced } from '../language/words';
import { isForSomebody } from '../people/forWhom';
import type { Called } from '../people/people';

/** People for whom the family has no name. */
export const ANYBODY = 'никому|семье|родным|своим|нашим|остальным|другим|ей|ему|им';
const IS_ANYBODY = new RegExp(`^(?:${ANYBODY})$`);

/** What may stand between the person and «не сказала»: «Косте об этом пока не сказала» */
const BETWEEN = '(?: (?:я|мы|пока|еще|тоже|ничего|об этом|про это|со? [а-я]+)){0,3}';
const INFINITIVE = ' [а-я]+(?:т[иь]|чь)(?![а-я])';
/** «Не сказала Косте купить хлеб», but not «Косте пока не сказала купить торт» */
const TO_DO = `(?<!(?:пока|еще) не [а-я ]+)${INFINITIVE}`;
/** «…, во сколько сбор», «…, что принести», «… адрес», «…?» */
const QUESTION =
  '\\?|,? (?:[а-я]{1,2} )?(?:время|адрес|дату|цену|слова|' +
  `где|куда|когда|кто|ке?м|сколь[а-я]+|как[а-я]*|что${INFINITIVE}|[а-я]+ ли)(?![а-я])`;
const NOT_TOLD = new RegExp(
  `(?<![а-я])(?:([а-я]+)${BETWEEN} )?не (?:(?:рас)?сказ(?:ыв)?ал|говорил|сообщ(?:ал|ил))[аи]?` +
    `(?![а-я]|${QUESTION}|${TO_DO})(?:${BETWEEN} ([а-я]+)(?![а-я]|${TO_DO}))?`,
  'g',
);

/**
 * «Косте пока не сказала», «не говорила маме»: somebody at home is still to hear of it. But «врач не
 * сказал» and «Лизе не сказали, во сколько сбор» tell no secret.
 */
export const isUntold = (norm: string, family: readonly Called[]): boolean =>
  [...singleSpaced(norm).matchAll(NOT_TOLD)].some((found) =>
    found.slice(1).some((word = '') => IS_ANYBODY.test(word) || isForSomebody(word, family)),
  );
