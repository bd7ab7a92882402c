/*
 * Shows switches, check boxes and task rows in their live, fixed and disabled forms. One done flag
 * links the first check box with the first task row, and a counter tells opening a task from
 * ticking it off.
 */
import { useState } from 'react';
import { memberPalette } from '@/design';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { GroupCard } from '@/ui/sheet/kit';
import { CheckBox } from '@/ui/tasks/CheckBox';
import { InkSwitch } from '@/ui/tasks/InkSwitch';
import { TaskRow } from '@/ui/tasks/TaskRow';
import { Sample } from '../Sample';

export const title = 'Переключатели и задачи';

const nothing = () => {};
/**
 * The fallback keeps color a string if the palette has no first entry.
 */
const vera = { name: 'Вера', color: memberPalette[0] ?? '' };

export default function Tasks() {
  const [isOn, setOn] = useState(false);
  // Toggling the first task row flips this, and the first check box follows, as it has no handler
  // of its own.
  const [done, setDone] = useState(false);
  // Only onPress raises it, while onToggle changes done. A tick that also raised this number would
  // mean that the row mixes up the two presses.
  const [opened, setOpened] = useState(0);
  // The second switch is on with an empty handler, so a press asks for a change that its owner
  // doesn't grant.
  return (
    <>
      <Sample name="InkSwitch" row>
        <InkSwitch value={isOn} onValueChange={setOn} accessibilityLabel="Звёзды за задачу" />
        <InkSwitch value onValueChange={nothing} accessibilityLabel="Стоит на своём" />
        <InkSwitch value disabled onValueChange={nothing} accessibilityLabel="Недоступен" />
      </Sample>
      <Sample name="CheckBox" row>
        <CheckBox done={done} />
        <CheckBox done />
        <CheckBox done size={34} />
        <CheckBox done={false} size={22} />
      </Sample>
      <Sample name="TaskRow">
        <GroupCard>
          <TaskRow
            title="Забрать Льва с тренировки"
            meta="сегодня, 18:30"
            done={done}
            onToggle={() => setDone(!done)}
            onPress={() => setOpened(opened + 1)}
            people={[vera]}
          />
          <TaskRow
            title="Договориться с управляющей компанией о замене счётчиков и передать показания"
            meta="просрочено на 2 дня"
            metaDanger
            done={false}
            onToggle={nothing}
            onPress={nothing}
            stars={3}
          />
          <TaskRow title="Полить цветы" done toggleDisabled onToggle={nothing} />
        </GroupCard>
        <ThemedText variant="caption">Открыта: {opened}</ThemedText>
      </Sample>
    </>
  );
}
