/** «пн», «пн и вт», «пн, вт и ср» */
export const joinAnd = (texts: readonly string[]): string =>
  texts.length < 2 ? (texts[0] ?? '') : `${texts.slice(0, -1).join(', ')} и ${texts.at(-1)}`;
