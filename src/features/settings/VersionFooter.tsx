/*
 * Shows the app's version as a centred caption, and takes no room at all if appVersion gives an
 * empty value.
 */
import { StyleSheet } from 'react-native';
import { appVersion } from '@/data/platform/build';
import { ThemedText } from '@/ui/primitives/ThemedText';

export function VersionFooter() {
  const version = appVersion();
  if (!version) return null;
  return (
    <ThemedText variant="caption" style={styles.version}>
      Версия {version}
    </ThemedText>
  );
}

const styles = StyleSheet.create({ version: { textAlign: 'center' } });
