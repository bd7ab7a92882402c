import { useEffect, useEffectEvent, useState } from 'react';
import { MS_PER_MINUTE } from '@/contracts/rules/zonedTime';
import { useAskingScreen } from '@/data/cache/onScreen';
import { isAppActive } from '@/data/platform/appState';
import { say } from '@/ui/spoken/say';
import { heardOf } from '../model/heardOf';
import type { Talk } from '../model/talk';

/** The first look at the service may bring what was said while the chat was closed. */
const NEWS_MS = 5 * MS_PER_MINUTE;

/**
 * Says each answer as it comes, and several at once in one breath. What comes while the chat is
 * covered is left to whatever covers it.
 */
export function useAnswersHeard(talk: Talk | null, isCovered: boolean) {
  const { isInFront } = useAskingScreen();
  const [told] = useState(() => new Set<string>());

  const tell = useEffectEvent(({ entries, arrived }: Talk) => {
    const now = Date.now();
    const words = entries.flatMap((entry) => {
      const { id, kind, createdAt } = entry;
      if (kind === 'user' || !arrived.has(id) || told.has(id)) return [];
      told.add(id);
      return now - Date.parse(createdAt) < NEWS_MS ? heardOf(entry, now) : [];
    });
    if (words.length > 0 && !isCovered && isInFront() && isAppActive()) say(words.join(' '));
  });

  useEffect(() => {
    if (talk) tell(talk);
  }, [talk]);
}
