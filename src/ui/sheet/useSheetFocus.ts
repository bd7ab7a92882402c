import type { ComponentRef, RefObject } from 'react';
import type { View } from 'react-native';

/** A phone gives the keys to the window in front, and back, by itself. */
export const useSheetFocus = (
  _visible: boolean,
): RefObject<ComponentRef<typeof View> | null> | undefined => undefined;
