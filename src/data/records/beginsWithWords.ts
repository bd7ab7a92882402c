import { nameKey } from '@/contracts/rules/nameKey';

/** «Батарейки АА» begins with «батарейки», but «Рисовая мука» doesn't begin with «рис». */
export function beginsWithWords(text: string, words: string): boolean {
  const [whole, start] = [nameKey(text), nameKey(words)];
  return whole.startsWith(start) && !/^[а-яa-z\d]/.test(whole.slice(start.length));
}
