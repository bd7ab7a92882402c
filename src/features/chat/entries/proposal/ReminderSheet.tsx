/*
 * Wraps the reminder picker for a card with one or more records. The chips in its header change
 * the selected record, from which the current reminders, the moment and the start are derived
 * again. Saving reports the selected index together with the reminders, and leaves closing to the
 * parent.
 */
import { useState } from 'react';
import type { CardPayload } from '@/contracts/chat/cards';
import type { ReminderValue } from '@/contracts/reminders';
import { useZoneHere } from '@/data/stores/useZoneHere';
import { reminderStartMinuteAt } from '@/time/recordForm/reminderReach';
import { ReminderPickerSheet } from '@/ui/recordForm/reminders/ReminderPickerSheet';
import { reminderMomentOf } from './card/wording';
import { RecordChips } from './RecordChips';

type Props = {
  visible: boolean;
  card: CardPayload;
  /** Index of the record that is selected first. */
  target: number;
  pending: boolean;
  onSave: (recordIndex: number, reminders: ReminderValue[]) => void;
  onClose: () => void;
};

export function ReminderSheet({ visible, card, target, pending, onSave, onClose }: Props) {
  // `target` counts only on mount. A later target needs a new key from the parent.
  const [selected, setSelected] = useState(target);
  const here = useZoneHere();
  const record = card.records.find(({ recordIndex }) => recordIndex === selected);
  // Null without an explicit time, so that a placeholder hour in `startsAt` isn't taken for the
  // real start.
  const start = record?.hasExplicitTime ? record.startsAt : null;

  return (
    <ReminderPickerSheet
      visible={visible}
      resetKey={String(selected)}
      current={record?.reminderOffsetsMin ?? card.reminderOffsetsMin}
      moment={record && reminderMomentOf(record, card, here)}
      startMinute={reminderStartMinuteAt(start, card.timezone, false)}
      startsAt={start === null ? null : new Date(start)}
      pending={pending}
      header={
        <RecordChips
          records={card.records}
          selected={selected}
          onSelect={({ recordIndex }) => setSelected(recordIndex)}
        />
      }
      onSave={(reminders) => onSave(selected, reminders)}
      onClose={onClose}
    />
  );
}
