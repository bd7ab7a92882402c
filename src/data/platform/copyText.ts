/** Tells whether the text is in the clipboard now. Only for browsers: every phone can share. */
export const copyText = async (_text: string): Promise<boolean> => false;
