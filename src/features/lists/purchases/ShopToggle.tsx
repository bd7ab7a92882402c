/*
 * Draws the pill that switches the shopping mode on and off. The state lives in the shared store
 * of shoppingMode, not in this component, so the purchase list reads the same value and changes
 * along with the pill.
 */
import { StyleSheet, Text } from 'react-native';
import { fontFamily, radius, useThemeColor } from '@/design';
import { CartIcon } from '@/design/icons';
import { pressBySpace } from '@/ui/pressBySpace';
import { PressScale } from '@/ui/primitives/PressScale';
import { setShoppingMode, useShoppingMode } from './shoppingMode';

/**
 * Both the visible text and the spoken name. It stays the same in both states, because
 * aria-checked tells them apart.
 */
const LABEL = 'Я в магазине';

export function ShopToggle() {
  const palette = useThemeColor();
  const isOn = useShoppingMode();
  const color = isOn ? palette.labelContrast : palette.label;
  // One handler for a press and for the space key, so the two can't drift apart.
  const toggle = () => setShoppingMode(!isOn);

  return (
    <PressScale
      to={0.95}
      haptic
      hitSlop={4}
      accessibilityRole="switch"
      aria-checked={isOn}
      accessibilityLabel={LABEL}
      accessibilityHint="Крупные строки, тап по строке — куплено"
      onPress={toggle}
      {...pressBySpace(toggle)}
      style={[styles.pill, { backgroundColor: isOn ? palette.ink : palette.overSky }]}
    >
      <CartIcon size={18} color={color} />
      <Text maxFontSizeMultiplier={1.15} style={[styles.label, { color }]}>
        {LABEL}
      </Text>
    </PressScale>
  );
}

const styles = StyleSheet.create({
  pill: {
    height: 40,
    paddingHorizontal: 14,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    borderRadius: radius.full,
  },
  label: { fontFamily: fontFamily.textBold, fontSize: 14, lineHeight: 18 },
});
