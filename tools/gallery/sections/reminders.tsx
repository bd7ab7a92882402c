/*
 * Puts the reminder picker sheet and the reminder chips on show with a start far ahead and one
 * half an hour away. Each picker sample owns its sheet's visibility and its saved list, and a save
 * updates both. The refusing samples take a change from the chips, log it and then put the old
 * list back, so the chips can be watched under a parent that keeps no edit.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { MS_PER_MINUTE } from '@/contracts/rules/zonedTime';
import { reminderStartMinuteAt } from '@/time/recordForm/reminderReach';
import { Button } from '@/ui/primitives/Button';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { ReminderChips, ReminderPickerSheet } from '@/ui/recordForm';
import { Sample } from '../Sample';

export const title = 'Напоминания';

const timeZone = 'Europe/Moscow';

export default function Reminders() {
  // The initializer runs at the first render only: opened at 12:00, the samples stay at 12:30. A
  // date computed in the body would move on with each render.
  const [soon] = useState(() => new Date(Date.now() + 30 * MS_PER_MINUTE));
  return (
    <>
      <Picker id="far" label="Нескоро, в 9:30" startsAt={new Date('2099-03-05T09:30:00+03:00')} />
      <Picker id="soon" label="Через полчаса" startsAt={soon} />
      <Sample name="Через полчаса, а форма ничего не может сохранить">
        <Refusing id="own" startsAt={soon} inherited={false} />
      </Sample>
      <Sample name="То же с напоминаниями по умолчанию">
        <Refusing id="inherited" startsAt={soon} inherited />
      </Sample>
    </>
  );
}

function Picker({ id, label, startsAt }: { id: string; label: string; startsAt: Date }) {
  const [visible, setVisible] = useState(false);
  const [stored, setStored] = useState([1440, 60]);
  return (
    <Sample name="ReminderPickerSheet">
      <Button variant="soft" title={label} onPress={() => setVisible(true)} />
      <ThemedText testID={id}>{stored.join(', ')}</ThemedText>
      <ReminderPickerSheet
        visible={visible}
        resetKey={id}
        current={stored}
        moment={{ startsAt, hasExplicitTime: true, timeZone }}
        startMinute={reminderStartMinuteAt(startsAt.toISOString(), timeZone, false)}
        startsAt={startsAt}
        onSave={(reminders) => {
          // The same list goes to the text above the sheet and back into it as current, so a save
          // is visible at once.
          setStored(reminders);
          setVisible(false);
        }}
        onClose={() => setVisible(false)}
      />
    </Sample>
  );
}

/** Shows a change at once and then undoes it, as a form without a connection does. */
function Refusing({ id, ...row }: { id: string; startsAt: Date; inherited: boolean }) {
  // The timer below restores this same list, so the two literals have to stay equal.
  const [reminders, setReminders] = useState([60, 1440]);
  const [heard, setHeard] = useState<string[]>([]);
  return (
    <View testID={id}>
      <ReminderChips
        {...row}
        reminders={reminders}
        startMinute={null}
        onChange={(changed, cause) => {
          // Each entry is the cause and the joined list, so 60 and 1440 end in "60+1440".
          setHeard((before) => [...before, `${cause} ${changed.join('+')}`]);
          setReminders(changed);
          // Even without a delay the timer fires after this handler has returned. Restoring the
          // list right here would be batched with the change above, and the chips would never
          // receive the changed list.
          setTimeout(() => setReminders([60, 1440]));
        }}
      />
      <ThemedText variant="caption">Форма слышала: {heard.join('; ') || 'ничего'}.</ThemedText>
    </View>
  );
}
