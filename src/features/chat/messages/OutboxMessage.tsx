/*
 * Draws a message that is still in the outbox, with its status and the possible actions below.
 * `outboxCaption` decides on the text, the tone, the actions and the pulse, and the code here only
 * turns these into views. The buttons call the outbox directly with the item, so the parent passes
 * no callbacks.
 */
import { memo, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { type OutboxItem, removeOutboxItem, retryOutboxItem } from '@/data/offline/outbox';
import { useMotionReduced, useThemeColor } from '@/design';
import { type OutboxCaption, outboxCaption } from '@/shell/banners/offlineWording';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { useSpokenChange } from '@/ui/spoken/useSpokenChange';
import { useEntering } from '../turn';
import { CaptionButton } from './CaptionButton';
import { saidIn } from './saidIn';
import { UserBubble } from './UserBubble';
import { userMessageStyles } from './userMessageStyles';

const HALF_PULSE = { duration: 1400, easing: Easing.inOut(Easing.quad) };
const PALE = 0.72;
const PALEST = 0.5;

/**
 * Keyed by the action names in a caption. Sending and retrying run the same function and differ
 * only in wording.
 */
const CONTROLS = {
  send: { label: 'Отправить', run: retryOutboxItem },
  retry: { label: 'Повторить', run: retryOutboxItem },
  remove: { label: 'Удалить', run: removeOutboxItem },
};

type Props = { item: OutboxItem; timeZone: string };

/** A message of the member that isn't in the history yet. */
export const OutboxMessage = memo(function OutboxMessage({ item, timeZone }: Props) {
  const entering = useEntering();
  const caption = outboxCaption(item, timeZone);
  // An item without a caption doesn't pulse and is drawn at full opacity.
  const pulsing = usePulse(caption?.pulse ?? false);

  // The pulse is on an inner view, so that it dims the bubble but leaves the caption and its
  // buttons readable.
  return (
    <Animated.View entering={entering} style={userMessageStyles.userRow}>
      <Animated.View style={[styles.bubble, pulsing]}>
        <UserBubble id={item.externalId} {...saidIn(item)} />
      </Animated.View>
      <View style={styles.caption}>{caption && <Caption item={item} caption={caption} />}</View>
    </Animated.View>
  );
});

function Caption({ item, caption }: { item: OutboxItem; caption: OutboxCaption }) {
  const { danger, secondaryLabel } = useThemeColor();
  const hasFailed = caption.tone === 'danger';
  const color = hasFailed ? danger : secondaryLabel;
  // Only the text of a failure is passed on. Any other caption counts as null here, so a change
  // between two such captions is no change for this hook.
  const spoken = useSpokenChange(hasFailed ? caption.text : null);

  return (
    <>
      <ThemedText {...spoken} style={[userMessageStyles.userCaption, { color }]}>
        {caption.text}
      </ThemedText>
      {caption.actions.length > 0 && (
        <View style={styles.controls}>
          {caption.actions.map((action) => (
            <CaptionButton
              key={action}
              label={CONTROLS[action].label}
              onPress={() => CONTROLS[action].run(item)}
            />
          ))}
        </View>
      )}
    </>
  );
}

function usePulse(isPulsing: boolean) {
  const still = useMotionReduced();
  const depth = useSharedValue(0);

  useEffect(() => {
    // With reduced motion `depth` stays at 0, so the bubble is still pale, at 0.72, but doesn't
    // move.
    if (!isPulsing || still) return;
    // -1 repeats without end and `true` reverses every other run, so fading and returning take 2 ×
    // 1400 = 2800 ms.
    depth.set(withRepeat(withTiming(1, HALF_PULSE), -1, true));
    // An endless animation doesn't stop by itself. The reset makes the next pulse start from
    // `PALE` and not from where this one was interrupted.
    return () => {
      cancelAnimation(depth);
      depth.set(0);
    };
  }, [isPulsing, still, depth]);

  // A depth of 0.5 gives 0.72 - 0.22 × 0.5 = 0.61.
  return useAnimatedStyle(() => ({
    opacity: isPulsing ? PALE - (PALE - PALEST) * depth.get() : 1,
  }));
}

const styles = StyleSheet.create({
  bubble: { alignSelf: 'stretch', alignItems: 'flex-end' },
  /** Reserves the height of a caption, in which the stored message will show its time. */
  caption: {
    minHeight: 16,
    maxWidth: '82%',
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    columnGap: 10,
    rowGap: 6,
  },
  controls: { flexDirection: 'row', gap: 16 },
});
