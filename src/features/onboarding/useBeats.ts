import { useState } from 'react';
import { type SharedValue, useAnimatedReaction } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { type MascotMood, useMascotCue } from '@/ui/mascot';
import { haptics } from '@/ui/primitives/haptics';
import { type Beat, beatsBetween } from './beats';

/** Тамиро's mood, and what he is asked to do: by the film at its beats, or by whoever calls `fire`. */
export function useBeats(t: SharedValue<number>) {
  const { play, ...mascot } = usePlay();

  useAnimatedReaction(
    () => t.get(),
    (now, before) => {
      const beats = before === null ? [] : beatsBetween(before, now);
      if (beats.length > 0) scheduleOnRN(play, beats);
    },
  );

  return mascot;
}

/** Apart, because what a hook returns stays the same: the clock is watched once, not at each draw. */
function usePlay() {
  const [mood, setMood] = useState<MascotMood>('idle');
  const [cue, fire] = useMascotCue();

  const play = (beats: Beat[]) => {
    for (const beat of beats) {
      if (beat.mood) setMood(beat.mood);
      if (beat.cue) fire(beat.cue);
      if (beat.buzz) haptics[beat.buzz]();
    }
  };
  return { mood, cue, fire, play };
}
