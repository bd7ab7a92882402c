import type { useAnswering as phone } from './useAnswering';

const NEVER: ReturnType<typeof phone> = {
  isAnswering: false,
  notePress: () => {},
  whenDisabled: {},
};

/** A browser's reader says nothing of a button that was just pressed. */
export const useAnswering: typeof phone = () => NEVER;
