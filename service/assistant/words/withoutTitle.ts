import { normalizePhrase, singleSpaced, wordsOf } from '@/contracts/rules/phrase/language/words';
import { type Heard, saying } from './heard';
import { isSameWord } from './sameWord';

/** «Ой, молоко не купила», said about «Молоко» → «ой, не купила» */
export function withoutTitle(title: string, heard: Heard): Heard {
  const its = wordsOf(title);
  const text = heard.text.replace(/[а-яё]+/gi, (word) =>
    its.some((one) => isSameWord(normalizePhrase(word), one)) ? '' : word,
  );
  return saying(singleSpaced(text).trim(), heard);
}
