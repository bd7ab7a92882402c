import { useEffect } from 'react';
import { useSession } from '@/data/session/SessionProvider';
import { joinNavBypass } from '@/shell/joinNavBypass';
import { leaveFor } from '@/shell/leaveFor';
import { useAttempt } from '@/ui/useAttempt';
import { DEFAULT_LOGIN_DESTINATION } from './loginDestination';

const disarm = () => {
  joinNavBypass.armed = false;
};

/** Signs a member in and opens the screen that they wanted. */
export function useSignIn(destination: string, onFailure: () => void) {
  const { status, loginWithEmail } = useSession();
  const goesElsewhere = destination !== DEFAULT_LOGIN_DESTINATION;
  const { run, ...state } = useAttempt('Не удалось войти, попробуй ещё раз', {
    haptic: true,
    // After signing in, the route guard opens Today, but not if somebody was signed in already. For
    // any other destination it has to be bypassed.
    leaves: () => {
      if (goesElsewhere || status === 'signedIn') leaveFor(destination);
    },
    onFailure: () => {
      disarm();
      onFailure();
    },
  });

  useEffect(() => disarm, []);

  const signIn = (email: string, password: string) =>
    run(() => {
      joinNavBypass.armed = goesElsewhere;
      return loginWithEmail(email, password);
    });

  return { ...state, signIn };
}
