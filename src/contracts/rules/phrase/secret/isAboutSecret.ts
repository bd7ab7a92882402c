import { normalizePhrase, wordsOf } from '../language/words';

/** «Косте» and «Кости», «удочку» and «Удочка» */
const stemOf = (word: string) => word.replace(/[аеоуыья]$/, '').slice(0, 4);
const stemsOf = (title: string) =>
  wordsOf(normalizePhrase(title))
    .filter((word) => word.length > 3)
    .map(stemOf);

const OPENING = /^(?:про|об?|[а-яё]+(?:ть|ти))\s/i;
const NAME = /(?<=\s)[А-ЯЁ][а-яё]+/g;

/**
 * Whether a reminder tells what only its author may know. If «Подарок Косте» is private, so are «про
 * подарок» and «купить подарок Косте», but not «позвонить Косте».
 */
export function isAboutSecret(reminder: string, secrets: readonly string[]): boolean {
  const things = stemsOf(reminder.replace(OPENING, ''));
  return secrets.some((secret) => {
    const [known, unnamed] = [stemsOf(secret), stemsOf(secret.replace(NAME, ''))];
    return (
      things.every((one) => known.includes(one)) && things.some((one) => unnamed.includes(one))
    );
  });
}
