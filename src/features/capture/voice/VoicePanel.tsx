/*
 * The floating panel around one voice recording. The recorder's state and the ending from
 * useTakeEnding are reduced to a single phase, which selects either the capture view with its
 * buttons or the processing view. The panel reports its result through onFinish: 'chat' after
 * sending, 'none' if the recording was discarded or closed. While the panel fades out it keeps
 * showing its last phase and takes no touches.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { interpolate, type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { radius, spacing, useThemeColor } from '@/design';
import { CloseCorner } from '@/ui/media/CloseCorner';
import { FloatingStage } from '@/ui/media/FloatingStage';
import { useTakeEnding } from '@/ui/media/voice/useTakeEnding';
import { useRecorderState, type VoiceRecorder } from '@/ui/media/voice/useVoiceRecorder';
import { GlassSurface } from '@/ui/primitives/GlassSurface';
import { haptics } from '@/ui/primitives/haptics';
import { useWayBack } from '@/ui/screen/useWayBack';
import { CaptureView } from './CaptureView';
import { HoneyGlow } from './HoneyGlow';
import { ProcessingView } from './ProcessingView';
import { type PanelPhase, panelMessage, panelPhase } from './panelPhase';
import { RecordButton } from './RecordButton';

type Props = {
  /**
   * How far the panel has opened. The stage uses it too; the contents appear only during the
   * middle part.
   */
  progress: SharedValue<number>;
  recorder: VoiceRecorder;
  /** "chat" once a recording was sent. */
  onFinish: (result: 'chat' | 'none') => void;
};

/** One recording, from switching on the microphone until it is sent. */
export function VoicePanel({ progress, recorder, onFinish }: Props) {
  const palette = useThemeColor();
  const state = useRecorderState(recorder);
  const ending = useTakeEnding(recorder, {
    onSent: () => onFinish('chat'),
    onDiscarded: () => onFinish('none'),
  });

  // Starts as 'preparing', so there is something to show even if the recorder is still idle at the
  // first render.
  const [lastPhase, setLastPhase] = useState<PanelPhase>('preparing');
  const livePhase = panelPhase(state, ending.isSent);
  // Setting state during rendering makes React render again at once, before anything outdated is
  // painted. The comparison is essential: without it, this would loop forever.
  if (livePhase && livePhase !== lastPhase) setLastPhase(livePhase);
  const phase = livePhase ?? lastPhase;
  const isOnItsWay = phase === 'sending' || phase === 'sent';
  // A touch on the fading panel would start a recording that nobody sees.
  const isClosing = livePhase === null;

  // Drops the recording. The ending is reset and the recorder cancelled before the parent hears of
  // it.
  const close = () => {
    haptics.tap();
    ending.reset();
    recorder.cancel();
    onFinish('none');
  };
  // Used only in 'startError', where people have to speak again. In 'sendError' the button calls
  // `ending.finish` instead, so it starts no new recording.
  const recordAgain = () => {
    haptics.tap();
    recorder.begin();
  };
  // Going back closes the panel only while there is something to cancel. During sending and fading
  // it does nothing here.
  useWayBack(() => {
    if (!isOnItsWay && !isClosing) close();
  });

  const appearing = useAnimatedStyle(() => {
    // Invisible up to 0.25 and complete from 0.7. Halfway, at 0.475, the contents are half opaque
    // and 6 points below their place.
    const shown = interpolate(progress.get(), [0.25, 0.7], [0, 1], 'clamp');
    return { opacity: shown, transform: [{ translateY: 12 * (1 - shown) }] };
  });

  return (
    <FloatingStage label="Голосовое сообщение" progress={progress}>
      <GlassSurface
        fill={palette.barFill}
        stroke={palette.glassStroke}
        blur={32}
        radius={radius.xl}
      />
      <HoneyGlow intensity={0.4} level={recorder.level} style={StyleSheet.absoluteFill} />
      <Animated.View
        pointerEvents={isClosing ? 'none' : 'auto'}
        style={[styles.content, appearing]}
      >
        {isOnItsWay ? (
          <ProcessingView isSent={phase === 'sent'} isSlow={ending.isSlow} />
        ) : (
          <>
            <CaptureView
              phase={phase}
              durationMs={state.durationMs}
              level={recorder.level}
              message={panelMessage(state)}
              isClosing={isClosing}
            />
            <View style={styles.bottomRow}>
              <RecordButton
                phase={phase}
                onPress={phase === 'startError' ? recordAgain : ending.finish}
              />
            </View>
            <CloseCorner label="Отменить и закрыть" onPress={close} />
          </>
        )}
      </Animated.View>
    </FloatingStage>
  );
}

/**
 * The bottom padding keeps the centred contents clear of the button row, which is positioned
 * absolutely and takes no space in the layout.
 */
const styles = StyleSheet.create({
  content: { flex: 1, justifyContent: 'center', paddingBottom: 120 },
  bottomRow: { position: 'absolute', left: 0, right: 0, bottom: spacing.lg, alignItems: 'center' },
});
