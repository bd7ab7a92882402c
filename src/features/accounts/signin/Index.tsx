import { Redirect } from 'expo-router';
import { useEffect, useState } from 'react';
import { childJoinStore } from '@/data/session/childJoinStore';
import { useSession } from '@/data/session/SessionProvider';
import { sessionStore } from '@/data/session/tokenStore';

const FRONT_DOOR = '/join';
const FIRST_VISIT = '/onboarding';

/** Shows nothing of its own: it knows where the app opens. */
export function Index() {
  const { status } = useSession();
  const [isExpected, setExpected] = useState<boolean>();

  useEffect(() => {
    isKnownHere().then(setExpected, () => setExpected(true));
  }, []);

  // A member waits for it, too: meanwhile the notification that started the app leads elsewhere.
  if (status === 'loading' || isExpected === undefined) return null;
  if (status === 'signedIn') return <Redirect href="/today" />;
  return <Redirect href={isExpected ? FRONT_DOOR : FIRST_VISIT} />;
}

/** Whoever has seen the story, or waits for the adults' answer, which the front door asks for. */
const isKnownHere = async () =>
  (await sessionStore.isOnboardingSeen()) || (await childJoinStore.waiting());
