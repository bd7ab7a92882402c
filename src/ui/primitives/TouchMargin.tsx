import type { ReactNode } from 'react';
import type { PressableProps } from 'react-native';

/** Phones support `hitSlop` themselves. */
export const TouchMargin = (_: Pick<PressableProps, 'hitSlop'>): ReactNode => null;
