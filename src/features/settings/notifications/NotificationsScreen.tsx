/*
 * Shows the reminder settings once the session has a member, and an empty titled frame before
 * that.
 */
import { useSession } from '@/data/session/SessionProvider';
import { SettingsFrame } from '../SettingsFrame';
import { RemindersSection } from './RemindersSection';

export function NotificationsScreen() {
  const { member } = useSession();
  return (
    <SettingsFrame title="Уведомления">
      {member && <RemindersSection member={member} index={1} />}
    </SettingsFrame>
  );
}
