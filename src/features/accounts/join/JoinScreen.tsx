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

/** Entry point for newcomers and for every invite link. */
export function JoinScreen() {
  const { code, role, alias } = inviteLinkOf(useLocalSearchParams());
  const { status, member, family } = useSession();
  const isChildWaiting = useChildWaiting();

  if (status === 'signedIn') {
    // Without an invite the route guard is already redirecting the member to Today.
    if (!code) return <Passage />;
    return <SwitchFamilyPanel member={member} family={family} code={code} />;
  }
  if (status === 'loading' || isChildWaiting === undefined) return <Passage />;
  // The link may have the child's personal code, which signs them in without an approval.
  if (isChildWaiting) {
    return <Passage to={{ pathname: '/child-wait', params: code ? { code } : {} }} />;
  }
  if (!code) return <Landing />;
  const params = { code, ...(role && { r: role }), ...(alias && { a: alias }) };
  return <Passage to={{ pathname: '/invite', params }} />;
}

/** Whether a child on this phone waits for approval. Normally known since the app's start. */
function useChildWaiting() {
  const [isWaiting, setWaiting] = useState(childJoinStore.wasWaiting);
  useEffect(() => {
    childJoinStore.waiting().then(setWaiting, () => setWaiting(false));
  }, []);
  return isWaiting;
}

/** Dark like the screens before and after it, so that the redirect doesn't flash. */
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
