/*
 * Draws a pressable row with an icon, a single line of text and a chevron. It keeps no value
 * itself: the parent passes the finished text and opens the editor in `onPress`. The only local
 * state is whether the row is pressed, which dims it.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { useThemeColor } from '@/design';
import { ChevronRightIcon } from '@/design/icons';
import { Press } from '@/ui/primitives/Press';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { usePressed } from '@/ui/usePressed';
import { formStyles } from './formStyles';

type Props = {
  /**
   * A function rather than an element, because the row picks the colour from the theme and gives
   * the icon the same one as the chevron.
   */
  icon: (color: string) => ReactNode;
  text: string;
  /** Nothing is set yet. */
  muted?: boolean;
  /**
   * Read out in place of the visible text, so it has to contain the value as well as the field's
   * name.
   */
  accessibilityLabel: string;
  onPress: () => void;
};

/** A value in one line, which is edited in a sheet. */
export function FieldRow({ icon, text, muted = false, accessibilityLabel, onPress }: Props) {
  const palette = useThemeColor();
  const { pressed, pressHandlers } = usePressed();
  return (
    <Press
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      onPress={onPress}
      {...pressHandlers}
      style={[
        formStyles.block,
        formStyles.row,
        styles.row,
        { backgroundColor: palette.tabActiveFill },
        pressed && styles.pressed,
      ]}
    >
      {icon(palette.secondaryLabel)}
      <ThemedText
        variant="bodyMedium"
        numberOfLines={1}
        adjustsFontSizeToFit
        style={[formStyles.fill, muted && { color: palette.secondaryLabel }]}
      >
        {text}
      </ThemedText>
      <ChevronRightIcon size={16} color={palette.secondaryLabel} />
    </Press>
  );
}

const styles = StyleSheet.create({ row: { minHeight: 48 }, pressed: { opacity: 0.7 } });
