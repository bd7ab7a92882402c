import { StyleSheet, View } from 'react-native';
import { spacing } from '@/design';
import { Button } from '@/ui/primitives/Button';
import { formStyles } from './formStyles';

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
      <Button title="Готово" disabled={!canBeDone} onPress={onDone} style={formStyles.fill} />
    </View>
  );
}

const styles = StyleSheet.create({ actions: { flexDirection: 'row', gap: spacing.sm } });
