import { router } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import type { AuthSession } from '@/contracts/auth';
import type { ChildJoinStatus } from '@/contracts/childJoin';
import { api } from '@/data/api';
import { ApiError, isUnsupportedError } from '@/data/api/errors';
import { clientPlatform } from '@/data/platform/client';
import { childJoinStore } from '@/data/session/childJoinStore';
import { useSession } from '@/data/session/SessionProvider';
import { joinNavBypass } from '@/shell/joinNavBypass';
import { haptics } from '@/ui/primitives/haptics';
import { useAttempt } from '@/ui/useAttempt';

const PAUSE_MS = 4000;

const ASK_ANEW =
  'Отсюда это не поправить. Попроси взрослых отказать тебе, а потом попросись ещё раз — как взрослый.';

/**
 * Polls for the adults' decision while the screen is open, and signs the child in once they
 * approve. `invite`: the family's code, if its link was opened in the meantime.
 */
export function useChildWait(invite: string | null) {
  const { acceptChildJoin, askToJoin } = useSession();
  const [state, setState] = useState<'pending' | 'grownUp' | 'declined' | 'expired'>('pending');
  const { busy, error, run, clearError } = useAttempt('Не получилось, попробуй ещё раз');

  /** Resolves to whether the child is signed in. */
  const enter = useEffectEvent(async (session: AuthSession) => {
    joinNavBypass.armed = true;
    try {
      await acceptChildJoin(session);
    } catch {
      joinNavBypass.armed = false;
      return false;
    }
    haptics.success();
    router.replace('/joined');
    return true;
  });

  useEffect(() => {
    let isOpen = true;
    let timer: ReturnType<typeof setTimeout>;

    const ask = async () => {
      const answer = await askHowItWent().catch(() => null);
      if (!isOpen) return;
      if (answer?.status === 'approved' && (await enter(answer.session))) return;
      if (answer?.status === 'declined' || answer?.status === 'expired') {
        // Cleared first, so that the entry screen no longer redirects here.
        await childJoinStore.clear().catch(() => {});
        if (isOpen) setState(answer.status);
        return;
      }
      if (!isOpen) return;
      if (answer?.status === 'pending' && answer.grownUp) setState('grownUp');
      timer = setTimeout(ask, PAUSE_MS);
    };

    ask();
    return () => {
      isOpen = false;
      clearTimeout(timer);
    };
  }, []);

  const sayGrownUp = (after: () => void) =>
    run(async () => {
      const token = (await childJoinStore.token()) ?? '';
      await api.sayGrownUp({ token, consentGranted: true }).catch((error) => {
        throw isUnsupportedError(error) ? new ApiError(error.status, ASK_ANEW) : error;
      });
      setState('grownUp');
    }, after);

  const correctName = (name: string, after: () => void) =>
    run(async () => askToJoin(invite ?? (await childJoinStore.code()) ?? '', name), after);

  return { state, sayGrownUp, correctName, busy, error, clearError };
}

async function askHowItWent(): Promise<ChildJoinStatus> {
  const token = (await childJoinStore.token()) ?? undefined;
  return api.childJoinStatus({ token, platform: clientPlatform() }).catch((error) => {
    if (isForgotten(error)) return { status: 'expired' };
    throw error;
  });
}

/** An unknown request will never be answered. A timeout or a rate limit is only temporary. */
const isForgotten = (error: unknown) =>
  error instanceof ApiError &&
  error.status >= 400 &&
  error.status < 500 &&
  error.status !== 408 &&
  error.status !== 429;
