import { useState } from 'react';
import { sayOnArrival } from '@/ui/spoken/sayOnArrival';
import { useScreenReader } from '@/ui/spoken/useScreenReader';
import { haptics } from '../../primitives/haptics';
import { inlineCaption, inlinePhase, isMicrophoneInUse } from './inlineVoice';
import { VOICE_WORDS } from './recorderState';
import { useTakeEnding } from './useTakeEnding';
import { useRecorderState, type VoiceRecorder } from './useVoiceRecorder';

type Options = {
  /** `messageId` is null if the message had already arrived: there is nothing to follow. */
  onSent?: (messageId: string | null) => void;
};

export type InlineVoice = ReturnType<typeof useInlineVoice>;

/** A voice message recorded inside a text field. */
export function useInlineVoice(recorder: VoiceRecorder, { onSent }: Options = {}) {
  const state = useRecorderState(recorder);
  const hasScreenReader = useScreenReader();
  const ending = useTakeEnding(recorder, {
    // The screen reader continues elsewhere, and reads «Отправлено» there.
    pauseMs: hasScreenReader ? 0 : undefined,
    onDiscarded: recorder.idle,
    onSent(messageId) {
      if (hasScreenReader) sayOnArrival(VOICE_WORDS.sent);
      recorder.idle();
      onSent?.(messageId);
    },
  });
  const phase = inlinePhase(state, ending.isSent);
  const caption = inlineCaption(phase, state);
  const isSilent =
    isMicrophoneInUse(phase) || phase === 'sent' || (phase === 'sending' && !ending.isSlow);

  const recording = phase !== 'idle';
  const [hasRecorded, setRecorded] = useState(false);
  if (recording && !hasRecorded) setRecorded(true);

  return {
    phase,
    /** The recording replaces the text field. */
    recording,
    caption,
    /** The caption, if screen readers should announce it. */
    spoken: isSilent ? null : (caption?.text ?? null),
    /** For `useReadFirst`: after the recording, the screen reader returns to where it began. */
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
