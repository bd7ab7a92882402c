import type { useAnswering as phone } from './useAnswering';

const NEVER: ReturnType<typeof phone> = {
  isAnswering: false,
  notePress: () => {},
  whenDisabled: {},
};

/** In browsers, screen readers say nothing about a button that was just pressed. */
export const useAnswering: typeof phone = () => NEVER;
