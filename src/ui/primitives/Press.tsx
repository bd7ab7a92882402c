import { type ComponentProps, type ReactNode, useId } from 'react';
// biome-ignore lint/plugin: All other files use this component instead.
import { type GestureResponderEvent, Pressable, type PressableProps, View } from 'react-native';
import { heardAs } from '@/ui/spoken/heardAs';
import { sentences } from '@/ui/spoken/sentences';
import { useNewsFirst } from '@/ui/spoken/useNewsFirst';
import { isSecondTap, type Press as LastPress, tapOf } from './secondTap';
import { useAnswering } from './useAnswering';

export type PressProps = Omit<ComponentProps<typeof Pressable>, 'children'> & {
  children?: ReactNode;
  /** For what people rightly tap quickly in a row, such as «Вперёд» through the months. */
  repeats?: boolean;
};

let last: LastPress | null = null;

/** React Native's `Pressable` for which a double tap is one. */
export function Press({ repeats, onPress, children, ...rest }: PressProps) {
  const { isAnswering, notePress, whenDisabled } = useAnswering(
    rest.disabled === true || rest['aria-disabled'] === true,
  );
  const pressOnce = useOnePress(onPress, repeats);
  const press = (event: GestureResponderEvent) => {
    notePress(event);
    pressOnce(event);
  };
  // A phone says «выбрано» of any control, a browser only that a button is pressed.
  const isChosen = rest.accessibilityRole === 'button' ? rest['aria-selected'] : undefined;
  const { ref, news } = useNewsFirst(rest.ref);
  const { accessibilityLabel: name } = rest;
  const label = news && name ? sentences([news, name]) : name;
  return (
    <Pressable
      aria-pressed={isChosen}
      {...whenDisabled}
      {...rest}
      ref={ref}
      accessibilityLabel={label}
      {...heardAs(label, rest.accessibilityHint)}
      {...(isAnswering ? DEAF : { onPress: onPress && press })}
    >
      {news && !name && <View accessibilityLabel={news} collapsable={false} style={HEARD_ONLY} />}
      {children}
    </Pressable>
  );
}

/** What has no name is read by its parts. This one draws nothing, but Android skips what has no size. */
const HEARD_ONLY = { position: 'absolute', top: 0, left: 0, width: 1, height: 1 } as const;

const DEAF = {
  disabled: false,
  'aria-disabled': false,
  onPress: undefined,
  onLongPress: undefined,
};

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
