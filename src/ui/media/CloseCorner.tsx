/*
 * Pins a round glass close button to the top right corner of its parent and passes its props
 * straight on to that button.
 */
import { StyleSheet, View } from 'react-native';
import { spacing, useThemeColor } from '@/design';
import { CloseIcon } from '@/design/icons';
import { GlassCircle } from '../primitives/GlassCircle';

type Props = { label: string; onPress: () => void; disabled?: boolean };

/** The close button at the top right of a floating stage. */
export function CloseCorner(button: Props) {
  const palette = useThemeColor();
  return (
    <View style={styles.corner}>
      <GlassCircle {...button}>
        <CloseIcon size={20} color={palette.label} />
      </GlassCircle>
    </View>
  );
}

/**
 * Absolute, so the button takes no room in the stage's layout.
 */
const styles = StyleSheet.create({
  corner: { position: 'absolute', top: spacing.md, right: spacing.md },
});
