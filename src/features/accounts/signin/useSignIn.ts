import { useEffect } from 'react';
import { useSession } from '@/data/session/SessionProvider';
import { joinNavBypass } from '@/shell/joinNavBypass';
import { useAttempt } from '../kit/useAttempt';
import { DEFAULT_LOGIN_DESTINATION } from './loginDestination';

const disarm = () => {
  joinNavBypass.armed = false;
};

/** Signs a member in and takes them where they were going. */
export function useSignIn(destination: string, onFailure: () => void) {
  const { loginWithEmail } = useSession();
  const { attempt, ...state } = useAttempt();

  useEffect(() => disarm, []);

  const signIn = (email: string, password: string) =>
    attempt(
      () => {
        // The guard takes new arrivals to Today, which would get in the way of any other place.
        joinNavBypass.armed = destination !== DEFAULT_LOGIN_DESTINATION;
        return loginWithEmail(email, password);
      },
      {
        fallback: 'Не удалось войти, попробуй ещё раз',
        leadsTo: destination,
        onFailure: () => {
          disarm();
          onFailure();
        },
      },
    );

  return { ...state, signIn };
}
