import type { Bubble } from './bubble';
import { fitSpeech, fitTitles } from './limits';

const MAX_BUBBLES = 6;

type Source =
  | 'reminder'
  | 'join'
  | 'check'
  | 'prize'
  /** A reminder of what has begun some time ago. */
  | 'missed'
  | 'phrase'
  | 'joined'
  | 'news'
  | 'tip';

/** What can't wait comes first: what is due, then who waits for an answer, then the rest. */
export function arrangeBubbles(
  clashes: readonly Bubble[],
  sources: Readonly<Partial<Record<Source, Bubble | null>>>,
): Bubble[] {
  const { reminder, join, check, prize, missed, phrase, joined, news, tip } = sources;
  // What a request asks stands at its end. It is never cut there, only its titles are.
  const requests = [join, check, prize];
  return [reminder, ...requests, missed, ...clashes, phrase, joined, news, tip]
    .filter((bubble) => bubble != null)
    .slice(0, MAX_BUBBLES)
    .map((bubble) => {
      const cut = requests.includes(bubble) ? fitTitles : fitSpeech;
      return { ...bubble, text: cut(bubble.text) };
    });
}
