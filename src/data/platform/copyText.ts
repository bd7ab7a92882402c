/** Returns whether the text was copied. Only for browsers: phones use the share sheet instead. */
export const copyText = async (_text: string): Promise<boolean> => false;
