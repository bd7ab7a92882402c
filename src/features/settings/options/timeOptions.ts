/** A time that isn't offered shows in its place all the same: it is the one that holds. */
export const timeOptionsWith = (options: readonly number[], minute: number): number[] =>
  options.includes(minute) ? [...options] : [...options, minute].sort((a, b) => a - b);
