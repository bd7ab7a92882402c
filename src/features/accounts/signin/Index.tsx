import { Redirect } from 'expo-router';
import { useEffect, useState } from 'react';
import { useSession } from '@/data/session/SessionProvider';
import { sessionStore } from '@/data/session/tokenStore';

const FRONT_DOOR = '/join';
const FIRST_VISIT = '/onboarding';

/** Shows nothing of its own: it knows where the app opens. */
export function Index() {
  const { status } = useSession();
  const [isStorySeen, setStorySeen] = useState<boolean>();

  useEffect(() => {
    sessionStore.isOnboardingSeen().then(setStorySeen, () => setStorySeen(true));
  }, []);

  if (status === 'loading' || isStorySeen === undefined) return null;
  if (status === 'signedIn') return <Redirect href="/today" />;
  return <Redirect href={isStorySeen ? FRONT_DOOR : FIRST_VISIT} />;
}
