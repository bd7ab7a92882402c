import { Children, createContext, Fragment, type ReactNode, use, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, { interpolateColor, useAnimatedStyle } from 'react-native-reanimated';
import { radius, shadows, useThemeColor } from '@/design';
import { useLevel } from '@/ui/motion/useLevel';
import { useShake } from '@/ui/motion/useShake';
import { useEntryStage } from '@/ui/stage/EntryStageTheme';

const FocusContext = createContext<(isFocused: boolean) => void>(() => {});

/** Reports a field's focus and blur to its group. */
export const useReportFocus = () => use(FocusContext);

type Props = {
  invalid?: boolean;
  /** A new number shakes the whole group. */
  shakeKey?: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** Fields that belong together. They share a card, except on the entry stage. */
export function FieldGroup({ invalid = false, shakeKey, style, children }: Props) {
  const { surface, ink, danger, separator } = useThemeColor();
  const isOnStage = useEntryStage();
  const shakeStyle = useShake(shakeKey);
  const { report, focus } = useFocusLevel();

  const borderStyle = useAnimatedStyle(() => ({
    borderColor: invalid ? danger : interpolateColor(focus.get(), [0, 1], [surface, ink]),
  }));
  const card = [styles.card, { backgroundColor: surface }, borderStyle];

  return (
    <FocusContext value={report}>
      <Animated.View style={[isOnStage ? styles.free : card, shakeStyle, style]}>
        {Children.toArray(children).map((field, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the fields have no other name, and stay in place
          <Fragment key={index}>
            {index > 0 && <View style={[styles.rule, { backgroundColor: separator }]} />}
            {field}
          </Fragment>
        ))}
      </Animated.View>
    </FocusContext>
  );
}

/** Moving between fields reports a blur and a focus: counting them avoids a blinking border. */
function useFocusLevel() {
  const [count, setCount] = useState(0);
  const focus = useLevel(count > 0, 180);

  const report = (isFocused: boolean) =>
    setCount((before) => Math.max(0, before + (isFocused ? 1 : -1)));
  return { report, focus };
}

const styles = StyleSheet.create({
  card: {
    borderWidth: 1.5,
    borderRadius: radius.group,
    borderCurve: 'continuous',
    overflow: 'hidden',
    ...shadows.card,
  },
  // Without a card, the fields' own inset would misalign them with the title and the button.
  free: { marginLeft: -18 },
  rule: { height: StyleSheet.hairlineWidth, marginLeft: 18 },
});
