import { StyleSheet, View } from 'react-native';
import { spacing } from '@/design';
import { Button } from '@/ui/primitives/Button';

type Props = {
  /** «Без времени», «Без срока»; null where there is nothing to clear. */
  clearLabel: string | null;
  onClear: () => void;
  onDone: () => void;
  canBeDone?: boolean;
};

export function SheetActions({ clearLabel, onClear, onDone, canBeDone = true }: Props) {
  return (
    <View style={styles.actions}>
      {clearLabel !== null && <Button variant="soft" title={clearLabel} onPress={onClear} />}
      <Button title="Готово" disabled={!canBeDone} onPress={onDone} style={styles.done} />
    </View>
  );
}

const styles = StyleSheet.create({
  // With large text on a narrow phone «Готово» takes a line of its own rather than break in two.
  actions: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  done: { flexGrow: 1 },
});
