import { StyleSheet } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { LiveMascot, type MascotCue, type MascotMood } from '@/ui/mascot';
import type { Tilt } from './overlay/useTilt';
import { ENTER, HEAVE, OPEN, out, SHEET_H, type Stage, share, smooth, T } from './stage';

/** Тамиро is rendered at this size. Every other size is a scale transform. */
const HERO = 270;
const LEAP_S = 0.62;
/** Тамиро is moved down by this share of his size: his frame has empty room below his feet. */
const SETTLE = 0.065;
/** Тамиро's figure within the frame. A tap beside it means a word of the heap. */
const FIGURE = { left: 0.27 * HERO, top: 0.15 * HERO, width: 0.46 * HERO, height: 0.73 * HERO };

/** Where Тамиро's feet are from a moment of the story on. `arc` is the height of his leap there. */
type Stand = { at: number; y: number; size: number; arc: number };

type Props = {
  /** Story time in seconds. */
  u: SharedValue<number>;
  stage: Stage;
  feet: SharedValue<number>;
  lift: SharedValue<number>;
  rise: number;
  tilt: Tilt;
  /** While the heap waits for taps, a press on him takes a word. Later he only waves. */
  isAwaited: boolean;
  mood: MascotMood;
  cue?: MascotCue;
  paused: boolean;
  onPoke: () => void;
};

/** Тамиро jumps onto the heap, rides it, and leaps to the year and at last onto the sheet. */
export function Hero({
  u,
  stage: { W, H },
  feet,
  lift,
  rise,
  tilt,
  isAwaited,
  onPoke,
  ...mascot
}: Props) {
  const style = useAnimatedStyle(() => {
    const now = u.get();
    const t = now + OPEN;

    // On the heap, after he has jumped in from below the stage.
    const come = out(t, ENTER, ENTER + 0.5);
    const hidden = H + 240;
    const heap: Stand = {
      at: 0,
      y: hidden + (feet.get() + 10 - hidden) * come - Math.sin(come * Math.PI) * 60,
      size: 170,
      arc: 0,
    };
    const year: Stand = { at: 16, y: H - 172 - rise, size: 250, arc: 50 };
    const sheet: Stand = { at: T.form + 0.05, y: H - SHEET_H + 14, size: 230, arc: 0 };
    const [from, to] =
      now >= sheet.at ? [year, sheet] : now >= year.at ? [heap, year] : [heap, heap];

    const k = share(now, to.at, to.at + LEAP_S);
    const e = smooth(k);
    const size = from.size + (to.size - from.size) * e;
    const hop = Math.sin(share(t, HEAVE, HEAVE + 0.32) * Math.PI) * 40;
    const y = from.y + (to.y - from.y) * e - Math.sin(k * Math.PI) * to.arc - hop - lift.get();
    return {
      transform: [
        { translateX: W / 2 + tilt.x.get() * 6 - HERO / 2 },
        { translateY: y + tilt.y.get() * 6 - size * (0.5 - SETTLE) - HERO / 2 },
        { scale: size / HERO },
      ],
    };
  });

  return (
    <Animated.View aria-hidden={!isAwaited} pointerEvents="box-none" style={[styles.hero, style]}>
      <LiveMascot {...mascot} frugal size={HERO} onPress={onPoke} hitBox={FIGURE} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  hero: { position: 'absolute', left: 0, top: 0, width: HERO, height: HERO },
});
