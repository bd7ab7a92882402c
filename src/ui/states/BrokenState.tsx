import { StyleSheet } from 'react-native';
import { EmptyState } from './EmptyState';

/** Fills the place of what can't be drawn. */
export const BrokenState = ({ onRetry }: { onRetry: () => void }) => (
  <EmptyState
    style={styles.state}
    mascot="head"
    title="Не получилось показать"
    hint="Это я что-то сломал, а твои записи целы"
    actionLabel="Повторить"
    onAction={onRetry}
  />
);

const styles = StyleSheet.create({ state: { flex: 1, justifyContent: 'center' } });
