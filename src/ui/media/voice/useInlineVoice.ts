import { haptics } from '../../primitives/haptics';
import { inlineCaption, inlinePhase } from './inlineVoice';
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
  const ending = useTakeEnding(recorder, {
    onDiscarded: recorder.idle,
    onSent(messageId) {
      recorder.idle();
      onSent?.(messageId);
    },
  });
  const phase = inlinePhase(state, ending.isSent);

  return {
    phase,
    /** The row stands in place of the text field. */
    recording: phase !== 'idle',
    caption: inlineCaption(phase, state),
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
