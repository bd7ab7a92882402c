import { ActivityIndicator, StyleSheet } from 'react-native';
import { useThemeColor } from '@/design';

/** Stands in for a screen whose code a slow network hasn't brought yet. */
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
