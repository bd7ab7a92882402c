import { Children, Fragment, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { radius, useThemeColor } from '@/design';
import { useKitLayout } from './useKitLayout';

type Props = { children?: ReactNode; style?: StyleProp<ViewStyle> };

export function GroupCard({ children, style }: Props) {
  const palette = useThemeColor();
  const layout = useKitLayout();
  const rows = Children.toArray(children).filter((row) => row !== '');

  return (
    <Animated.View
      layout={layout}
      style={[styles.card, { backgroundColor: palette.surface }, style]}
    >
      {rows.map((row, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the rows carry their own keys inside
        <Fragment key={index}>
          {index > 0 && <View style={[styles.divider, { backgroundColor: palette.separator }]} />}
          {row}
        </Fragment>
      ))}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: radius.group, borderCurve: 'continuous', overflow: 'hidden' },
  /** Starts where the labels of the rows start. */
  divider: { height: StyleSheet.hairlineWidth, marginLeft: 48 },
});
