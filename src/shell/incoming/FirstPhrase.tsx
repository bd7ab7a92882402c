import { useEffect } from 'react';
import { CurrentScreen } from '@/data/cache/onScreen';
import { type GivenPhrase, recallGivenPhrase, useGivenPhrase } from '@/data/firstPhrase/given';
import { useFiling } from '@/data/firstPhrase/useFiling';
import { useMe } from '@/data/session/useMe';

/** A question may wait for days: the chat isn't asked for anew all that time. */
const ASKING = { isInFront: () => true };
const RESTING = { isInFront: () => false };

/** Sees to what a newcomer has given to Тамиро in the story, whichever screen shows. */
export function FirstPhrase() {
  const { memberId } = useMe();
  const phrase = useGivenPhrase();
  useEffect(() => recallGivenPhrase(memberId), [memberId]);

  if (phrase?.memberId !== memberId || phrase.state === 'filed') return null;
  return (
    <CurrentScreen value={phrase.state === 'sent' ? ASKING : RESTING}>
      <Filing phrase={phrase} />
    </CurrentScreen>
  );
}

function Filing({ phrase }: { phrase: GivenPhrase }) {
  useFiling(phrase);
  return null;
}
