import { capitalize } from '../../capitalize';
import { formsOf } from '../language/names';
import { isInfinitive } from '../language/title';
import { normalizePhrase, wholeWords, wordsOf } from '../language/words';
import { isForSomebody } from './forWhom';
import type { Called } from './people';

// People also tell the app what is meant for somebody at home, although it can't pass anything on.

const TELL = '(?:скажи|передай|попроси)(?:те)?';
const WHEN = '(?:(?:не|сегодня|завтра|послезавтра|во? \\S+)\\s)*';
const TO_DO = new RegExp(`^${TELL}\\s([а-яё]+),?\\s(?=${WHEN}([а-яё]+))`, 'i');

const nameIn = (word: string, family: readonly Called[]): string | undefined =>
  family
    .flatMap(({ displayName, aliases }) => [displayName, ...aliases])
    .find((name) => formsOf(name).has(normalizePhrase(word)));

/** «Скажи папе забрать Лизу» → «Папа: забрать Лизу», which is a task for him. */
export function withoutRelay(phrase: string, family: readonly Called[]): string {
  const [said = '', whom = '', verb = ''] = TO_DO.exec(phrase) ?? [];
  const name = isInfinitive(normalizePhrase(verb)) && nameIn(whom, family);
  return name ? `${capitalize(name)}: ${phrase.slice(said.length)}` : phrase;
}

/** «Скажи Ане, что задержусь»: whoever Аня is, she is to hear it. */
const TO_SOMEBODY =
  /^(?:скажи|передай|сообщи)(?:те)?\s(?!мне|нам)[а-я]+(?:[еуюи]|[ая]м),?\s(?:что|чтобы?)(?![а-я])/;
/** «Скажи маме, я дома», «напиши папе, что я задержусь» */
const TO_FAMILY = [
  /^(?:скажи|сообщи)(?:те)?\s([а-я]+)/,
  /^(?:передай|напиши)(?:те)?\s([а-я]+),?\s(?:что|привет)(?![а-я])/,
];

/** «Скажи папе, я не смогу забрать Лизу» is still a message. */
const IS_MESSAGE = wholeWords('я|мы|что|чтобы?');

/** «Скажи маме, что я пришёл», but not «передай Косте ключи» or «скажи мужу забрать Лизу» */
export function isRelay(norm: string, family: readonly Called[]): boolean {
  if (TO_SOMEBODY.test(norm)) return true;
  if (wordsOf(norm).some(isInfinitive) && !IS_MESSAGE.test(norm)) return false;
  const told = TO_FAMILY.flatMap((words) => words.exec(norm)?.[1] ?? []);
  return told.some((whom) => isForSomebody(whom, family));
}

/** «Мам, можно я пойду гулять», «можно мне на каток», but not «можно мне список покупок» */
export const asksLeave = (norm: string): boolean =>
  /^(?:[а-я]+,? )?можно (?:я|мы|(?:мне|нам)(?! (?:спис|план|расписан|напомин)))(?![а-я])/.test(
    norm,
  );
