import { useSession } from '@/data/session/SessionProvider';
import { Section } from '@/ui/screen/Section';
import { GroupError } from '@/ui/settings/ErrorLine';
import { useAttempt } from '@/ui/useAttempt';
import { DeleteAccountRow } from './DeleteAccountRow';
import { SignOutEverywhereRow, SignOutRow } from './SignOutRows';

/** Signs out of this phone or of all devices, or deletes the account. */
export function SessionExits({ index }: { index: number }) {
  const { signOut, signOutAll, leaveFamily } = useSession();
  // Success ends the session, which unmounts this screen.
  const { busy, error, run } = useAttempt('Не удалось выйти, попробуй ещё раз', {
    leaves: true,
    unsaved: 'Выйти не получилось',
  });
  return (
    <Section title="ВЫХОД" index={index}>
      <SignOutRow busy={busy} onSignOut={() => run(signOut)} />
      <SignOutEverywhereRow busy={busy} onSignOut={() => run(signOutAll)} />
      <DeleteAccountRow busy={busy} onDelete={() => run(leaveFamily)} />
      {error && <GroupError>{error}</GroupError>}
    </Section>
  );
}
