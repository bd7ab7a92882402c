/*
 * Shows the two stages after a recording is finished: the mascot with typing dots while it is
 * being sent, then a check mark. Both stages share one container, so the entrance animation plays
 * once and only the contents change on arrival. The parent decides when each stage begins.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { calmPop, calmTiming, radius, useMotionReduced, useThemeColor } from '@/design';
import { CheckIcon } from '@/design/icons';
import { Mascot } from '@/ui/mascot/Mascot';
import { VOICE_WORDS } from '@/ui/media/voice/recorderState';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { useSpoken } from '@/ui/spoken/useSpoken';
import { TypingDots } from '@/ui/TypingDots';

type Props = {
  /**
   * False while sending, true once the recording has arrived.
   */
  isSent: boolean;
  /** The sending is announced only if it takes a while. */
  isSlow: boolean;
};

/** The recording is being sent, or has just arrived. */
export function ProcessingView({ isSent, isSlow }: Props) {
  const { label } = useThemeColor();
  const still = useMotionReduced();
  const detail = isSent ? 'Появится в чате' : VOICE_WORDS.sending;
  // What a screen reader hears before the arrival. It is null at first, so a quick sending
  // announces only its success.
  const progress = isSlow ? VOICE_WORDS.sending : null;

  return (
    <Animated.View
      {...useSpoken(isSent ? VOICE_WORDS.sent : progress)}
      entering={still ? undefined : calmPop()}
      style={styles.column}
    >
      {isSent ? <SuccessCheck /> : <Mascot variant="head" size={96} float />}
      <ThemedText variant="title">{isSent ? VOICE_WORDS.sent : 'Тамиро слушает'}</ThemedText>
      {!isSent && <TypingDots color={label} />}
      <ThemedText variant="subhead">{detail}</ThemedText>
    </Animated.View>
  );
}

/**
 * Mounted only on arrival, so its growth starts at that moment.
 */
function SuccessCheck() {
  const { accent, accentContrast } = useThemeColor();
  // With reduced motion the check starts at full size, and the animation from 1 to 1 below changes
  // nothing.
  const scale = useSharedValue(useMotionReduced() ? 1 : 0.4);
  const growing = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  useEffect(() => scale.set(withTiming(1, calmTiming)), [scale]);

  return (
    <Animated.View style={[styles.circle, { backgroundColor: accent }, growing]}>
      <CheckIcon size={44} color={accentContrast} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  /** The same height for both, so that the check mark appears exactly where the head was. */
  column: { alignItems: 'center', gap: 12, minHeight: 192 },
  circle: {
    width: 96,
    height: 96,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
