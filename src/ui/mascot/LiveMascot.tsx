import { lazy, Suspense, useEffect, useEffectEvent, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useMotionReduced } from '@/design';
import { FailureBoundary } from '@/ui/FailureBoundary';
import { offTab } from '@/ui/primitives/offTab';
import { Press } from '@/ui/primitives/Press';
import { type MascotCue, useMascotPress } from './cues';
import { HoppingMascot } from './HoppingMascot';
import type { MascotLook, MascotMood, MascotPose } from './pose';
import { StillInFrame } from './StillInFrame';

type Props = {
  /** The side of the animation's frame; he stands in the middle of it. */
  size: number;
  mood?: MascotMood;
  pose?: MascotPose;
  look?: MascotLook;
  cue?: MascotCue;
  /** Pauses the animation in mid-movement. It continues from there. */
  paused?: boolean;
  /** For a mascot that stays on the screen all day: he hardly moves while nothing happens. */
  frugal?: boolean;
  onPress?: () => void;
  /** The part of the frame that can be pressed; all of it by default. */
  hitBox?: { left: number; top: number; width: number; height: number };
  /** Reports whether the animation plays, or a still picture has replaced it. */
  onReady?: (isLive: boolean) => void;
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
};

const loadAnimation = () => import('./RiveMascot');

/** Тамиро, animated. Where the animation can't play, a still picture takes its place. */
export function LiveMascot({
  size,
  mood = 'idle',
  pose,
  look,
  cue: asked,
  paused,
  frugal,
  onPress,
  hitBox,
  onReady,
  accessibilityLabel = 'Тамиро',
  style,
}: Props) {
  const { cue, press } = useMascotPress(asked, onPress);
  const still = useMotionReduced();
  const [isReady, setReady] = useState(false);
  const [hasFailed, setFailed] = useState(false);
  // Loaded with the first live mascot. `lazy` caches a failed download, so each mascot has its own
  // and can retry.
  const [RiveMascot] = useState(() => lazy(loadAnimation));

  const report = useEffectEvent((isLive: boolean) => onReady?.(isLive));
  const isSettled = still || isReady || hasFailed;
  const isLive = isReady && !hasFailed && !still;
  useEffect(() => {
    if (isSettled) report(isLive);
  }, [isSettled, isLive]);

  const draw = () => {
    if (still) return <StillInFrame size={size} />;
    if (hasFailed) return <HoppingMascot size={size} cue={cue} />;
    return (
      <View style={{ width: size, height: size }}>
        {!isReady && (
          <View style={styles.layer}>
            <StillInFrame size={size} />
          </View>
        )}
        <FailureBoundary onFailure={() => setFailed(true)}>
          <Suspense fallback={null}>
            <RiveMascot
              size={size}
              mood={mood}
              pose={pose}
              look={look}
              cue={cue}
              paused={paused}
              frugal={frugal}
              onReady={() => setReady(true)}
              onError={() => setFailed(true)}
            />
          </Suspense>
        </FailureBoundary>
      </View>
    );
  };

  // Touches and screen readers reach the frame around him, never the drawing itself.
  const drawing = (
    <View pointerEvents="none" aria-hidden>
      {draw()}
    </View>
  );
  const button = {
    repeats: true,
    accessibilityRole: 'button',
    accessibilityLabel,
    ...offTab,
    onPress: press,
  } as const;

  if (!press) {
    return (
      <View
        accessible
        accessibilityRole="image"
        accessibilityLabel={accessibilityLabel}
        style={style}
      >
        {drawing}
      </View>
    );
  }
  if (hitBox) {
    return (
      <View pointerEvents="box-none" style={style}>
        {drawing}
        <Press {...button} style={[styles.hitBox, hitBox]} />
      </View>
    );
  }
  return (
    <Press {...button} style={style}>
      {drawing}
    </Press>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', left: 0, top: 0 },
  hitBox: { position: 'absolute' },
});
