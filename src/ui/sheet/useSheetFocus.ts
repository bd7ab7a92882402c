import type { ComponentRef, RefObject } from 'react';
import type { View } from 'react-native';

/** On a phone, the system moves the keyboard focus to the window in front, and back. */
export const useSheetFocus = (
  _visible: boolean,
): RefObject<ComponentRef<typeof View> | null> | undefined => undefined;
