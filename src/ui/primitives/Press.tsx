import { type ComponentProps, useId } from 'react';
// biome-ignore lint/plugin: This is what everything else is to use.
import { type GestureResponderEvent, Pressable, type PressableProps } from 'react-native';
import { isSecondTap, type Press as LastPress, tapOf } from './secondTap';

export type PressProps = ComponentProps<typeof Pressable> & {
  /** For what people rightly tap quickly in a row, such as «Вперёд» through the months. */
  repeats?: boolean;
};

let last: LastPress | null = null;

/** React Native's `Pressable` for which a double tap is one. */
export function Press({ repeats, onPress, ...rest }: PressProps) {
  const press = useOnePress(onPress, repeats);
  // A phone says «выбрано» of any control, a browser only that a button is pressed.
  const isChosen = rest.accessibilityRole === 'button' ? rest['aria-selected'] : undefined;
  return <Pressable aria-pressed={isChosen} {...rest} onPress={onPress && press} />;
}

/** The same for words within a text, which take presses by themselves. */
export function useOnePress(onPress: PressableProps['onPress'], repeats = false) {
  const control = useId();
  return (event: GestureResponderEvent) => {
    const tap = tapOf(event);
    if (tap) {
      const next = { control, repeats, tap };
      if (isSecondTap(last, next)) return;
      last = next;
    }
    onPress?.(event);
  };
}
