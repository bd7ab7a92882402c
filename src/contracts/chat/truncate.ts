/**
 * Characters that never combine with their neighbours, unlike accents and parts of an emoji. A text
 * of only these needs no segmenter.
 */
const PLAIN = /^[\n\x20-\u02FF\u0370-\u0482\u048A-\u052F\u2010-\u2027\u20BD\u2116]*$/;

let segmenter: Intl.Segmenter | undefined;

function charactersOf(text: string): string[] {
  // Hermes has no segmenter: there, every code point counts as a character.
  if (PLAIN.test(text) || typeof Intl === 'undefined' || !('Segmenter' in Intl)) return [...text];
  // Created on first use: creating a segmenter takes longer than rendering a whole screen.
  segmenter ??= new Intl.Segmenter(undefined, { granularity: 'grapheme' });
  return Array.from(segmenter.segment(text), ({ segment }) => segment);
}

/** At most `limit` code points, without splitting the last visible character. */
export const truncateCodepoints = (text: string, limit: number): string =>
  cut(text, limit, (piece) => [...piece].length);

/** The same in UTF-16 code units, which is how the service measures texts. */
export const truncateUnits = (text: string, limit: number): string =>
  text.length <= limit ? text : cut(text, limit, (piece) => piece.length);

function cut(text: string, limit: number, costOf: (piece: string) => number): string {
  const characters = charactersOf(text);
  const kept = fitting(characters, limit, costOf);
  // Only a first character that exceeds the limit by itself, such as a family emoji, is split.
  return kept === '' && characters[0] ? fitting([...characters[0]], limit, costOf) : kept;
}

function fitting(pieces: string[], limit: number, costOf: (piece: string) => number): string {
  let total = 0;
  const tooFar = pieces.findIndex((piece) => {
    total += costOf(piece);
    return total > limit;
  });
  return (tooFar < 0 ? pieces : pieces.slice(0, tooFar)).join('');
}
