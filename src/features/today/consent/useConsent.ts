import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import { useSession } from '@/data/session/SessionProvider';

/**
 * Whether the member agrees to the processing of their messages; null until that is known. It may
 * change on another screen or phone, so it is asked anew whenever somebody turns to this one.
 */
export function useConsent(): boolean | null {
  const { member, consentStatus } = useSession();
  const memberId = member?.id;
  const isInFront = useIsFocused();
  const [known, setKnown] = useState<{ memberId: string; granted: boolean } | null>(null);

  const ask = useEffectEvent(consentStatus);
  useEffect(() => {
    if (!isInFront || !memberId) return;
    let isAwaited = true;
    ask().then(
      ({ granted }) => {
        if (isAwaited) setKnown({ memberId, granted });
      },
      () => {
        // What was known before stays.
      },
    );
    return () => {
      isAwaited = false;
    };
  }, [isInFront, memberId]);

  return known && known.memberId === memberId ? known.granted : null;
}
