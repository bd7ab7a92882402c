/*
 * Keeps the state of the flights outside React, in two stores for the views and in private sets. A
 * card is first seen open, then claims its flight once it is resolved, and is then launched. A
 * landing raises a total that only grows, and the calendar button derives its badge from it.
 */
import type { ChatEntry } from '@/contracts/chat/entries';
import { createStore } from '@/data/stores/createStore';
import { FLIGHT_MS, type Rect } from './path';

export type Flight = { key: number; from: Rect; to: Rect; label: string };

/** The part of a view that a flight needs. */
export type Measurable = {
  measureInWindow: (report: (x: number, y: number, width: number, height: number) => void) => void;
};

export type Flights = ReturnType<typeof createFlights>;

/** The flying cards of one mounted chat. */
export function createFlights() {
  const seenOpen = new Set<string>();
  const claimed = new Set<string>();
  const timers = new Set<ReturnType<typeof setTimeout>>();
  const inTheAir = createStore<readonly Flight[]>([]);
  const landed = createStore(0);
  let target: Measurable | null = null;
  let layer: Measurable | null = null;
  let nextKey = 0;

  const land = () => landed.set(landed.get() + 1);

  function fly(flight: Flight) {
    inTheAir.set([...inTheAir.get(), flight]);
    const timer = setTimeout(() => {
      timers.delete(timer);
      // Removed by identity, because other flights may have taken off since, with the same label
      // or the same path.
      inTheAir.set(inTheAir.get().filter((other) => other !== flight));
      land();
    }, FLIGHT_MS);
    timers.add(timer);
  }

  // These functions use the closure and not `this`, so they can be passed on their own, as the
  // provider does with `stop`.
  return {
    inTheAir,
    landed,
    setTarget: (view: Measurable | null) => {
      target = view;
    },
    setLayer: (view: Measurable | null) => {
      layer = view;
    },

    see(entries: readonly ChatEntry[]) {
      for (const entry of entries) {
        // Ids are never removed from the set: a card has to be remembered as open after it has
        // been resolved.
        if (entry.kind === 'assistant' && entry.type === 'card' && !entry.resolution) {
          seenOpen.add(entry.id);
        }
      }
    },

    /** A card flies once, and only if this chat has shown it open before. */
    claim(id: string) {
      if (!seenOpen.has(id) || claimed.has(id)) return false;
      claimed.add(id);
      return true;
    },

    /** `from` is in window coordinates. */
    launch(from: Rect, label: string, still: boolean) {
      // Without a flight the card still counts, so the badge is right even if nothing moves.
      if (still || !target || !layer) return land();
      target.measureInWindow((x, y, width, height) =>
        layer?.measureInWindow((left, top) => {
          // With the layer at (10, 20) in the window, a card at (52, 600) starts at (42, 580) in
          // the layer.
          const inLayer = (rect: Rect) => ({ ...rect, x: rect.x - left, y: rect.y - top });
          fly({ key: nextKey++, from: inLayer(from), to: inLayer({ x, y, width, height }), label });
        }),
      );
    },

    stop() {
      // Landings that are still pending are dropped, not counted.
      for (const timer of timers) clearTimeout(timer);
      timers.clear();
      inTheAir.set([]);
    },
  };
}
