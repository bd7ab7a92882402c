import { router } from 'expo-router';
import { useState } from 'react';
import { useSharedValue } from 'react-native-reanimated';
import { useMotionReduced } from '@/design';
import { type MascotPose, useMascotCue } from '@/ui/mascot';
import type { TodayData } from '../useTodayData';
import { useGlance } from './glance';
import { type HeldScene, holdScene, isCalmScene, lifeScene, SCENE_LOOK } from './scenes';
import { useAwake } from './useAwake';
import { useFreshThought } from './useFreshThought';
import { useHurryPacing } from './useHurryPacing';
import { useIdleSitting } from './useIdleSitting';
import { useIdleStroll } from './useIdleStroll';
import { useIdleSurprise } from './useIdleSurprise';
import { useReactions } from './useReactions';
import { useWalkIn } from './useWalkIn';

type Script = {
  day: TodayData;
  /** Key of the first bubble that he has to show. */
  firstKey: string | undefined;
  /** Whether the splash screen still covers the app. He flies in from there. */
  isCovered: boolean;
  /** Whether he can't be seen. */
  isResting: boolean;
};

/** What Тамиро does at the moment. Re-renders its component with each of his steps. */
export function useDirection({ day, firstKey, isCovered, isResting }: Script) {
  const isStill = useMotionReduced();
  const glance = useGlance();
  const offset = useSharedValue(0);
  const [cue, fire] = useMascotCue();
  const [isAwake, wake] = useAwake();
  const [lastTouch, setLastTouch] = useState(Date.now);
  const touch = () => setLastTouch(Date.now());

  const lived = useScene(day, firstKey !== undefined);
  // He lands from the splash screen as he flew: standing, with free hands and open eyes.
  const scene = isCovered ? 'day' : lived;
  const isAsleep = scene === 'night' && !isAwake;
  const isFresh = useFreshThought(scene === 'question' ? firstKey : undefined);
  const isCalm = isCalmScene(scene) || (scene === 'question' && !isFresh);

  const isLively = day.loaded && !isStill && !isResting;
  const isSitting = useIdleSitting(isLively && isCalm, lastTouch, touch);
  const isPacing = useHurryPacing(isLively && scene === 'hurry');
  const isEntering = useWalkIn({
    offset,
    isReady: !isCovered && !isStill && !isResting,
    isAsleep,
    wake,
    wave: () => fire('wave'),
  });
  const { isStrolling, isAway, look } = useIdleStroll(offset, {
    isFree: day.loaded && !isCovered && isCalm && !isAsleep && firstKey === undefined,
    isStanding: !isSitting && !isEntering,
    isResting,
    isStill,
  });
  const isIdle = isLively && isCalm && !isEntering;
  useIdleSurprise({ isIdle, canMove: !isSitting && !isStrolling }, fire);
  // He speaks only at his place, next to the bubble.
  const isSpeaking = !isCovered && !isAsleep && !isAway && !isEntering;
  useReactions({ day, firstKey: isSpeaking ? firstKey : undefined }, fire);

  const press = () => {
    touch();
    if (!isAsleep) {
      router.navigate('/chat');
      return;
    }
    wake();
    fire('wave');
  };

  const inScene = SCENE_LOOK[scene === 'night' && isAwake ? 'day' : scene];
  const pose = (): MascotPose => {
    if (isStrolling || isEntering) return 'walk';
    if (isCalm) return isSitting ? 'sit' : 'stand';
    return inScene.pose === 'walk' && !isPacing ? 'stand' : inScene.pose;
  };
  const mood = isCalm || isStrolling || isEntering ? 'idle' : inScene.mood;

  return {
    mood: day.pending && !isCovered ? 'thinking' : mood,
    pose: pose(),
    look: glance ?? look,
    cue,
    offset,
    isSpeaking,
    touch,
    press,
  } as const;
}

function useScene(day: TodayData, asking: boolean) {
  const { now, timeZone, night, progress, member, model, isKnown } = day;
  const [held, setHeld] = useState<HeldScene | null>(null);
  const { upcomingToday } = model;
  const scene = lifeScene({
    now,
    timeZone,
    night,
    progress,
    upcomingToday,
    asking,
    selfId: member?.id ?? null,
  });
  // Rounded, because `now` changes once a minute, but a few milliseconds early or late.
  const next = holdScene(held, scene, Math.round(now.getTime() / 1000) * 1000);
  // A scene chosen before the records have loaded is a guess, so it isn't kept for its minute.
  if (isKnown && next !== held) setHeld(next);
  return next.scene;
}
