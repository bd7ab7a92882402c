import { type AccessibilityRole, StyleSheet, View } from 'react-native';
import { useThemeColor } from '@/design';
import { Press } from '@/ui/primitives/Press';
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
      onPress={onPress}
      style={[pressed && { backgroundColor: palette.track }, disabled && styles.disabled]}
    >
      <RowBody {...body} sign={body.right ? 'none' : trailing} />
    </Press>
  );
}

const styles = StyleSheet.create({ disabled: { opacity: 0.5 } });
