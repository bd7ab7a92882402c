import type { ReactNode } from 'react';
import type { PressableProps } from 'react-native';

/** A phone knows `hitSlop` by itself. */
export const TouchMargin = (_: Pick<PressableProps, 'hitSlop'>): ReactNode => null;
