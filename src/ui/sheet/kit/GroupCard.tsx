import { Children, Fragment, isValidElement, type ReactNode } from 'react';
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
        // The row's own key: it keeps the text typed into it when another row appears above.
        <Fragment key={isValidElement(row) ? row.key : index}>
          {index > 0 && <Divider />}
          {row}
        </Fragment>
      ))}
    </Animated.View>
  );
}

/** Starts where the rows' labels start, but softly: a record's time is wider than an icon. */
export function Divider({ style }: { style?: ViewStyle }) {
  const { separator } = useThemeColor();
  const backgroundImage = `linear-gradient(to right, ${separator}00, ${separator} 45px)`;
  return <View style={[styles.divider, { backgroundImage }, style]} />;
}

const styles = StyleSheet.create({
  card: { borderRadius: radius.group, borderCurve: 'continuous', overflow: 'hidden' },
  divider: { height: StyleSheet.hairlineWidth, marginLeft: 48 },
});
