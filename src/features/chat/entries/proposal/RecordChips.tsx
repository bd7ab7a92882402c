/*
 * Draws a row of radio chips, one for each record, and reports the record that is tapped. The
 * selection belongs to the parent, which passes it back as `selected`.
 */
import { View } from 'react-native';
import type { CardRecord } from '@/contracts/chat/cards';
import { ActionChip } from '@/ui/sheet/kit/ActionChip';
import { sharedStyles } from '../../turn';

type Props = {
  records: readonly CardRecord[];
  /**
   * A `recordIndex`, not a position in `records`. A tap on the chip that is already selected isn't
   * reported.
   */
  selected: number;
  disabled?: boolean;
  onSelect: (record: CardRecord) => void;
};

/** Selects which of the card's records is being changed. Renders nothing for a single record. */
export function RecordChips({ records, selected, disabled, onSelect }: Props) {
  if (records.length < 2) return null;
  return (
    <View style={sharedStyles.chipWrap}>
      {records.map((record) => {
        const isSelected = record.recordIndex === selected;
        return (
          <ActionChip
            key={record.recordIndex}
            accessibilityRole="radio"
            label={record.title}
            active={isSelected}
            disabled={disabled}
            onPress={() => isSelected || onSelect(record)}
          />
        );
      })}
    </View>
  );
}
