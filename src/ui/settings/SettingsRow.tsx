import type { Ref } from 'react';
import {
  type AccessibilityRole,
  type AccessibilityValue,
  StyleSheet,
  View,
  type ViewInstance,
} from 'react-native';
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
  /** For screen readers: what the row shows without words, such as a colour. */
  accessibilityValue?: AccessibilityValue;
  /** Announces the row as a link. `onPress` does the navigation. */
  href?: string;
  /** Of a row that can be pressed. */
  ref?: Ref<ViewInstance>;
};

export function SettingsRow({
  onPress,
  trailing = 'chevron',
  disabled = false,
  accessibilityLabel,
  accessibilityRole,
  accessibilityValue,
  href,
  ref,
  ...body
}: Props) {
  const palette = useThemeColor();
  const { pressed, pressHandlers } = usePressed();

  if (!onPress) {
    // The row's controls have labels of their own: its texts would only repeat them.
    const hasControls = Boolean(body.right);
    return (
      <View
        accessible={!hasControls}
        accessibilityRole={accessibilityRole}
        accessibilityLabel={accessibilityLabel}
      >
        <RowBody {...body} isSilent={hasControls} />
      </View>
    );
  }

  const name = accessibilityLabel ?? body.label;
  // A custom label already includes the value.
  const value = accessibilityLabel === undefined && body.value ? { text: body.value } : undefined;
  return (
    <Press
      {...pressHandlers}
      ref={ref}
      accessibilityRole={accessibilityRole ?? (href ? 'link' : 'button')}
      accessibilityLabel={name}
      accessibilityValue={accessibilityValue ?? value}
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
