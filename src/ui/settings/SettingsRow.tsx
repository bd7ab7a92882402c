import { type AccessibilityRole, StyleSheet, View } from 'react-native';
import { useThemeColor } from '@/design';
import { Press } from '@/ui/primitives/Press';
import { useOneTap } from '@/ui/useOneTap';
import { usePressed } from '@/ui/usePressed';
import { hintOf, RowBody, type RowBodyProps } from './RowBody';

type Props = Omit<RowBodyProps, 'sign'> & {
  onPress?: () => void;
  trailing?: RowBodyProps['sign'];
  disabled?: boolean;
  accessibilityLabel?: string;
  accessibilityRole?: AccessibilityRole;
  /** Makes the row speak as a link; going there is `onPress`. */
  href?: string;
};

export function SettingsRow({
  onPress,
  trailing = 'chevron',
  disabled = false,
  accessibilityLabel,
  accessibilityRole,
  href,
  ...body
}: Props) {
  const palette = useThemeColor();
  const { pressed, pressHandlers } = usePressed();
  // The second half of a double tap would open the next screen twice, or sign out on it.
  const { once, tapStyle } = useOneTap();

  if (!onPress) {
    return (
      <View accessibilityRole={accessibilityRole} accessibilityLabel={accessibilityLabel}>
        <RowBody {...body} />
      </View>
    );
  }

  const name = accessibilityLabel ?? body.label;
  return (
    <Press
      {...pressHandlers}
      accessibilityRole={accessibilityRole ?? (href ? 'link' : 'button')}
      accessibilityLabel={name}
      accessibilityHint={hintOf(name, body.sublabel)}
      disabled={disabled}
      onPress={once(onPress)}
      style={[pressed && { backgroundColor: palette.track }, disabled && styles.disabled, tapStyle]}
    >
      <RowBody {...body} sign={body.right ? 'none' : trailing} />
    </Press>
  );
}

const styles = StyleSheet.create({ disabled: { opacity: 0.5 } });
