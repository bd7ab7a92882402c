/*
 * Fetches a link code when its owner opens, and keeps either the code or a readable error.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { apiErrorMessage } from '@/data/api/errors';

export type LinkCode = { code: string; expiresAt?: string };

/** Requests one code for each opening, also after a failure. */
export function useLinkCode(isOpen: boolean, issueCode: () => Promise<LinkCode>) {
  const [link, setLink] = useState<LinkCode | null>(null);
  const [error, setError] = useState<string | null>(null);

  // Reads the latest `issueCode` without making it a dependency, so a new function on each render
  // doesn't request another code.
  const issue = useEffectEvent(issueCode);
  useEffect(() => {
    if (!isOpen) return;
    // Cleared on closing or unmounting, so that a late answer is ignored.
    let isAwaited = true;
    issue().then(
      (answer) => {
        if (isAwaited) setLink(answer);
      },
      (failure) => {
        if (isAwaited) setError(apiErrorMessage(failure));
      },
    );
    return () => {
      isAwaited = false;
    };
  }, [isOpen]);

  return { link, error };
}
