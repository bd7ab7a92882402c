/** Normalises a name for comparison: «Лёва», «лева » and «ЛЕВА» are the same. */
export const nameKey = (name: string) => name.trim().toLowerCase().replaceAll('ё', 'е');

export const isSameName = (one: string, other: string) => nameKey(one) === nameKey(other);
