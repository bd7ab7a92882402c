/*
 * Puts the mascot and his speech bubble on the header and decides when he may move, speak and be
 * heard. The first bubble's key goes into `useDirection`, which answers with his mood, pose and
 * whether he is speaking; only then is the bubble drawn. From the same state follow which reminder
 * counts as shown and what is read out. Answers travel back through `answer`, which tells the
 * direction about the touch first.
 */
import { memo, use } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useSplashCovering } from '@/shell/splash/handoff';
import { CaptureContext } from '@/ui/capture';
import { LiveMascot } from '@/ui/mascot';
import { useMarkRemindersShown } from '../inbox/useMarkRemindersShown';
import type { ReminderInbox } from '../inbox/useReminderInbox';
import { useScrolledPast } from '../mascot/glance';
import { useDirection } from '../mascot/useDirection';
import type { Answering, Bubble } from '../speech/bubble';
import { MascotSpeech } from '../speech/MascotSpeech';
import { reminderKey } from '../speech/reminderBubble';
import { useReadOut } from '../speech/useReadOut';
import type { TodayData } from '../useTodayData';
import { headerGeometry, SIDE, SKY_HEADER_H, SPEECH_BOTTOM, SPEECH_TOP } from './geometry';
import { MascotSpot } from './MascotSpot';

export type StageProps = {
  day: TodayData;
  /** Questions and news, the most urgent first. Only the first one is shown. */
  bubbles: readonly Bubble[];
  onAnswer: Answering;
  inbox: Pick<ReminderInbox, 'reminders'>;
  /**
   * Also steers the memo: two renders in a row with false are skipped.
   */
  isInFront: boolean;
};

/** Slightly downwards, towards the speech bubble. */
const AT_BUBBLE = { x: -0.7, y: 0.25 };

/**
 * Тамиро and his speech bubble. His frequent small changes re-render only this component. While
 * another screen covers it, it doesn't re-render at all and catches up afterwards.
 */
export const Stage = memo(function Stage({ day, bubbles, onAnswer, inbox, isInFront }: StageProps) {
  const { mascot, hitBox, bubble, faceY } = headerGeometry(useWindowDimensions().width);
  // Without a provider for the context, capture counts as inactive.
  const isUnderLine = use(CaptureContext)?.active ?? false;
  const isCovered = useSplashCovering();
  const isOutOfSight = useScrolledPast(SKY_HEADER_H);
  // One of the three reasons is enough. Resting pauses the animation and keeps reminders from
  // being marked as shown.
  const isResting = !isInFront || isUnderLine || isOutOfSight;

  // Bubbles that are already waiting stay back until the day has loaded.
  const first = day.loaded ? bubbles[0] : undefined;
  const { mood, pose, look, cue, offset, isSpeaking, touch, press } = useDirection({
    day,
    firstKey: first?.key,
    isCovered,
    isResting,
  });
  const said = isSpeaking ? first : undefined;
  // Gets `first` rather than `said`, with conditions of its own: being scrolled out of sight isn't
  // one of them, unlike for `isResting`.
  const spoken = useReadOut(first, isSpeaking && isInFront && !isUnderLine);
  // The offset is read inside the animated style, so his walk moves the view without re-rendering
  // the component.
  const walking = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() }] }));

  // With two reminders waiting, only the one whose bubble is drawn passes. The other has to wait
  // until it is first and spoken itself.
  const isSeen = ({ id }: { id: string }) => !isResting && said?.key === reminderKey(id);
  useMarkRemindersShown(inbox.reminders.filter(isSeen));

  const answer: Answering = (target) => {
    touch();
    return onAnswer(target);
  };

  // The mascot comes after the bubble, so he is drawn on top where they overlap. The walk shifts
  // him alone; the bubble stays in place.
  return (
    <>
      {said && (
        <View pointerEvents="box-none" style={[styles.speech, { right: bubble.right }]}>
          <MascotSpeech
            bubble={said}
            faceY={faceY}
            width={bubble.width}
            spoken={spoken}
            onAnswer={answer}
          />
        </View>
      )}
      <Animated.View
        pointerEvents="box-none"
        style={[styles.mascot, { top: mascot.top, right: mascot.right }, walking]}
      >
        <MascotSpot size={mascot.size}>
          <LiveMascot
            size={mascot.size}
            mood={mood}
            pose={pose}
            look={look ?? (said && AT_BUBBLE)}
            cue={cue}
            paused={isResting}
            // Under the splash screen, his first animation can't be seen anyway.
            frugal={!isCovered}
            onPress={press}
            hitBox={hitBox}
          />
        </MascotSpot>
      </Animated.View>
    </>
  );
}, isStillCovered);

/**
 * True means that the render is skipped. Both sides must be covered: the render that turns
 * `isInFront` off has to get through, or he would never start to rest, and the one that turns it
 * on brings the newest props.
 */
function isStillCovered(before: StageProps, next: StageProps) {
  return !before.isInFront && !next.isInFront;
}

const styles = StyleSheet.create({
  speech: {
    position: 'absolute',
    top: SPEECH_TOP,
    bottom: SPEECH_BOTTOM,
    left: SIDE,
    justifyContent: 'center',
  },
  mascot: { position: 'absolute' },
});
