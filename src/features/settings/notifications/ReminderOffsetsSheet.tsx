/*
 * Shows the default reminder offsets as chips, up to a limit. It keeps no copy of the selection: a
 * tap computes the next list from `offsets` and passes it to `onChange`, and the chips change when
 * the caller sends the new list back. A failed save is shown inside the sheet, as it is still open
 * then.
 */
import { StyleSheet, View } from 'react-native';
import { spacing } from '@/design';
import { Button } from '@/ui/primitives/Button';
import { StatusLine } from '@/ui/settings/form';
import { ChoiceChip } from '@/ui/sheet/ChoiceChip';
import { SheetCaption } from '@/ui/sheet/kit/SheetCaption';
import { Sheet } from '@/ui/sheet/Sheet';
import {
  MAX_DEFAULT_OFFSETS,
  offsetChoices,
  reminderOffsetLabel,
  toggledDefaultOffsets,
} from '../options/reminderOffsets';

type Props = {
  visible: boolean;
  offsets: readonly number[];
  error: string | null;
  onClose: () => void;
  onChange: (offsets: number[]) => void;
};

/** Each tap is saved at once. The sheet stays open for the next one. */
export function ReminderOffsetsSheet({ visible, offsets, error, onClose, onChange }: Props) {
  // At the limit only unselected chips are disabled; the selected ones must stay active, or there
  // would be no way to make room. `>=` also covers a stored list that is longer than the limit.
  const isFull = offsets.length >= MAX_DEFAULT_OFFSETS;

  const toggle = (value: number) => {
    // The helper may return no list for a tap it doesn't accept, and then nothing is saved.
    const next = toggledDefaultOffsets(offsets, value);
    if (next) onChange(next);
  };

  return (
    <Sheet visible={visible} title="Напоминания по умолчанию" onClose={onClose}>
      <View style={styles.chips}>
        {offsetChoices(offsets).map((value) => {
          const selected = offsets.includes(value);
          return (
            <ChoiceChip
              key={value}
              several
              label={reminderOffsetLabel(value)}
              selected={selected}
              disabled={isFull && !selected}
              onPress={() => toggle(value)}
            />
          );
        })}
      </View>
      {isFull && <StatusLine>Не больше трёх — снимите лишнее, чтобы выбрать другое</StatusLine>}
      <StatusLine>
        Для записей, которые создаёшь ты, — до трёх напоминаний. Если на карточке выбрано другое,
        сработает оно.
      </StatusLine>
      {error !== null && <SheetCaption danger>{error}</SheetCaption>}
      <Button variant="soft" title="Готово" onPress={onClose} />
    </Sheet>
  );
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
});
