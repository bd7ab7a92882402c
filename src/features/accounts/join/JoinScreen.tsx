import { type Href, Redirect, router, useLocalSearchParams } from 'expo-router';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { childJoinStore } from '@/data/session/childJoinStore';
import { useSession } from '@/data/session/SessionProvider';
import { ENTRY_CANVAS } from '@/design';
import { QuietAction } from '@/ui/primitives/QuietAction';
import { Appear } from '@/ui/screen/Appear';
import { CtaButton } from '@/ui/stage/CtaButton';
import { inviteLinkOf } from '../invite/inviteLink';
import { EntryScreen, EntryTitle } from '../kit';
import { YEAR_FULL } from '../stage';
import { SwitchFamilyPanel } from './SwitchFamilyPanel';

/** The front door: newcomers start here, and every invite link leads here. */
export function JoinScreen() {
  const { code, role, alias } = inviteLinkOf(useLocalSearchParams());
  const { status, member, family } = useSession();
  const isChildWaiting = useChildWaiting();

  if (status === 'signedIn') {
    // Without an invite the guard is already taking the member to Today.
    if (!code) return <Passage />;
    return <SwitchFamilyPanel member={member} family={family} code={code} />;
  }
  if (status === 'loading' || isChildWaiting === undefined) return <Passage />;
  // An adult may have sent the child's own code, which is better than an answer.
  if (isChildWaiting) {
    return <Passage to={{ pathname: '/child-wait', params: code ? { code } : {} }} />;
  }
  if (!code) return <Landing />;
  const params = { code, ...(role && { r: role }), ...(alias && { a: alias }) };
  return <Passage to={{ pathname: '/invite', params }} />;
}

/** Whether a child on this phone has asked to be let in. A start has found it out by now. */
function useChildWaiting() {
  const [isWaiting, setWaiting] = useState(childJoinStore.wasWaiting);
  useEffect(() => {
    childJoinStore.waiting().then(setWaiting, () => setWaiting(false));
  }, []);
  return isWaiting;
}

/** As dark as the screens on either side. */
function Passage({ to }: { to?: Href }) {
  return <View style={styles.passage}>{to && <Redirect href={to} />}</View>;
}

function Landing() {
  return (
    <EntryScreen
      year={{ lit: YEAR_FULL }}
      footer={
        <>
          <Appear index={2}>
            <CtaButton title="Создать семью" onPress={() => router.push('/create-family')} />
          </Appear>
          <Appear index={3} style={styles.row}>
            <QuietAction title="У меня есть код" onPress={() => router.push('/invite')} isShare />
            <QuietAction title="Войти" onPress={() => router.push('/login')} isShare />
          </Appear>
        </>
      }
    >
      <EntryTitle
        title={'Помощник\nдля всей семьи'}
        subtitle="Пиши и говори как обычно — Тамиро разложит всё по календарю, делам и напоминаниям."
        step={1}
      />
    </EntryScreen>
  );
}

const styles = StyleSheet.create({
  passage: { flex: 1, backgroundColor: ENTRY_CANVAS },
  row: { flexDirection: 'row' },
});
