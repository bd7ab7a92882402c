/** Normalises a name for comparison: «Лёва», «лева » and «ЛЕВА» are the same. */
export const nameKey = (name: string) => name.trim().toLowerCase().replaceAll('ё', 'е');

export const isSameName = (one: string, other: string) => nameKey(one) === nameKey(other);

/** The words alone: a service may store other quotes, or one blank for two. */
export const wordsKey = (text: string) => nameKey(text.replace(/[^\p{L}\d]+/gu, ' '));
