import { useEffect, useEffectEvent, useState } from 'react';

/** A quick finger may be on its way to the next question. */
const STILL_MS = 800;

/** For each row: its place, whether its question is gone, and how to report an answer. */
export type QueuePlace = { at: number; isAnswered: boolean; onAnswer: () => void };

/**
 * Keeps the questions to an adult in place for a moment: after each answer given here, and after
 * each question that disappears, because the service may take its time between the two.
 */
export function useStandingQueue<Item>(queue: readonly Item[], idOf: (item: Item) => string) {
  const [placed, setPlaced] = useState(queue);
  const [answers, setAnswers] = useState(0);
  const open = new Map(queue.map((item) => [idOf(item), item]));
  const gone = placed.filter((item) => !open.has(idOf(item))).length;
  if (gone === 0 && placed.length < queue.length) setPlaced(queue);

  const moveUp = useEffectEvent(() => setPlaced(queue));
  const steps = answers + gone;
  useEffect(() => {
    if (steps === 0) return;
    const timer = setTimeout(moveUp, STILL_MS);
    return () => clearTimeout(timer);
  }, [steps]);

  return (gone > 0 ? placed : queue).map((item, at) => {
    const latest = open.get(idOf(item));
    const onAnswer = () => setAnswers((count) => count + 1);
    const place: QueuePlace = { at, isAnswered: latest === undefined, onAnswer };
    return { item: latest ?? item, place };
  });
}
