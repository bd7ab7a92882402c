/*
 * Asks the service whether a password link is still usable, once for a screen through the hook or
 * directly after a failed save.
 */
import { useEffect, useState } from 'react';
import { api } from '@/data/api';
import { ApiError } from '@/data/api/errors';

/** Whether a reset link was already used. False until the service says so. */
export function useIsSpent(token: string): boolean {
  // Keeping the token instead of a flag makes the result false at once when another token comes
  // in.
  const [spentToken, setSpentToken] = useState<string>();

  useEffect(() => {
    let isAsking = true;
    isSpent(token).then((answer) => {
      if (isAsking && answer) setSpentToken(token);
    });
    return () => {
      isAsking = false;
    };
  }, [token]);

  return spentToken === token;
}

export async function isSpent(token: string): Promise<boolean> {
  try {
    return !(await api.checkPasswordReset({ token })).valid;
  } catch (error) {
    // Only status 400 counts as spent; a lost connection must not condemn a good link.
    return error instanceof ApiError && error.status === 400;
  }
}
