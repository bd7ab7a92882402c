import { useEffect, useEffectEvent, useState } from 'react';
import { needsDecision } from '@/contracts/rules/needsDecision';
import { MS_PER_MINUTE } from '@/contracts/rules/zonedTime';
import { useCurrentScreen } from '@/data/cache/onScreen';
import { isAppActive } from '@/data/platform/appState';
import { useZoneHere } from '@/data/stores/useZoneHere';
import { say } from '@/ui/spoken/say';
import { heardOf } from '../model/heardOf';
import type { Talk } from '../model/talk';
import { goToDecision } from '../turn/decisions';

/**
 * Older answers, from while the chat was closed, can come with the first fetch. They stay silent.
 */
const NEWS_MS = 5 * MS_PER_MINUTE;

/** Time to render an answer, so that its buttons can be focused. */
const RENDERED_MS = 500;

/**
 * Announces new answers to screen readers, several at once. While the chat is covered, it stays
 * silent. If the member has just sent a message and isn't typing, the reader moves to the button
 * that accepts the answer instead, which says the same.
 */
export function useAnswersHeard(talk: Talk | null, isCovered: boolean, isWriting: () => boolean) {
  const { isInFront } = useCurrentScreen();
  const here = useZoneHere();
  const [told] = useState(() => new Set<string>());
  const isHeard = () => !isCovered && isInFront() && isAppActive();

  const decide = useEffectEvent((answerId: string, words: string) => {
    if (isHeard() && (isWriting() || !goToDecision(answerId))) say(words);
  });
  const tell = useEffectEvent(({ entries, arrived }: Talk) => {
    const now = Date.now();
    const news = entries.flatMap((entry) => {
      const { id, kind, createdAt } = entry;
      if (kind === 'user' || !arrived.has(id) || told.has(id)) return [];
      told.add(id);
      return now - Date.parse(createdAt) < NEWS_MS ? entry : [];
    });
    if (news.length === 0 || !isHeard()) return;
    const words = news.map((entry) => heardOf(entry, now, here)).join(' ');
    const [wish, answer] = entries.slice(-2);
    const isOwnWish = wish?.kind === 'user' && arrived.has(wish.id);
    if (news.length > 1 || !isOwnWish || !answer || !needsDecision(answer)) return say(words);
    setTimeout(() => decide(answer.id, words), RENDERED_MS);
  });

  useEffect(() => {
    if (talk) tell(talk);
  }, [talk]);
}
