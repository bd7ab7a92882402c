const MARGINS = 40;
/** In the title's letters, as a part of their size. */
const LETTER_WIDTH = 0.62;

/** On a narrow phone «С возвращением» would be broken in two, and a long surname on any. */
export function titleSize(words: string, width: number) {
  const longest = Math.max(...words.split(/[ -]/).map((word) => word.length));
  const fitting = (width - MARGINS) / (LETTER_WIDTH * longest);
  return Math.min(40, width / 9.75, Math.max(24, fitting));
}
