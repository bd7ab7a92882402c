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

  // After signing in, the route guard opens Today. For any other destination it has to be bypassed.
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
