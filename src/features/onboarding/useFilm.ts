/*
 * Ties the film together: one clock drives the scenes, the mascot's beats and the heap, while the
 * day's story, the skip and the alarms act on it from the side. The clock plays up to the first
 * gate and waits there until the fourth word's timer sends it on to the second. The frame callback
 * moves all of this, so stopping it freezes clocks, heap and timers together.
 */
import { useIsFocused } from 'expo-router';
import { useEffect, useRef, useState } from 'react';
import { useDerivedValue, useFrameCallback } from 'react-native-reanimated';
import { useMotionReduced } from '@/design';
import { useSplashCovering } from '@/shell/splash/handoff';
import { haptics } from '@/ui/primitives/haptics';
import { play } from './clock';
import type { Point } from './heap/physics';
import { pickWord } from './heap/pickWord';
import { useHeap } from './heap/useHeap';
import { PULL_S, startPull } from './overlay/pull';
import { useSkipPull } from './overlay/useSkipPull';
import { Scene, useScene } from './scenes';
import { ENTER, GATE_CREATE, GATE_HEAVE, HEAVE, OPEN, type Stage, T } from './stage';
import { ROW_STEP, ROW_TOP, useDayStory } from './story/useDayStory';
import { useAlarms } from './useAlarms';
import { useBeats } from './useBeats';
import { useClock } from './useClock';
import { useIsMoving, useReel } from './useReel';
import type { World } from './year/world';

/** Room for Тамиро's head between the day's next free row and his feet. */
const FEET_GAP = 120;
/** He stays on the stage when the heap sinks below it. */
const LOWEST_FEET = 8;
const NOWHERE: Point = { x: -1000, y: -1000 };

/** The film's state: its clock, the two gates at which it waits, and the person's actions. */
export function useFilm(stage: Stage, world: World, rise: number) {
  const still = useMotionReduced();
  // Read once at mount. With reduced motion the clock starts at the second gate, so the opening
  // run, the taps and the skip all do nothing.
  const [start] = useState(still ? GATE_CREATE : 0);
  const clock = useClock(start);
  const t = clock.now;
  const u = useDerivedValue(() => t.get() - OPEN);
  const isPulling = useRef(false);
  const [isOpen, setOpen] = useState(false);

  const alarms = useAlarms();
  const { mood, cue, fire } = useBeats(t);
  const skipPull = useSkipPull(stage, world);
  const scene = useScene(t, start, skipPull.clock);
  const { story, takes, take, stop } = useDayStory({
    alarms,
    // Runs when the word reaches the mouth, about half a second after the tap, so the buzz and
    // gesture match the picture and not the touch.
    onTake: (isLast) => {
      haptics.tap();
      fire(isLast ? 'celebrate' : 'nod');
    },
    // The film skips the time between `HEAVE` and the year.
    onDone: () =>
      play(
        clock,
        { to: HEAVE + 0.9, seconds: 0.9 },
        { from: OPEN + T.year, to: GATE_CREATE, seconds: GATE_CREATE - OPEN - T.year },
      ),
  });
  const heap = useHeap(t, stage, story);
  const { top } = heap;
  const { taken } = story;
  const lowest = stage.H - LOWEST_FEET - rise;
  // y grows downwards, so the larger value is the lower place. After two words the rows need 190 +
  // 2 × 94 + 120 = 498: a heap top at 400 gives 498, one at 600 gives 600.
  const feet = useDerivedValue(() =>
    Math.min(lowest, Math.max(top.get(), ROW_TOP + taken.get() * ROW_STEP + FEET_GAP)),
  );

  // Plays at normal speed and ends at 3.98, just before `HEAVE`, where taps still count.
  useEffect(() => {
    if (start < GATE_HEAVE) play(clock, { to: GATE_HEAVE, seconds: GATE_HEAVE });
  }, [start, clock]);

  const reel = useReel({
    clock,
    pull: skipPull.clock,
    takes,
    countDown: alarms.countDown,
    stepHeap: heap.step,
  });
  const frames = useFrameCallback(reel.roll, false);

  // The film doesn't play behind the splash screen or under another screen.
  const isCovered = useSplashCovering();
  const isSeen = useIsFocused() && !isCovered;
  const isMoving = useIsMoving({
    clocks: [clock, skipPull.clock, takes],
    alarms: alarms.waiting,
    heapLies: heap.isLying,
    finger: heap.finger.on,
  });
  const isRolling = isSeen && isMoving;
  useEffect(() => frames.setActive(isRolling), [frames, isRolling]);

  const takeAt = (point: Point) => {
    // Words can be taken from 3.4 s until the heap flies off, but not during a skip.
    if (isPulling.current || t.get() < ENTER + 0.5 || t.get() >= HEAVE) return;
    take((free) => pickWord(point, heap.bodies.get(), free));
  };

  const skip = () => {
    if (isPulling.current || t.get() >= GATE_CREATE) return;
    // Must come before `alarms.after` below, because it clears every pending callback and would
    // drop the wave as well. It also ends the taking of words for good.
    stop();
    isPulling.current = true;
    startPull(skipPull.clock);
    // Until this rings, `isPulling` blocks taps and a second skip.
    alarms.after(PULL_S, () => {
      isPulling.current = false;
      fire('wave');
    });
  };

  // The state changes at once, but the reel holds the clock's run back while a skip is still
  // shrinking the film.
  const open = () => {
    setOpen(true);
    reel.open();
  };

  return {
    t,
    u,
    scene,
    isSeen,
    /** Reduced motion: the film has started at its last picture. */
    isStill: start === GATE_CREATE,
    story,
    heap,
    feet,
    skipPull,
    isOpen,
    hero: {
      isAwaited: scene === Scene.taps,
      paused: !isSeen || scene < Scene.hero,
      mood,
      cue,
      // Before `HEAVE` a poke counts as a tap, with a point far outside the stage. Later it is
      // only a gesture.
      onPoke: () => (t.get() < HEAVE ? takeAt(NOWHERE) : fire('poke')),
    },
    takeAt,
    skip,
    open,
    nod: () => fire('nod'),
  };
}
