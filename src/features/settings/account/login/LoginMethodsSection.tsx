import { useSession } from '@/data/session/SessionProvider';
import { Section } from '@/ui/screen/Section';
import { BindEmailForm } from './BindEmailForm';
import { BoundEmail } from './BoundEmail';
import { useLetter } from './useLetter';

/** Ways to sign in again after losing the phone. */
export const LoginMethodsSection = ({ index }: { index: number }) => (
  <Section title="СПОСОБЫ ВХОДА" index={index}>
    <EmailLogin />
  </Section>
);

function EmailLogin() {
  const { member } = useSession();
  // Shared: the form sends the first email, and its status is shown below the new address.
  const letter = useLetter();
  if (!member?.email) return <BindEmailForm onBound={letter.noteFirst} />;
  return <BoundEmail email={member.email} isConfirmed={member.emailVerified} letter={letter} />;
}
