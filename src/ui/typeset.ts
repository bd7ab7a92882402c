/**
 * For a narrow column: no «в» ends a line, no dash or dot begins one, «34-й» and «вт, 4 мар.» stay
 * whole. Longer words aren't joined: wider than the column, they would be broken anywhere.
 */
export const typesetNarrow = (text: string) =>
  text
    .replace(/(?<=^|[\s«])([^\s—·»]{1,2}) (?!\S{17})/g, '$1\u00A0')
    .replace(/(?<=(?:^|[\s«(])(?:пн|вт|ср|чт|пт|сб|вс),) (?=\d)/gi, '\u00A0')
    .replace(/(?<=\d-)(?=[а-яё])/g, '\u2060')
    .replace(/ (?=[—·]|\S{1,2}»)/g, '\u00A0');

/**
 * The same, and no «лет?» has a line to itself, which is noticeable in large text. A very long
 * word, such as an address, needs the whole line and is joined to nothing.
 */
export const typeset = (text: string) =>
  typesetNarrow(text).replace(/(?<=(^|\s)\S{1,8}) (?=\S{1,5}$)/gm, '\u00A0');

/**
 * For small text, where any last word may take its neighbour along to the next line. Two long words
 * stay apart: joined, they can be wider than a line, which then breaks in the middle of a word.
 */
export const typesetSmall = (text: string) =>
  typeset(text).replace(/(?<=^| )(?=.{1,19}$)([^ \n]+) (\S+)$/gm, '$1\u00A0$2');
