/*
 * Lets the user edit a draft of a record's reminders and hands it over once, when the button is
 * pressed. Chips and the time sheet both change `picked`, and the summary is worded from it. The
 * list and the time sheet are never visible together: `isAddingTime` decides which of them shows,
 * and closing the time sheet leads back to the list. Closing the list without the button saves
 * nothing.
 */
import { type ReactNode, useState } from 'react';
import type { ReminderValue } from '@/contracts/reminders';
import type { ReminderMoment } from '@/contracts/rules/reminderWording';
import { MAX_REMINDERS, toggleReminder } from '@/time/recordForm/reminderChoices';
import {
  reachableReminders,
  reminderSummary,
  sameReminders,
} from '@/time/recordForm/reminderReach';
import { Button } from '@/ui/primitives/Button';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { SheetCaption } from '@/ui/sheet/kit/SheetCaption';
import { Sheet } from '@/ui/sheet/Sheet';
import { useSheetBody } from '@/ui/sheet/useSheetBody';
import { useSpokenChange } from '@/ui/spoken/useSpokenChange';
import { ReminderChipList } from './ReminderChipList';
import { ReminderTimeSheet } from './ReminderTimeSheet';

type Props = {
  visible: boolean;
  /** Identifies the record: with another key the selection starts afresh. */
  resetKey: string;
  current: readonly ReminderValue[];
  moment?: ReminderMoment;
  startMinute: number | null;
  startsAt: Date | null;
  /**
   * Disables the chips and the button, so the draft can't change or be sent twice while a save is
   * under way.
   */
  pending?: boolean;
  error?: string | null;
  header?: ReactNode;
  /** Called only if something has changed. The parent closes the sheet once it is saved. */
  onSave: (reminders: ReminderValue[]) => void;
  onClose: () => void;
};

export function ReminderPickerSheet({
  visible,
  resetKey,
  current,
  moment,
  startMinute,
  startsAt,
  pending = false,
  error = null,
  header,
  onSave,
  onClose,
}: Props) {
  // A function, because it serves three times: as the initial state, for the reset below and for
  // the comparison in `finish`, each time with the props of that moment.
  const stored = () => reachableReminders(current, startsAt);
  const [picked, setPicked] = useState(stored);
  const [isAddingTime, setAddingTime] = useState(false);

  // Depends on `visible` alone and not on `isAddingTime`, so that a detour to the time sheet
  // doesn't count as closing and discard the draft.
  const { key } = useSheetBody(visible && resetKey);
  const [setFor, markSet] = useState(key);
  // Resetting during render makes React start over before it shows anything, so the previous
  // record's selection never appears. `markSet` has to be called here, or the condition would stay
  // true and render without end.
  if (key !== setFor) {
    markSet(key);
    setPicked(stored);
    setAddingTime(false);
  }

  const finish = () => {
    // Both sides of the comparison go through the same filter. A reminder that it drops from both
    // is therefore no change, and the sheet just closes.
    const inTime = reachableReminders(picked, startsAt);
    if (sameReminders(inTime, stored())) onClose();
    else onSave(inTime);
  };

  return (
    <>
      <Sheet visible={visible && !isAddingTime} title="Напоминание" onClose={onClose}>
        {header}
        <Summary>{reminderSummary(picked, moment)}</Summary>
        <ReminderChipList
          reminders={picked}
          onChange={setPicked}
          onAddTime={() => setAddingTime(true)}
          disabled={pending}
          startMinute={startMinute}
          startsAt={startsAt}
          noneLabel="Без напоминаний"
        />
        {picked.length >= MAX_REMINDERS && (
          <ThemedText variant="subhead">
            Не больше трёх — снимите лишнее, чтобы выбрать другое
          </ThemedText>
        )}
        <Button title="Готово" disabled={pending} onPress={finish} />
        {error !== null && <SheetCaption danger>{error}</SheetCaption>}
      </Sheet>
      <ReminderTimeSheet
        visible={visible && isAddingTime}
        startMinute={startMinute}
        onPick={(code) => {
          // `toggleReminder` would remove a time that is already in the list, whereas picking it
          // again should leave it there.
          if (!picked.includes(code)) setPicked(toggleReminder(picked, code));
        }}
        onClose={() => setAddingTime(false)}
      />
    </>
  );
}

const Summary = ({ children }: { children: string }) => (
  <ThemedText variant="heading" {...useSpokenChange(children)}>
    {children}
  </ThemedText>
);
