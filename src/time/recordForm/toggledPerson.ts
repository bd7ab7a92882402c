/** The people after a tap on one of them. Whoever joins stands last. */
export const toggledPerson = (ids: readonly string[], id: string): string[] =>
  ids.includes(id) ? ids.filter((other) => other !== id) : [...ids, id];
