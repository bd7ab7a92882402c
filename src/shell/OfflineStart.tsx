import { StyleSheet, View } from 'react-native';
import { useThemeColor } from '@/design';
import { useSpoken } from '@/ui/spoken/useSpoken';
import { EmptyState } from '@/ui/states/EmptyState';

const TITLE = 'Нет связи';
const HINT = 'Как только появится, открою твою семью';

/** Replaces the screens while a member's data can't be loaded, and none is persisted. */
export function OfflineStart() {
  const { background } = useThemeColor();
  const heard = useSpoken(`${TITLE}. ${HINT}`);
  return (
    <View {...heard} style={[styles.screen, { backgroundColor: background }]}>
      <EmptyState mascot="full" title={TITLE} hint={HINT} />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { ...StyleSheet.absoluteFill, justifyContent: 'center' },
});
