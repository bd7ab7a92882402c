import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { apiErrorMessage, mayPass } from '@/data/api/errors';
import { onAppActiveChange } from '@/data/platform/appState';

type Progress =
  | { state: 'untouched' | 'following' | 'done' | 'refused' }
  /** Whether the link is still good isn't known: `reason` says what came in between. */
  | { state: 'unanswered'; reason: string };

/**
 * What a link asks of the service, which agrees to it once. After a silence it can be asked again:
 * by `follow`, or by coming back to the app, as everybody does who presses the same link again.
 */
export function useFollowedLink(request: () => Promise<unknown>) {
  const [progress, setProgress] = useState<Progress>({ state: 'untouched' });
  // Two taps can come before the first redraw, when `progress` is still the old one.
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
