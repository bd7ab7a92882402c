/*
 * Renders the reminder choices as chips, followed by one that asks for a custom time and, if
 * wanted, one that clears the list. It keeps no selection: a press hands the whole new list to
 * `onChange`, and the parent passes it back as `reminders`.
 */
import type { ReminderValue } from '@/contracts/reminders';
import {
  MAX_REMINDERS,
  reminderChoices,
  reminderLabel,
  toggleReminder,
} from '@/time/recordForm/reminderChoices';
import { isReminderReachable, reachableReminders } from '@/time/recordForm/reminderReach';
import { useMinute } from '@/time/useNow';
import { ChipRow, ChoiceChip } from '../pieces/ChoiceChip';

type Props = {
  reminders: readonly ReminderValue[];
  onChange: (reminders: ReminderValue[]) => void;
  onAddTime: () => void;
  disabled?: boolean;
  startMinute: number | null;
  startsAt?: Date | null;
  /** If set, there is a chip that removes all reminders. */
  noneLabel?: string;
};

export function ReminderChipList({
  reminders,
  onChange,
  onAddTime,
  disabled = false,
  startMinute,
  startsAt = null,
  noneLabel,
}: Props) {
  // The current reminders go into `reminderChoices`, so that custom times can have chips too.
  // Reading the minute through a hook filters the choices afresh as time passes while the list is
  // open.
  const choices = reachableReminders(reminderChoices(reminders), startsAt, useMinute());
  const isFull = reminders.length >= MAX_REMINDERS;

  return (
    <ChipRow>
      {choices.map((value) => {
        const selected = reminders.includes(value);
        // The limit and the reach only restrict adding. A selected chip stays enabled even when
        // the list is full or its time no longer suits the start, otherwise it could not be
        // removed.
        const canBeAdded = !isFull && isReminderReachable(value, startMinute);
        return (
          <ChoiceChip
            key={value}
            paper
            small
            several
            label={reminderLabel(value)}
            selected={selected}
            disabled={disabled || !(selected || canBeAdded)}
            onPress={() => onChange(toggleReminder(reminders, value))}
          />
        );
      })}
      <ChoiceChip
        paper
        small
        several
        label="Своё время"
        accessibilityLabel="Напомнить в определённое время"
        selected={false}
        disabled={disabled || isFull}
        onPress={onAddTime}
      />
      {noneLabel !== undefined && (
        <ChoiceChip
          paper
          small
          several
          label={noneLabel}
          selected={reminders.length === 0}
          disabled={disabled}
          onPress={() => onChange([])}
        />
      )}
    </ChipRow>
  );
}
