/*
 * Greets the founder of a new family and leads from confirming the email to inviting people. The
 * session decides which card is shown: VerifyBlock while the address is unconfirmed,
 * InviteCodeCard afterwards, so confirming swaps them without navigation. A form inside the card
 * reports a half-entered child through TypedChildContext, and the footer button then asks before
 * leaving.
 */
import { useEffect, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useSession } from '@/data/session/SessionProvider';
import { useFreshMe } from '@/data/session/useFreshMe';
import { joinNavBypass } from '@/shell/joinNavBypass';
import { Appear } from '@/ui/screen/Appear';
import { CtaButton } from '@/ui/stage/CtaButton';
import { TypedChildContext } from '../../circle/ChildForm';
import { AwaitedScreen, EntryTitle } from '../../kit';
import { YEAR_FULL } from '../../stage';
import { Confetti } from '../../status';
import { ChildLeftSheet } from './ChildLeftSheet';
import { InviteCodeCard } from './InviteCodeCard';
import { useFirstInvite } from './useFirstInvite';
import { useFirstSteps } from './useFirstSteps';
import { VerifyBlock } from './VerifyBlock';

const VERIFY_POLL_MS = 6000;

/** Shown once the family is founded. Asks to confirm the email address, then to invite others. */
export function FamilyReadyScreen() {
  const { member, family } = useSession();
  // A member without an email has nothing to confirm and goes straight to the invites.
  const needsVerify = Boolean(member?.email) && !member?.emailVerified;
  const start = useFirstSteps();
  // needsVerify is also false while there is no member, so the null check is needed to keep the
  // invite from being enabled too early.
  const invite = useFirstInvite(member !== null && !needsVerify);
  // The link in the email may be opened on another device, so this one polls for the confirmation.
  useFreshMe(needsVerify && VERIFY_POLL_MS);

  useEffect(() => {
    // Ends the bypass that CreateFamilyScreen armed before registering. Left armed, it would stay
    // in force after this screen.
    joinNavBypass.armed = false;
  }, []);

  const [typedChild, setTypedChild] = useState('');
  const [leftChild, setLeftChild] = useState<string | null>(null);
  // With no child typed this starts at once. Otherwise the name is copied into leftChild, which
  // opens the sheet. The sheet's own onLeave is start, because leave would only open it again.
  const leave = () => {
    if (typedChild === '') return start();
    Keyboard.dismiss();
    setLeftChild(typedChild);
  };

  // Comes after all the hooks, since their order must be the same on each render.
  if (!member) return null;
  return (
    <AwaitedScreen
      year={{ lit: YEAR_FULL }}
      footer={<CtaButton title="Начать пользоваться" onPress={leave} arrow />}
    >
      <View style={styles.confetti}>
        <Confetti delay={260} />
      </View>
      <EntryTitle
        center
        title={readyTitle(family.name)}
        subtitle={
          needsVerify
            ? 'Введи код из письма — и можно звать близких'
            : 'Добавь близких сейчас или позже — Тамиро будет напоминать каждому его дела'
        }
        step={2}
      />
      <Appear index={4} style={styles.cards}>
        <TypedChildContext value={setTypedChild}>
          {needsVerify ? <VerifyBlock /> : <InviteCodeCard {...invite} />}
        </TypedChildContext>
      </Appear>
      <ChildLeftSheet name={leftChild} onClose={() => setLeftChild(null)} onLeave={start} />
    </AwaitedScreen>
  );
}

/** «Семья Ковалёвых» already contains the word «семья», «Дом» needs it in front. */
export const readyTitle = (name: string) =>
  name.trim().toLowerCase().startsWith('семь') ? `«${name}» готова` : `Семья «${name}» готова`;

const styles = StyleSheet.create({
  confetti: { height: 64 },
  cards: { marginTop: 20 },
});
