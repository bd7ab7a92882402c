/*
 * Draws the two forms of the sheet. Neither keeps any state: the values come in as props and every
 * change goes out through a callback. The task form collects a title and a due date and is sent
 * with its button, whereas in the reminder form a tap on a preset sends it straight away. In both,
 * an error takes the place of the caption that explains what happens to the note.
 */
import { StyleSheet, View } from 'react-native';
import { spacing, useThemeColor } from '@/design';
import { BellIcon, CalendarIcon, ClockIcon } from '@/design/icons';
import type { WallDate } from '@/time/wallDate';
import { Button } from '@/ui/primitives/Button';
import type { When } from '@/ui/recordForm/when/WhenSheet';
import { ActionChip, GroupCard, KitRow, SheetCaption, SheetInput } from '@/ui/sheet/kit';
import { remindPresets } from './remindMoments';
import { customDueLabel, type DueChoice } from './taskFromNote';

/**
 * The date of one's own choice isn't listed here: its chip has a changing label and opens the
 * picker instead of setting `due`.
 */
const DUE_CHOICES = [
  ['none', 'Без срока'],
  ['today', 'Сегодня'],
  ['tomorrow', 'Завтра'],
] as const;

/**
 * `error` is null when there is none; `onPick` opens the date picker.
 */
type FormProps = { busy: boolean; error: string | null; onPick: () => void };

type TaskProps = FormProps & {
  title: string;
  onTitle: (title: string) => void;
  due: DueChoice;
  onDue: (due: DueChoice) => void;
  custom: When;
  today: WallDate;
  onSubmit: () => void;
};

/**
 * `on` gathers the remaining props, which are all callbacks. The custom chip becomes active only
 * after a date is confirmed, since pressing it leaves `due` as it was.
 */
export function TaskForm({ title, due, custom, today, busy, error, ...on }: TaskProps) {
  return (
    <>
      <SheetInput
        accessibilityLabel="Название задачи"
        returnKeyType="done"
        value={title}
        onChangeText={on.onTitle}
      />
      <View accessibilityRole="radiogroup" style={styles.chips}>
        {DUE_CHOICES.map(([key, label]) => (
          <ActionChip
            key={key}
            accessibilityRole="radio"
            label={label}
            active={due === key}
            onPress={() => on.onDue(key)}
          />
        ))}
        <ActionChip
          accessibilityRole="radio"
          label={customDueLabel(due, custom, today)}
          icon={(color) => <CalendarIcon size={16} color={color} />}
          active={due === 'custom'}
          onPress={on.onPick}
        />
      </View>
      <SheetCaption danger={error !== null}>
        {error ?? 'Текст заметки перейдёт в задачу, а сама заметка уйдёт из «Заметок»'}
      </SheetCaption>
      <Button
        large
        title="Сделать задачей"
        disabled={title.trim() === ''}
        loading={busy}
        onPress={on.onSubmit}
      />
    </>
  );
}

type RemindProps = FormProps & { now: Date; timeZone: string; onSubmit: (start: string) => void };

/**
 * There is no separate send button, so the rows are disabled while a request runs; otherwise a
 * second tap would send another time.
 */
export function RemindForm({ now, timeZone, busy, error, onPick, onSubmit }: RemindProps) {
  const { secondaryLabel } = useThemeColor();
  return (
    <>
      <GroupCard>
        {remindPresets(now, timeZone).map(({ key, label, startsAt }) => (
          <KitRow
            key={key}
            icon={<BellIcon size={20} color={secondaryLabel} />}
            label={label}
            chevron={false}
            disabled={busy}
            onPress={() => onSubmit(startsAt)}
          />
        ))}
        <KitRow
          icon={<ClockIcon size={20} color={secondaryLabel} />}
          label="Выбрать день и время"
          disabled={busy}
          onPress={onPick}
        />
      </GroupCard>
      <SheetCaption danger={error !== null}>
        {error ?? 'Тамиро напомнит в выбранный момент, заметка останется на месте'}
      </SheetCaption>
    </>
  );
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
});
