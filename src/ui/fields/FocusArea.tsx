import type { ReactNode, RefObject } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { Press } from '@/ui/primitives/Press';
import type { InputRef } from './BareInput';

type Props = {
  input: RefObject<InputRef | null>;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** A tap beside the text focuses the input. Keyboards and screen readers reach it directly. */
export function FocusArea({ input, style, children }: Props) {
  return (
    <Press accessible={false} tabIndex={-1} onPress={() => input.current?.focus()} style={style}>
      {children}
    </Press>
  );
}
