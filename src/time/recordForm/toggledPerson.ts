/** The people after a tap on one of them. New ones are added at the end. */
export const toggledPerson = (ids: readonly string[], id: string): string[] =>
  ids.includes(id) ? ids.filter((other) => other !== id) : [...ids, id];

type Choice = {
  chosen: readonly string[];
  /** The people that were shown when the member chose. */
  over: readonly string[];
};

/** The chosen people, merged with changes from other phones. */
export const peopleNow = ({ chosen, over }: Choice, stored: readonly string[]): string[] => [
  ...chosen.filter((id) => stored.includes(id) || !over.includes(id)),
  ...stored.filter((id) => !over.includes(id) && !chosen.includes(id)),
];
