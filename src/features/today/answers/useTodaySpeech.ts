/*
 * Joins the bubbles with the handler that answers them and holds the screen's state between the
 * two. A dismissal goes from the handler into the set of keys, which the next render uses to
 * choose bubbles.
 */
import { useState } from 'react';
import { useNewsReadSync } from '@/data/hints/newsReading';
import { useServerHints } from '@/data/hints/server';
import type { ReminderInbox } from '../inbox/useReminderInbox';
import type { TodayData } from '../useTodayData';
import { useAnswers } from './useAnswers';
import { useTodayBubbles } from './useTodayBubbles';

/** What Тамиро says on this screen, and the handler for the answers. */
export function useTodaySpeech(day: TodayData, inbox: ReminderInbox) {
  const hints = useServerHints();
  useNewsReadSync();
  const [dismissed, setDismissed] = useState<ReadonlySet<string>>(new Set());
  const [isLinkingTelegram, setLinkingTelegram] = useState(false);

  // The callback is wrapped in an object because a React state setter would call a bare function
  // as an updater instead of storing it.
  const [leave, askLeaving] = useState<{ now: () => void }>();

  const bubbles = useTodayBubbles({ day, inbox, hints, dismissed });
  const onAnswer = useAnswers({
    inbox,
    dismiss: (key) => setDismissed(new Set([...dismissed, key])),
    openTelegram: () => setLinkingTelegram(true),
    askLeaving: (now) => askLeaving({ now }),
  });

  return {
    bubbles,
    onAnswer,
    telegram: { visible: isLinkingTelegram, onClose: () => setLinkingTelegram(false) },
    leaving: {
      visible: leave !== undefined,
      onConfirm: () => leave?.now(),
      onClose: () => askLeaving(undefined),
    },
  };
}
