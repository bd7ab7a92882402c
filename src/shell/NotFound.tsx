/*
 * Tells that an address leads nowhere and offers the way to `/`. The route `+not-found` exports it
 * as its default, so the router shows it for paths that match no other route.
 */
import { StyleSheet, View } from 'react-native';
import { useThemeColor } from '@/design';
import { EmptyState } from '@/ui/states/EmptyState';
import { leaveFor } from './leaveFor';

export function NotFound() {
  const { background } = useThemeColor();
  return (
    <View style={[styles.screen, { backgroundColor: background }]}>
      <EmptyState
        style={styles.message}
        title="Страница не найдена"
        hint="Ссылка устарела или в адресе опечатка"
        actionLabel="На главную"
        onAction={() => leaveFor('/')}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'center' },
  message: { width: '100%' },
});
