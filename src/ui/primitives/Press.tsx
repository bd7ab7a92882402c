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
  /** For buttons that people rightly tap quickly in a row, such as «Вперёд» through the months. */
  repeats?: boolean;
};

let last: LastPress | null = null;

/** React Native's `Pressable`, except that a double tap counts as one press. */
export function Press({ repeats, onPress, children, ...rest }: PressProps) {
  const { isAnswering, notePress, whenDisabled } = useAnswering(
    rest.disabled === true || rest['aria-disabled'] === true,
  );
  const pressOnce = useOnePress(onPress, repeats);
  const press = (event: GestureResponderEvent) => {
    notePress(event);
    pressOnce(event);
  };
  // Phones announce any control as «выбрано», browsers only a button, as pressed.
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

/** Makes a control without a label say its news. Android skips views without a size. */
const HEARD_ONLY = { position: 'absolute', top: 0, left: 0, width: 1, height: 1 } as const;

const DEAF = {
  disabled: false,
  'aria-disabled': false,
  onPress: undefined,
  onLongPress: undefined,
};

/** The same for pressable words within a text. */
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
