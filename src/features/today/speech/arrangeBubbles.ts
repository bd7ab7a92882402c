import type { Bubble } from './bubble';
import { fitSpeech } from './limits';

const MAX_BUBBLES = 6;

type Source = 'reminder' | 'join' | 'check' | 'prize' | 'phrase' | 'joined' | 'news' | 'tip';

/** What can't wait comes first: what is due, then who waits for an answer, then the rest. */
export function arrangeBubbles(
  clashes: readonly Bubble[],
  sources: Readonly<Partial<Record<Source, Bubble | null>>>,
): Bubble[] {
  const { reminder, join, check, prize, phrase, joined, news, tip } = sources;
  return [reminder, join, check, prize, ...clashes, phrase, joined, news, tip]
    .filter((bubble) => bubble != null)
    .slice(0, MAX_BUBBLES)
    .map((bubble) => ({ ...bubble, text: fitSpeech(bubble.text) }));
}
