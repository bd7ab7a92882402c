import { useState } from 'react';
import { useScreenReader } from '@/ui/spoken/useScreenReader';
import { haptics } from '../../primitives/haptics';
import { finishBlocked, inlineCaption, inlinePhase, isListening } from './inlineVoice';
import { useTakeEnding } from './useTakeEnding';
import { useRecorderState, type VoiceRecorder } from './useVoiceRecorder';

type Options = {
  /** Null for a message that had arrived before: there is nothing to follow. */
  onSent?: (messageId: string | null) => void;
};

export type InlineVoice = ReturnType<typeof useInlineVoice>;

/** A voice message recorded inside an input line. */
export function useInlineVoice(recorder: VoiceRecorder, { onSent }: Options = {}) {
  const state = useRecorderState(recorder);
  const hasReader = useScreenReader();
  const ending = useTakeEnding(recorder, {
    // The reader goes on at the microphone, and an answer that comes soon would be cut off by that.
    pauseMs: hasReader && !onSent ? 0 : undefined,
    onDiscarded: recorder.idle,
    onSent(messageId) {
      recorder.idle();
      onSent?.(messageId);
    },
  });
  const phase = inlinePhase(state, ending.isSent);
  const caption = inlineCaption(phase, state);
  const words = finishBlocked(phase) ? ending.news : (caption?.text ?? null);
  const spoken = isListening(phase) ? null : words;

  const recording = phase !== 'idle';
  const [hasRecorded, setRecorded] = useState(false);
  if (recording && !hasRecorded) setRecorded(true);

  return {
    phase,
    /** The row stands in place of the text field. */
    recording,
    caption,
    /** What a screen reader says of the caption by itself. */
    spoken,
    /** For `useReadFirst`: once the row has gone, a screen reader goes on where the recording began. */
    readerBack: hasRecorded && !recording ? 'back' : null,
    finish: ending.finish,
    begin() {
      ending.reset();
      recorder.begin();
    },
    cancel() {
      haptics.tap();
      ending.reset();
      recorder.idle();
    },
  };
}
