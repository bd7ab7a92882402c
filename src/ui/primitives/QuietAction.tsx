import { StyleSheet, Text } from 'react-native';
import { fontFamily, useThemeColor } from '@/design';
import { typeset } from '@/ui/typeset';
import { PressScale } from './PressScale';

type Props = {
  title: string;
  onPress: () => void;
  disabled?: boolean;
  /** For an action that leads to another screen. */
  role?: 'link';
  /** For several actions in a row: the whole of its share can be pressed. */
  isShare?: boolean;
};

/** A secondary action, for the few who need it. */
export function QuietAction({ title, onPress, disabled = false, role, isShare = false }: Props) {
  const { accentText } = useThemeColor();

  return (
    <PressScale
      to={0.96}
      accessibilityRole={role ?? 'button'}
      accessibilityLabel={title}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      style={[styles.action, isShare && styles.share, disabled && styles.disabled]}
    >
      <Text style={[styles.title, { color: accentText }]}>{typeset(title)}</Text>
    </PressScale>
  );
}

const styles = StyleSheet.create({
  action: { minHeight: 44, alignSelf: 'center', justifyContent: 'center', paddingHorizontal: 12 },
  share: { flex: 1, alignSelf: 'stretch', paddingHorizontal: 4 },
  disabled: { opacity: 0.5 },
  title: { fontSize: 15, lineHeight: 20, fontFamily: fontFamily.textBold, textAlign: 'center' },
});
