/*
 * Stacks a small caption over a box that lays out its children in a column or a wrapping row.
 */
import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { spacing } from '@/design';
import { ThemedText } from '@/ui/primitives/ThemedText';

type Props = {
  name: string;
  /** Side by side, wrapping. */
  row?: boolean;
  /**
   * Comes last in the style list, so it overrides the gap and the row layout of the inner box.
   */
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** One component in one state, with its name above. */
export function Sample({ name, row = false, style, children }: Props) {
  return (
    <View style={{ gap: spacing.sm }}>
      <ThemedText variant="caption">{name}</ThemedText>
      <View
        style={[
          { gap: spacing.sm },
          row && { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
          style,
        ]}
      >
        {children}
      </View>
    </View>
  );
}
