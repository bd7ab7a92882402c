import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { apiErrorMessage, mayPass } from '@/data/api/errors';
import { onAppActiveChange } from '@/data/platform/appState';

type Progress =
  | { state: 'untouched' | 'following' | 'done' | 'refused' }
  /** The link may still be valid. `reason` tells why there was no answer. */
  | { state: 'unanswered'; reason: string };

/**
 * Sends a link's request, which the service accepts only once. Without an answer it can be retried:
 * with `follow`, or by returning to the app, as happens when people tap the same link again.
 */
export function useFollowedLink(request: () => Promise<unknown>) {
  const [progress, setProgress] = useState<Progress>({ state: 'untouched' });
  // Two taps can come before the next render, while `progress` is still stale.
  const isAsked = useRef(false);

  const follow = () => {
    if (isAsked.current) return;
    isAsked.current = true;
    setProgress({ state: 'following' });
    request().then(
      () => setProgress({ state: 'done' }),
      (error) => {
        isAsked.current = !mayPass(error);
        setProgress(
          isAsked.current
            ? { state: 'refused' }
            : { state: 'unanswered', reason: apiErrorMessage(error) },
        );
      },
    );
  };

  const comeBack = useEffectEvent(() => {
    if (progress.state === 'unanswered') follow();
  });
  useEffect(() => onAppActiveChange((isActive) => isActive && comeBack()), []);

  return { progress, follow };
}
