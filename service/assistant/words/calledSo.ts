import { nameKey } from '@/contracts/rules/nameKey';
import { formsOf } from '@/contracts/rules/phrase/language/names';
import type { MemberRow } from '../../store/rows';

// «Бабушка Оля» is told from «бабушка Нина» by her name, «Нина Петровна» is simply «Нина».

const RELATIVE = /^(?:мам|пап|баб|дед|т[её]т|дяд)/i;

const namesOf = ({ profile }: MemberRow) => [profile.displayName, ...profile.aliases];

/** Members as the phrase rules know them: by single words. */
export function calledSo(family: MemberRow[]) {
  const whole = new Set(family.flatMap(namesOf).map(nameKey));
  const wordsFor = (name: string) => {
    const [first = '', second] = name.split(' ');
    if (!second || !RELATIVE.test(first)) return [first];
    // «Мама Оля» isn't «мама» if somebody else is.
    return whole.has(nameKey(first)) ? [second] : [second, first];
  };
  return family.map((one) => {
    const [displayName = '', ...aliases] = namesOf(one).flatMap(wordsFor);
    return { id: one.id, role: one.profile.role, displayName, aliases };
  });
}

/** «у бабушки Оли» → «у Оли», «Нине Петровне к врачу» → «Нине к врачу» */
export function withShortNames(text: string, family: MemberRow[]): string {
  const pairs = family.flatMap(namesOf).flatMap((name) => {
    const [first = '', second] = name.split(' ');
    return second ? [{ first, second }] : [];
  });
  const words = text.split(' ');
  const isForm = (name: string, word = '') =>
    formsOf(name).has(nameKey(word).replace(/[^а-яa-z-]/g, ''));
  const isSpare = (at: number) =>
    pairs.some(({ first, second }) => {
      const start = RELATIVE.test(first) ? at : at - 1;
      return isForm(first, words[start]) && isForm(second, words[start + 1]);
    });
  return words
    .map((word, at) => (isSpare(at) ? word.replace(/[а-яёa-z-]+/i, '') : word))
    .filter(Boolean)
    .join(' ');
}
