/** The text to show in a single-line input. A phone renders line breaks as spaces by itself. */
export const onOneLine = (text: string) => text;
