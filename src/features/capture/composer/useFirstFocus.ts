import type { RefObject } from 'react';
import type { TextInputInstance } from 'react-native';

/** Takes the focus to a field that comes up, where `isWanted`. What comes back goes on the field. */
export const useFirstFocus = (
  _field: RefObject<TextInputInstance | null>,
  isWanted: boolean,
): { autoFocus?: boolean } => ({ autoFocus: isWanted });
