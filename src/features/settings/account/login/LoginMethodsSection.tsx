import { useSession } from '@/data/session/SessionProvider';
import { Section } from '@/ui/screen/Section';
import { BindEmailForm } from './BindEmailForm';
import { BoundEmail } from './BoundEmail';
import { useLetter } from './useLetter';

/** The ways back into the family for somebody who has lost the phone. */
export const LoginMethodsSection = ({ index }: { index: number }) => (
  <Section title="СПОСОБЫ ВХОДА" index={index}>
    <EmailLogin />
  </Section>
);

function EmailLogin() {
  const { member } = useSession();
  // The form sends the first letter, and what is said of it stands under the address.
  const letter = useLetter();
  if (!member?.email) return <BindEmailForm onBound={letter.noteFirst} />;
  return <BoundEmail email={member.email} isConfirmed={member.emailVerified} letter={letter} />;
}
