import { useHeldStill } from '@/ui/lists/useHeldStill';

/** After an answer nothing changes its place for so long: a quick finger is on its way to the next. */
const STILL_MS = 800;

/** How a row takes part: it tells of its answer, and hears none once it has been given. */
export type QueuePlace = { isAnswered: boolean; onAnswer: () => void };

/** Questions to an adult. One that has been answered keeps its place for a moment. */
export function useStandingQueue<Item>(queue: readonly Item[], idOf: (item: Item) => string) {
  const [placed, hold] = useHeldStill(queue, STILL_MS);
  const open = queue.map(idOf);
  return placed.map((item) => {
    const place: QueuePlace = { isAnswered: !open.includes(idOf(item)), onAnswer: hold };
    return { item, place };
  });
}
