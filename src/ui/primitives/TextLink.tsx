/*
 * A text button that fades while pressed instead of shrinking. The flag and the handlers from
 * usePressed drive the fading, while Press makes a double tap count once.
 */
import { type PressableProps, StyleSheet } from 'react-native';
import { useThemeColor } from '@/design';
import { Press } from '@/ui/primitives/Press';
import { usePressed } from '@/ui/usePressed';
import { ThemedText } from './ThemedText';

/**
 * The caller's `accessibilityRole` replaces the default, as these props are spread after it.
 */
type Props = Omit<PressableProps, 'style' | 'children'> & {
  title: string;
  /**
   * A disabled link shows 0.5 whatever this says, because that style comes later.
   */
  pressedOpacity?: number;
};

/** A secondary button on a card or a sheet: text only, with a touch target of full size. */
export function TextLink({ title, disabled, pressedOpacity = 0.6, ...press }: Props) {
  const { accentText } = useThemeColor();
  // Spread after the caller's props, so these win over handlers of the same name.
  const { pressed, pressHandlers } = usePressed();
  return (
    <Press
      accessibilityRole="button"
      {...press}
      {...pressHandlers}
      disabled={disabled}
      style={[styles.link, pressed && { opacity: pressedOpacity }, disabled && styles.disabled]}
    >
      <ThemedText variant="bodyMedium" style={{ color: accentText }}>
        {title}
      </ThemedText>
    </Press>
  );
}

const styles = StyleSheet.create({
  link: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  disabled: { opacity: 0.5 },
});
