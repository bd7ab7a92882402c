import { nameKey } from '@/contracts/rules/nameKey';
import { formsOf } from '@/contracts/rules/phrase/language/names';
import type { MemberRow } from '../../store/rows';

// «Бабушка Оля» is told from «бабушка Нина» by her name, «Нина Петровна» is simply «Нина».

const RELATIVE = /^(?:мам|пап|баб|дед|т[её]т|дяд)/i;

const namesOf = ({ profile }: MemberRow) => [profile.displayName, ...profile.aliases];

const isRelative = (name: string) => RELATIVE.test(name) && name.includes(' ');

/**
 * The single words that mean the member, the clearest first. «Мама Оля» isn't «мама» if somebody
 * else is, and «тётя Аня» isn't «Аня» if the mother is.
 */
function wordsFor(name: string, one: MemberRow, family: MemberRow[]): string[] {
  const [first = '', second = ''] = name.split(' ');
  if (!isRelative(name)) return [first];
  const others = family.filter((other) => other !== one).flatMap(namesOf);
  const taken = others
    .filter((other) => !isRelative(other))
    .map((other) => nameKey(other.split(' ')[0] ?? ''));
  const own = [second, first].filter((word) => !taken.includes(nameKey(word)));
  return own.length > 0 ? own : [second, first];
}

/** Members as the phrase rules know them: by single words. */
export const asCalled = (family: MemberRow[]) =>
  family.map((one) => {
    const names = namesOf(one).flatMap((name) => wordsFor(name, one, family));
    const [displayName = '', ...aliases] = names;
    return { id: one.id, role: one.profile.role, displayName, aliases };
  });

/** «у бабушки Оли» → «у Оли», «Нине Петровне к врачу» → «Нине к врачу» */
export function withShortNames(text: string, family: MemberRow[]): string {
  const pairs = family.flatMap((one) =>
    namesOf(one).flatMap((name) => {
      const [first = '', second] = name.split(' ');
      return second
        ? [{ first, second, isFirstKept: wordsFor(name, one, family)[0] === first }]
        : [];
    }),
  );
  const words = text.split(' ');
  const isForm = (name: string, word = '') =>
    formsOf(name).has(nameKey(word).replace(/[^а-яa-z-]/g, ''));
  const isSpare = (at: number) =>
    pairs.some(({ first, second, isFirstKept }) => {
      const start = isFirstKept ? at - 1 : at;
      return isForm(first, words[start]) && isForm(second, words[start + 1]);
    });
  return words
    .map((word, at) => (isSpare(at) ? word.replace(/[а-яёa-z-]+/i, '') : word))
    .filter(Boolean)
    .join(' ');
}
