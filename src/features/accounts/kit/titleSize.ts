const MARGINS = 40;
/** Average width of the title's letters, as a share of the font size. */
const LETTER_WIDTH = 0.62;

/** Makes the longest word fit: on a narrow phone «С возвращением» would break in two. */
export function titleSize(words: string, width: number) {
  const longest = Math.max(...words.split(/[ -]/).map((word) => word.length));
  const fitting = (width - MARGINS) / (LETTER_WIDTH * longest);
  return Math.min(40, width / 9.75, Math.max(24, fitting));
}
