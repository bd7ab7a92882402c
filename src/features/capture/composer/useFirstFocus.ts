import type { RefObject } from 'react';
import type { TextInputInstance } from 'react-native';

/** Focuses a field when it mounts, if `isWanted`. Spread the result on the field. */
export const useFirstFocus = (
  _field: RefObject<TextInputInstance | null>,
  isWanted: boolean,
): { autoFocus?: boolean } => ({ autoFocus: isWanted });
