import { useEffect } from 'react';
import { CurrentScreen } from '@/data/cache/onScreen';
import {
  type GivenPhrase,
  moveGivenPhrase,
  recallGivenPhrase,
  useGivenPhrase,
} from '@/data/firstPhrase/given';
import { useFiling } from '@/data/firstPhrase/useFiling';
import { useMe } from '@/data/session/useMe';

// While the phrase is being sent, its queries are refetched as if their screen were in front. Not
// while it needs the member's answer, which may take days.
const IN_FRONT = { isInFront: () => true };
const COVERED = { isInFront: () => false };

/** Follows the phrase from the end of onboarding until it is saved, or Тамиро's reply is read. */
export function FirstPhrase({ isOnChat }: { isOnChat: boolean }) {
  const { memberId } = useMe();
  const given = useGivenPhrase();
  const phrase = given?.memberId === memberId ? given : null;
  useEffect(() => recallGivenPhrase(memberId), [memberId]);

  const isRead = isOnChat && phrase?.state === 'answered';
  useEffect(() => {
    if (isRead) moveGivenPhrase(null);
  }, [isRead]);

  if (!phrase || phrase.state === 'filed') return null;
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
