import { type InlinePhase, inlinePhase } from '@/ui/media/voice/inlineVoice';
import { type RecorderState, recordingFailure, VOICE_WORDS } from '@/ui/media/voice/recorderState';

/** "startError" is any failure after which people have to speak again. */
export type PanelPhase = Exclude<InlinePhase, 'idle'> | 'startError';

/** Null once the recorder is idle: while it closes, the panel keeps its last phase. */
export function panelPhase(state: RecorderState, sent: boolean): PanelPhase | null {
  const phase = inlinePhase(state, sent);
  if (phase !== 'idle') return phase;
  return state.status === 'error' ? 'startError' : null;
}

export function panelMessage(state: RecorderState): string {
  const { status, stoppedReady, sendErrorMessage } = state;
  if (status === 'preparing' || status === 'waiting' || status === 'sending') {
    return VOICE_WORDS[status];
  }
  const failure = recordingFailure(state) ?? sendErrorMessage;
  if (failure) return failure;
  if (stoppedReady) return VOICE_WORDS.limit;
  return status === 'recording' ? VOICE_WORDS.recording : 'Секунду';
}

/** The phases with a timer and a button; in the other two, the recording is being sent. */
export type CapturePhase = Exclude<PanelPhase, 'sending' | 'sent'>;
