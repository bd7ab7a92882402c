/** The people after a tap on one of them. New ones are added at the end. */
export const toggledPerson = (ids: readonly string[], id: string): string[] =>
  ids.includes(id) ? ids.filter((other) => other !== id) : [...ids, id];

type Secret = {
  /** The people whom the record named while it was a secret. */
  secretWith?: readonly string[];
  selfId: string | undefined;
};

/** Whether one of the people was added to a secret. The family sees it until they are taken off. */
export const isGivenAway = (
  people: readonly string[],
  { secretWith = [], selfId }: Secret,
): boolean => people.some((id) => id !== selfId && !secretWith.includes(id));

type Choice = {
  chosen: readonly string[];
  /** The people that were shown when the member chose. */
  over: readonly string[];
  /** The people of her own saves that seemed to fail. They aren't changes from other phones. */
  tried?: readonly string[];
};

/** The chosen people, merged with changes from other phones. */
export const peopleNow = (
  { chosen, over, tried = [] }: Choice,
  stored: readonly string[],
): string[] => [
  ...chosen.filter((id) => stored.includes(id) || !over.includes(id)),
  ...stored.filter((id) => ![...over, ...tried, ...chosen].includes(id)),
];
