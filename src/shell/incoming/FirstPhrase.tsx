import { useEffect } from 'react';
import { CurrentScreen } from '@/data/cache/onScreen';
import { type GivenPhrase, recallGivenPhrase, useGivenPhrase } from '@/data/firstPhrase/given';
import { useFiling } from '@/data/firstPhrase/useFiling';
import { useMe } from '@/data/session/useMe';

// While the phrase is being sent, its queries are refetched as if their screen were in front. Not
// while it needs the member's answer, which may take days.
const IN_FRONT = { isInFront: () => true };
const COVERED = { isInFront: () => false };

/** Follows the phrase from the end of onboarding until it is saved, on every screen. */
export function FirstPhrase() {
  const { memberId } = useMe();
  const phrase = useGivenPhrase();
  useEffect(() => recallGivenPhrase(memberId), [memberId]);

  if (phrase?.memberId !== memberId || phrase.state === 'filed') return null;
  return (
    <CurrentScreen value={phrase.state === 'sent' ? IN_FRONT : COVERED}>
      <Filing phrase={phrase} />
    </CurrentScreen>
  );
}

function Filing({ phrase }: { phrase: GivenPhrase }) {
  useFiling(phrase);
  return null;
}
