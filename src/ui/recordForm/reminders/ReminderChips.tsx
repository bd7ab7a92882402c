import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ReminderValue } from '@/contracts/reminders';
import { useThemeColor } from '@/design';
import { BellIcon } from '@/design/icons';
import { isSameList } from '@/time/isSameList';
import { toggleReminder } from '@/time/recordForm/reminderChoices';
import { fitReminders } from '@/time/recordForm/reminderReach';
import { useMinute } from '@/time/useNow';
import { DetailRow } from '../pieces/DetailRow';
import { ReminderChipList } from './ReminderChipList';
import { ReminderTimeSheet } from './ReminderTimeSheet';

/** "fitted": no chip was pressed, but reminders that can no longer fire were dropped. */
export type ReminderCause = 'picked' | 'fitted';

type Fitting = Record<'wanted' | 'fitted', readonly ReminderValue[]>;

type Props = {
  reminders: readonly ReminderValue[];
  onChange: (reminders: ReminderValue[], cause: ReminderCause) => void;
  disabled?: boolean;
  startMinute: number | null;
  startsAt?: Date | null;
  /** The member's defaults: only those that still fit are shown, but none is changed. */
  inherited?: boolean;
};

export function ReminderChips({
  reminders,
  onChange,
  disabled,
  startMinute,
  startsAt = null,
  inherited = false,
}: Props) {
  const palette = useThemeColor();
  const [isAddingTime, setAddingTime] = useState(false);
  // Reminders dropped for one start return with another: the wheel may only have passed that start.
  const [handed, setHanded] = useState<Fitting | null>(null);
  const wanted = handed && isSameList(reminders, handed.fitted) ? handed.wanted : reminders;
  const fitted = fitReminders(wanted, startsAt, useMinute());
  const shown = inherited ? fitted : reminders;

  // If saving fails, the form restores the previous list. Fitting that again would never end.
  const handedBack = useRef<string>(null);
  useEffect(() => {
    if (inherited || isSameList(fitted, reminders)) return;
    const fitting = JSON.stringify([reminders, fitted, startsAt]);
    if (handedBack.current === fitting) return;
    handedBack.current = fitting;
    setHanded({ wanted, fitted });
    onChange([...fitted], 'fitted');
  });

  const pick = (picked: ReminderValue[]) => {
    handedBack.current = null;
    setHanded(null);
    onChange(picked, 'picked');
  };

  return (
    <DetailRow
      icon={
        // «За час» alone doesn't say that it is a reminder.
        <View collapsable={false} accessibilityRole="image" accessibilityLabel="Напоминания">
          <BellIcon size={20} color={palette.secondaryLabel} />
        </View>
      }
    >
      <View style={styles.chips}>
        <ReminderChipList
          reminders={shown}
          onChange={pick}
          onAddTime={() => setAddingTime(true)}
          disabled={disabled}
          startMinute={startMinute}
          startsAt={startsAt}
        />
      </View>
      <ReminderTimeSheet
        visible={isAddingTime}
        startMinute={startMinute}
        onPick={(code) => {
          if (!shown.includes(code)) pick(toggleReminder(shown, code));
        }}
        onClose={() => setAddingTime(false)}
      />
    </DetailRow>
  );
}

const styles = StyleSheet.create({ chips: { paddingVertical: 10 } });
