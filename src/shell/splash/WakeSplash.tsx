/*
 * Covers the app's start with a sleeping mascot, wakes him, and removes itself by a flight or a
 * fade. Control runs through three effects: the first starts the handoff and a fallback timer, the
 * second reacts to `wakes` and ends in `isAwake`, and the third waits for a landing spot once the
 * app is `ready` too. The spot comes from the store in `handoff`, while `useSplashExit` plays the
 * exit and tells when nothing is left to render.
 */
import { hide as hideSystemSplash } from 'expo-splash-screen';
import { type ComponentRef, useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useThemeColor } from '@/design';
import { LiveMascot, type MascotMood, useMascotCue } from '@/ui/mascot';
import { haptics } from '@/ui/primitives/haptics';
import { beginHandoff, currentSpot, markSplashGreeting, type Spot, subscribeSpot } from './handoff';
import { MASCOT_SIZE, useSplashExit } from './useSplashExit';

const MASCOT_WAIT_MS = 4000;
const WAVE_MS = 900;
/**
 * Counted from waking, like `WAVE_MS`, so the wave has 2000 - 900 = 1100 ms before the splash may
 * leave.
 */
const AWAKE_MS = 2000;
const SPOT_WAIT_MS = 1500;

type WakeReason = 'live' | 'timedOut';

/** Keeps the first reason. */
const unlessAwake = (reason: WakeReason) => (earlier?: WakeReason) => earlier ?? reason;

type Props = {
  ready: boolean;
  /** Whether the screen on which the mascot lands is visible. */
  canLand?: boolean;
};

/** Тамиро sleeps, wakes up, waves and flies to his place on Today. */
export function WakeSplash({ ready, canLand = true }: Props) {
  const palette = useThemeColor();
  const [wakes, setWakes] = useState<WakeReason>();
  const [isAwake, setAwake] = useState(false);
  const [mood, setMood] = useState<MascotMood>('sleeping');
  const [cue, fire] = useMascotCue();
  const mascot = useRef<ComponentRef<typeof View>>(null);
  const { isLeaving, isGone, flyTo, fadeAway, backdropStyle, mascotStyle } = useSplashExit();

  useEffect(() => {
    beginHandoff();
    // Waking doesn't clear this timer. If it fires after a normal wake-up, `unlessAwake` keeps
    // 'live' and nothing changes.
    const timer = setTimeout(() => setWakes(unlessAwake('timedOut')), MASCOT_WAIT_MS);
    return () => clearTimeout(timer);
  }, []);

  useEffect(() => {
    if (!wakes) return;
    hideSystemSplash();
    // Without a live animation there is nothing to wave with, so no greeting is marked and the
    // splash may leave at once.
    if (wakes === 'timedOut') {
      setAwake(true);
      return;
    }
    const wave = setTimeout(() => {
      setMood('idle');
      fire('wave');
      markSplashGreeting();
      haptics.selection();
    }, WAVE_MS);
    const rise = setTimeout(() => setAwake(true), AWAKE_MS);
    return () => {
      clearTimeout(wave);
      clearTimeout(rise);
    };
  }, [wakes, fire]);

  // Reads `canLand` at the moment of leaving, so a change of it doesn't restart the wait for a
  // spot.
  const leave = useEffectEvent((spot: Spot | null) => {
    if (spot && canLand && mascot.current) {
      mascot.current.measureInWindow((x, y) => flyTo(spot, { x, y }));
    } else {
      fadeAway();
    }
  });

  const mayLeave = isAwake && ready && !isLeaving;
  useEffect(() => {
    if (!mayLeave) return;
    const stop = () => {
      unsubscribe();
      clearTimeout(timer);
    };
    // Stops first, so that neither another offer nor the timer starts a second exit while the
    // mascot is still being measured.
    const go = (spot: Spot | null) => {
      stop();
      leave(spot);
    };
    const goIfOffered = () => {
      const spot = currentSpot();
      if (spot) go(spot);
    };
    const unsubscribe = subscribeSpot(goIfOffered);
    const timer = setTimeout(() => go(null), SPOT_WAIT_MS);
    // Catches a spot offered before the subscription. It has to come after `unsubscribe` and
    // `timer` are set, because `stop` reads both.
    goIfOffered();
    return stop;
  }, [mayLeave]);

  if (isGone) return null;
  const backdrop = [StyleSheet.absoluteFill, { backgroundColor: palette.background }];
  return (
    <View
      // Screen readers skip the splash and start with the screen behind it.
      importantForAccessibility="no-hide-descendants"
      pointerEvents={isLeaving ? 'none' : 'auto'}
      style={styles.screen}
    >
      <Animated.View style={[backdrop, backdropStyle]} />
      <Animated.View style={mascotStyle}>
        <View ref={mascot} collapsable={false}>
          <LiveMascot
            size={MASCOT_SIZE}
            mood={mood}
            cue={cue}
            onReady={(isLive) => setWakes(unlessAwake(isLive ? 'live' : 'timedOut'))}
            accessibilityLabel="Тамиро просыпается"
          />
        </View>
      </Animated.View>
      {/* Hides the mascot's still picture, which has open eyes, until the animation plays. */}
      {!wakes && <View style={backdrop} />}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
