/** What a field of one line is given to show. A phone's draws a line break as a blank by itself. */
export const onOneLine = (text: string) => text;
