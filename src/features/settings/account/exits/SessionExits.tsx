import { useSession } from '@/data/session/SessionProvider';
import { Section } from '@/ui/screen/Section';
import { GroupError } from '@/ui/settings/ErrorLine';
import { useAttempt } from '@/ui/useAttempt';
import { DeleteAccountRow } from './DeleteAccountRow';
import { SignOutEverywhereRow, SignOutRow } from './SignOutRows';

/** The ways out: of this phone, of all of them, or of Тамиро for good. */
export function SessionExits({ index }: { index: number }) {
  const { signOut, signOutAll, leaveFamily } = useSession();
  // Success ends the session, and this screen goes with it.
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
