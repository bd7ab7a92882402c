import { useEffect } from 'react';
import { useSession } from '@/data/session/SessionProvider';
import { joinNavBypass } from '@/shell/joinNavBypass';
import { leaveFor } from '@/shell/leaveFor';
import { useAttempt } from '@/ui/useAttempt';
import { DEFAULT_LOGIN_DESTINATION } from './loginDestination';

const disarm = () => {
  joinNavBypass.armed = false;
};

/** Signs a member in and takes them where they were going. */
export function useSignIn(destination: string, onFailure: () => void) {
  const { loginWithEmail } = useSession();
  const { run, ...state } = useAttempt('Не удалось войти, попробуй ещё раз', {
    haptic: true,
    leaves: true,
    onFailure: () => {
      disarm();
      onFailure();
    },
  });

  useEffect(() => disarm, []);

  // The guard takes new arrivals to Today by itself, and has to be held back for any other place.
  const goesElsewhere = destination !== DEFAULT_LOGIN_DESTINATION;
  const signIn = (email: string, password: string) =>
    run(
      () => {
        joinNavBypass.armed = goesElsewhere;
        return loginWithEmail(email, password);
      },
      () => {
        if (goesElsewhere) leaveFor(destination);
      },
    );

  return { ...state, signIn };
}
