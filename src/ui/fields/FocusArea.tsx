import type { ReactNode, RefObject } from 'react';
import { Pressable, type StyleProp, type ViewStyle } from 'react-native';
import type { InputRef } from './EntryInput';

type Props = {
  input: RefObject<InputRef | null>;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** A tap beside the text is meant for the text. Keyboards and screen readers go to it directly. */
export function FocusArea({ input, style, children }: Props) {
  return (
    <Pressable
      accessible={false}
      tabIndex={-1}
      onPress={() => input.current?.focus()}
      style={style}
    >
      {children}
    </Pressable>
  );
}
