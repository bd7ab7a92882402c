import { StyleSheet, Text } from 'react-native';
import { fontFamily, useThemeColor } from '@/design';
import { PressScale } from './PressScale';

type Props = {
  title: string;
  onPress: () => void;
  disabled?: boolean;
  /** For one that leads to another screen. */
  role?: 'link';
};

/** The second way on, for the few who need it. */
export function QuietAction({ title, onPress, disabled = false, role }: Props) {
  const { accentText } = useThemeColor();

  return (
    <PressScale
      to={0.96}
      accessibilityRole={role ?? 'button'}
      accessibilityLabel={title}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      style={[styles.action, disabled && styles.disabled]}
    >
      <Text style={[styles.title, { color: accentText }]}>{title}</Text>
    </PressScale>
  );
}

const styles = StyleSheet.create({
  action: { minHeight: 44, alignSelf: 'center', justifyContent: 'center', paddingHorizontal: 12 },
  disabled: { opacity: 0.5 },
  title: { fontSize: 15, lineHeight: 20, fontFamily: fontFamily.textBold, textAlign: 'center' },
});
