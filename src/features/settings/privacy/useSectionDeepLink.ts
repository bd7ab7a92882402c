/*
 * Scrolls the screen to a section that a deep link asks for and highlights it for a while. When
 * focused turns true, an effect opens a time window and starts timers for the first scroll and the
 * end of the ring. Layout events record the section's position and, within that window, scroll
 * again. Refs carry the position, deadline and timer between the two, since none of them needs a
 * render.
 */
import {
  type ComponentRef,
  type RefObject,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from 'react';
import type { ScrollView } from 'react-native';
import { useMotionReduced } from '@/design';

/** When the screen's entrance animation is over. */
const SCROLL_AFTER_MS = 600;
/** Loading data moves the section. The screen follows it this long, then leaves people to read. */
const FOLLOW_MS = 2500;
/**
 * Each new layout restarts this wait, so a burst of them ends in one scroll.
 */
const FOLLOW_AFTER_MS = 100;
const RING_MS = 2800;
/** Keeps the section's heading clear of the screen's upper edge. */
const ROOM_ABOVE = 84;

export type DeepLink = {
  focused: boolean;
  scrollRef: RefObject<ComponentRef<typeof ScrollView> | null>;
};

export function useSectionDeepLink({ focused, scrollRef }: DeepLink) {
  const still = useMotionReduced();
  const [isOver, setOver] = useState(false);
  const offset = useRef(0);
  // A time in milliseconds. At 0 the window is closed, as the current time is always later.
  const followUntil = useRef(0);
  const following = useRef<ReturnType<typeof setTimeout>>(undefined);

  // A section at 400 scrolls to 316; one at 50 would give -34 and is held at 0.
  const scrollThere = () =>
    scrollRef.current?.scrollTo({ y: Math.max(0, offset.current - ROOM_ABOVE), animated: !still });
  // Lets the effect use the current motion setting without depending on it. As a dependency, a
  // change of that setting would restart the timers.
  const scroll = useEffectEvent(scrollThere);

  useEffect(() => {
    if (!focused) return;
    followUntil.current = Date.now() + FOLLOW_MS;
    const scrolling = setTimeout(() => scroll(), SCROLL_AFTER_MS);
    const ringing = setTimeout(() => setOver(true), RING_MS);
    // Also drops a follow-up scroll that is still waiting, and resets the ring so that it shows
    // again on the next focus.
    return () => {
      followUntil.current = 0;
      for (const timer of [scrolling, ringing, following.current]) clearTimeout(timer);
      setOver(false);
    };
  }, [focused]);

  function onAnchorLayout(y: number) {
    offset.current = y;
    if (y === 0 || Date.now() > followUntil.current) return;
    clearTimeout(following.current);
    following.current = setTimeout(scrollThere, FOLLOW_AFTER_MS);
  }

  return { highlight: focused && !isOver, onAnchorLayout };
}
