/*
 * Opens sheets of different kinds from buttons: a short one, one with a long list, one shaped like
 * a task, one that resists closing and one opened from a text field. A sheet doesn't hide itself
 * here; it calls onClose, and the owner of the visible flag decides. For the first three that
 * owner is a shared opener, while the last two keep the flag themselves.
 */
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { useThemeColor } from '@/design';
import { BellIcon, CalendarIcon } from '@/design/icons';
import { Button } from '@/ui/primitives/Button';
import { ThemedText } from '@/ui/primitives/ThemedText';
import {
  ActionChip,
  ArmedTrash,
  GroupCard,
  KitRow,
  SheetCaption,
  SheetInput,
  SheetTitleInput,
  VisibilityChip,
} from '@/ui/sheet/kit';
import { Sheet } from '@/ui/sheet/Sheet';
import { CheckBox } from '@/ui/tasks/CheckBox';
import { Sample } from '../Sample';

export const title = 'Листы';

export default function Sheets() {
  return (
    <>
      <Sample name="Sheet">
        <Opener label="Короткий лист">{(open) => <Short {...open} />}</Opener>
        <Opener label="Длинный лист">{(open) => <Long {...open} />}</Opener>
        <Opener label="Лист задачи">{(open) => <Task {...open} />}</Opener>
      </Sample>
      <Stubborn />
      <FromField />
    </>
  );
}

/**
 * The whole agreement between an opener and its sheet. Spreading it into Sheet passes both the
 * flag and the way to ask for closing.
 */
type Open = { visible: boolean; onClose: () => void };

/**
 * The child function is called on each render, also while visible is false. The sheet's component
 * therefore stays mounted, and state kept in it, such as an edited task title, is still there when
 * the sheet opens again.
 */
function Opener({ label, children }: { label: string; children: (open: Open) => ReactNode }) {
  const [visible, setVisible] = useState(false);
  return (
    <>
      <Button variant="soft" title={label} onPress={() => setVisible(true)} />
      {children({ visible, onClose: () => setVisible(false) })}
    </>
  );
}

function Short(open: Open) {
  const [active, setActive] = useState(false);
  // Only the first chip changes anything; the second ignores its press and the third is disabled.
  // The button calls the same onClose that Sheet receives, so both ways of closing end in the
  // opener.
  return (
    <Sheet {...open} title="Напомнить" testID="short-sheet">
      <View style={{ flexDirection: 'row', flexWrap: 'wrap', gap: 8 }}>
        <ActionChip label="За час" active={active} onPress={() => setActive(!active)} />
        <ActionChip label="За день" onPress={() => {}} />
        <ActionChip label="В день события утром" onPress={() => {}} disabled />
      </View>
      <SheetInput placeholder="Своё время" />
      <SheetCaption>Напоминание придёт всем, кого касается запись</SheetCaption>
      <Button title="Готово" onPress={open.onClose} />
    </Sheet>
  );
}

/**
 * Runs from "0:00" to "23:00" without a leading zero. The strings are all different, which lets
 * them serve as keys below.
 */
const HOURS = Array.from({ length: 24 }, (_, hour) => `${hour}:00`);

/**
 * Twenty-four rows give the sheet far more content than the short one has. Choosing an hour stores
 * nothing and simply closes it.
 */
const Long = (open: Open) => (
  <Sheet {...open} title="Во сколько присылать утреннюю сводку">
    <GroupCard>
      {HOURS.map((hour) => (
        <KitRow key={hour} label={hour} onPress={open.onClose} chevron={false} />
      ))}
    </GroupCard>
  </Sheet>
);

function Task(open: Open) {
  const palette = useThemeColor();
  const [text, setText] = useState('Забрать посылку');
  // The due date row flips this, since the check box in the header is given no handler. The box
  // and the title both read it, so they change together.
  const [done, setDone] = useState(false);
  const [onlyMine, setOnlyMine] = useState(false);
  // The title input sits in header and the delete button in action, apart from the scrolled
  // content given as children. Confirming the deletion only closes the sheet.
  return (
    <Sheet
      {...open}
      title="Задача"
      header={
        <>
          <CheckBox done={done} size={34} />
          <SheetTitleInput
            value={text}
            onChangeText={setText}
            done={done}
            placeholder="Что сделать?"
            accessibilityLabel="Название задачи"
          />
        </>
      }
      action={<ArmedTrash label="задачу" onConfirm={open.onClose} tone="surface" />}
    >
      <GroupCard>
        <KitRow
          icon={<CalendarIcon size={20} color={palette.secondaryLabel} />}
          label="Срок"
          value="завтра"
          onPress={() => setDone(!done)}
        />
        <KitRow
          icon={<BellIcon size={20} color={palette.secondaryLabel} />}
          label="Напомнить"
          hint="Придёт в 9:00, вместе с утренней сводкой"
        />
      </GroupCard>
      <View style={{ flexDirection: 'row' }}>
        <VisibilityChip onlyMine={onlyMine} onToggle={setOnlyMine} noun="задачу" tone="surface" />
      </View>
    </Sheet>
  );
}

/** The sheet closes only after the second request, as if its form had unsaved text. */
function Stubborn() {
  const [visible, setVisible] = useState(false);
  const [requests, setRequests] = useState(0);
  // Both lines read the count of the last render. The first request sees 0, so the count becomes 1
  // and the sheet stays; the second sees 1, so the count becomes 2 and the sheet closes. The count
  // isn't reset on closing.
  const ask = () => {
    setRequests(requests + 1);
    if (requests > 0) setVisible(false);
  };
  return (
    <Sample name="Владелец оставляет лист открытым">
      <Button variant="soft" title="Упрямый лист" onPress={() => setVisible(true)} />
      <Sheet visible={visible} title="Не сохранено" onClose={ask}>
        <ThemedText>Просьб закрыть: {requests}</ThemedText>
      </Sheet>
    </Sample>
  );
}

/** Enter in the first field opens a sheet with a field of its own, and Enter there closes it. */
function FromField() {
  const [visible, setVisible] = useState(false);
  // With blurOnSubmit off, Enter doesn't take the focus from the first field, so the sheet opens
  // while that field still has it. The field inside then claims the focus through autoFocus.
  return (
    <Sample name="Лист над строкой">
      <SheetInput placeholder="Что" blurOnSubmit={false} onSubmitEditing={() => setVisible(true)} />
      <SheetInput placeholder="С кем" />
      <Sheet visible={visible} title="Место" onClose={() => setVisible(false)}>
        <SheetInput placeholder="Где" autoFocus onSubmitEditing={() => setVisible(false)} />
      </Sheet>
    </Sample>
  );
}
