import { useState } from 'react';
import { type SharedValue, useAnimatedReaction } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { type MascotMood, useMascotCue } from '@/ui/mascot';
import { haptics } from '@/ui/primitives/haptics';
import { type Beat, beatsBetween } from './beats';

/** Тамиро's mood and current gesture. The film sets them at its beats, others call `fire`. */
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

/** A separate hook, because its result is stable: the reaction above is set up only once. */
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
