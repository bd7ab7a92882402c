import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { onAppActiveChange } from '@/data/platform/appState';
import { haptics } from '@/ui/primitives/haptics';

/** Long enough to read that it worked. */
const CLOSE_DELAY_MS = 1400;

type Options = {
  isOpen: boolean;
  /** The link is on the screen, so it may have been followed. */
  hasLink: boolean;
  onCheck: () => Promise<boolean>;
  onClose: () => void;
};

/** Checks whether Telegram is linked: on a press, and when the app returns to the foreground. */
export function useLinkCheck({ isOpen, hasLink, onCheck, onClose }: Options) {
  const [result, setResult] = useState<'ok' | 'pending' | 'error' | null>(null);
  const [isChecking, setChecking] = useState(false);
  /** One request at a time, and none after a success. */
  const isClosed = useRef(false);
  const isGone = useRef(false);

  const isLinked = result === 'ok';

  useEffect(() => {
    isGone.current = !isOpen;
    return () => {
      isGone.current = true;
    };
  }, [isOpen]);

  const check = async ({ silent = false } = {}) => {
    if (isClosed.current) return;
    isClosed.current = true;
    setChecking(true);
    if (!silent) setResult(null);

    const answer = await onCheck().then(
      (linked) => (linked ? 'ok' : 'pending'),
      () => 'error' as const,
    );
    if (isGone.current) return;

    setChecking(false);
    isClosed.current = answer === 'ok';
    if (answer === 'ok') haptics.success();
    // A check that nobody has asked for shows only good news.
    if (answer === 'ok' || !silent) setResult(answer);
  };

  const checkSilently = useEffectEvent(() => {
    check({ silent: true });
  });
  const isWatching = isOpen && hasLink && !isLinked;
  useEffect(() => {
    if (!isWatching) return;
    return onAppActiveChange((active) => {
      if (active) checkSilently();
    });
  }, [isWatching]);

  const close = useEffectEvent(onClose);
  const isLeaving = isOpen && isLinked;
  useEffect(() => {
    if (!isLeaving) return;
    const timer = setTimeout(() => close(), CLOSE_DELAY_MS);
    return () => clearTimeout(timer);
  }, [isLeaving]);

  return { result, isChecking, check: () => check() };
}
