/*
 * Hands `EmptyState` fixed words and the mascot's head, and lets its button call `onRetry`.
 */
import { StyleSheet } from 'react-native';
import { EmptyState } from './EmptyState';

/** Replaces a part that failed to render. */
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

/**
 * Takes up the free space and centres the words in it.
 */
const styles = StyleSheet.create({ state: { flex: 1, justifyContent: 'center' } });
