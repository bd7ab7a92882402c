/** What two ways to write a name have in common: «Лёва», «лева » and «ЛЕВА» are one. */
export const nameKey = (name: string) => name.trim().toLowerCase().replaceAll('ё', 'е');

export const isSameName = (one: string, other: string) => nameKey(one) === nameKey(other);
