import type { Bubble } from './bubble';
import { fitSpeech, fitTitles } from './limits';

const MAX_BUBBLES = 6;

type Source =
  | 'reminder'
  | 'join'
  | 'check'
  | 'prize'
  /** A reminder of something that began a while ago. */
  | 'missed'
  | 'phrase'
  | 'joined'
  | 'news'
  | 'tip';

/** The most urgent first: reminders that are due, then requests, then the rest. */
export function arrangeBubbles(
  clashes: readonly Bubble[],
  sources: Readonly<Partial<Record<Source, Bubble | null>>>,
): Bubble[] {
  const { reminder, join, check, prize, missed, phrase, joined, news, tip } = sources;
  // A request has its question at the end, so only the titles in it are cut.
  const requests = [join, check, prize];
  return [reminder, ...requests, missed, ...clashes, phrase, joined, news, tip]
    .filter((bubble) => bubble != null)
    .slice(0, MAX_BUBBLES)
    .map((bubble) => {
      const cut = requests.includes(bubble) ? fitTitles : fitSpeech;
      return { ...bubble, text: cut(bubble.text) };
    });
}
