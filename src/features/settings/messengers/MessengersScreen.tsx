/*
 * Shows the Telegram settings once a member is loaded; a `connect` parameter of exactly `'1'` asks
 * for the linking sheet at once.
 */
import { useSession } from '@/data/session/SessionProvider';
import { SettingsFrame } from '../SettingsFrame';
import { MessengersSection } from './MessengersSection';

export function MessengersScreen({ connect }: { connect?: string }) {
  const { member } = useSession();
  return (
    <SettingsFrame title="Мессенджеры">
      {member && <MessengersSection member={member} openConnect={connect === '1'} index={1} />}
    </SettingsFrame>
  );
}
