import { shortStem, wordsOf } from '../language/words';

const stemsOf = (title: string) =>
  wordsOf(title)
    .filter((word) => word.length > 3)
    .map(shortStem);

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
