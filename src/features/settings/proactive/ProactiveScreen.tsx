/*
 * Shows the proactive message settings inside the settings frame, which stays empty while the
 * session has no member.
 */
import { useSession } from '@/data/session/SessionProvider';
import { SettingsFrame } from '../SettingsFrame';
import { ProactiveSection } from './ProactiveSection';

export function ProactiveScreen() {
  const { member } = useSession();
  return (
    <SettingsFrame title="Тамиро пишет первым">
      {member && <ProactiveSection member={member} />}
    </SettingsFrame>
  );
}
