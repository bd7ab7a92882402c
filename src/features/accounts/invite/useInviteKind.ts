import { useEffect, useState } from 'react';
import type { InviteCheckResult } from '@/contracts/auth';
import { api } from '@/data/api';
import { ApiError, UNEXPLAINED } from '@/data/api/errors';
import { haptics } from '@/ui/primitives/haptics';
import { useOnChange } from '@/ui/useOnChange';

type Refusal = { rejected: string; retryable: boolean };
/** "failed": the code couldn't be checked. The person can go on all the same. */
type Check = InviteCheckResult | Refusal | 'failed';

const DEAD_CODE = 'Код не подходит. Попроси свежий у того, кто звал.';

export const isKind = (check: Check | null): check is InviteCheckResult =>
  check !== null && typeof check === 'object' && 'kind' in check;

export const rejectedOf = (check: Check | null): Refusal | null =>
  check !== null && typeof check === 'object' && 'rejected' in check ? check : null;

/** Checks an invite code as soon as it is complete. */
export function useInviteKind(code: string, full: boolean) {
  const [check, setCheck] = useState<Check | null>(null);
  const [attempt, setAttempt] = useState(0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: `attempt` repeats the request.
  useEffect(() => {
    if (!full) return;
    let isCurrent = true;
    askAbout(code).then((answer) => {
      if (isCurrent) setCheck(answer);
    });
    return () => {
      isCurrent = false;
      setCheck(null);
    };
  }, [code, full, attempt]);

  useOnChange(full, () => {
    if (full) haptics.selection();
  });

  const kind = isKind(check) ? check : null;
  const refusal = rejectedOf(check);
  return {
    kind,
    rejected: refusal?.rejected ?? null,
    checking: full && check === null,
    failed: check === 'failed',
    limited: refusal?.retryable ?? false,
    retry: () => setAttempt(attempt + 1),
    /** The invite's kind, right before joining. Checks the code again if it is still unknown. */
    resolve: async () => kind ?? (await askAbout(code)),
  };
}

const askAbout = (code: string): Promise<Check> => api.checkInvite({ code }).catch(whyNot);

function whyNot(error: unknown): Check {
  if (!(error instanceof ApiError)) return 'failed';
  const { status, message } = error;
  if (status === 404) {
    return { rejected: message === UNEXPLAINED ? DEAD_CODE : message, retryable: false };
  }
  return status === 429 ? { rejected: message, retryable: true } : 'failed';
}
