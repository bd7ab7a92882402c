/** The people after a tap on one of them. Whoever joins stands last. */
export const toggledPerson = (ids: readonly string[], id: string): string[] =>
  ids.includes(id) ? ids.filter((other) => other !== id) : [...ids, id];

type Choice = {
  chosen: readonly string[];
  /** The people as they were shown when somebody chose. */
  over: readonly string[];
};

/** The chosen people, with whoever has joined or left on another phone since. */
export const peopleNow = ({ chosen, over }: Choice, stored: readonly string[]): string[] => [
  ...chosen.filter((id) => stored.includes(id) || !over.includes(id)),
  ...stored.filter((id) => !over.includes(id) && !chosen.includes(id)),
];
