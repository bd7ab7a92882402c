import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSession } from '@/data/session/SessionProvider';
import { joinNavBypass } from '@/shell/joinNavBypass';
import { Appear } from '@/ui/screen/Appear';
import { CtaButton } from '@/ui/stage/CtaButton';
import { EntryScreen, EntryTitle } from '../../kit';
import { YEAR_FULL } from '../../stage';
import { Confetti } from '../../status';
import { InviteCodeCard } from './InviteCodeCard';
import { useFirstInvite } from './useFirstInvite';
import { useFirstSteps } from './useFirstSteps';
import { useFreshSession } from './useFreshSession';
import { VerifyBlock } from './VerifyBlock';

/** The family is there. Next come its address and its second member. */
export function FamilyReadyScreen() {
  const { member, family } = useSession();
  const needsVerify = Boolean(member?.email) && !member?.emailVerified;
  const { start, busy } = useFirstSteps();
  const invite = useFirstInvite(member !== null && !needsVerify);
  useFreshSession(needsVerify);

  useEffect(() => {
    joinNavBypass.armed = false;
  }, []);

  if (!member) return null;
  return (
    <EntryScreen
      year={{ lit: YEAR_FULL }}
      footer={<CtaButton title="Начать пользоваться" onPress={start} loading={busy} arrow />}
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
        {needsVerify ? <VerifyBlock /> : <InviteCodeCard {...invite} />}
      </Appear>
    </EntryScreen>
  );
}

/** «Семья Ковалёвых» names itself; «Дом» needs the word before it. */
export const readyTitle = (name: string) =>
  name.trim().toLowerCase().startsWith('семь') ? `«${name}» готова` : `Семья «${name}» готова`;

const styles = StyleSheet.create({
  confetti: { height: 64 },
  cards: { marginTop: 20 },
});
