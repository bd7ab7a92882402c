/*
 * Switches the copying of reminders to Telegram on or off, and shows a failed save under the
 * switch.
 */
import type { FamilyMember } from '@/contracts/members';
import { GroupError } from '@/ui/settings/ErrorLine';
import { SwitchRow } from '@/ui/settings/SwitchRow';
import { notifyMessengerOf } from '../options/notifyMessengerOf';
import { useSave } from '../useSave';

export function DoubledReminders({ member }: { member: FamilyMember }) {
  // The switch writes `notifyMessenger` and `notifyTelegram` together, so the two can't disagree
  // after a save. As they travel in one patch, checking one of them is enough to disable the
  // switch meanwhile.
  const { isSaving, error, save } = useSave();
  return (
    <>
      <SwitchRow
        icon="bell"
        label="Дублировать напоминания"
        sublabel="Напоминания приходят в приложение. Включи, чтобы получать их и в Telegram, пока приложение закрыто"
        accessibilityLabel="Дублировать напоминания в Telegram"
        value={notifyMessengerOf(member)}
        disabled={isSaving('notifyMessenger')}
        onValueChange={(on) => save({ notifyMessenger: on, notifyTelegram: on })}
      />
      {error && <GroupError>{error}</GroupError>}
    </>
  );
}
