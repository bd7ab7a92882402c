import { ActivityIndicator, StyleSheet } from 'react-native';
import { useThemeColor } from '@/design';

/** Shown while the code of a screen is being downloaded. */
export function ScreenOnItsWay() {
  const { tertiaryLabel } = useThemeColor();
  return (
    <ActivityIndicator
      accessibilityLabel="Загрузка"
      size="large"
      color={tertiaryLabel}
      style={styles.screen}
    />
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
