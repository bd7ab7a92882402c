import { type RecorderState, recordingFailure, VOICE_WORDS } from './recorderState';

export type InlinePhase =
  'idle' | 'preparing' | 'waiting' | 'recording' | 'limit' | 'sending' | 'sent' | 'sendError';

export type InlineCaption = { text: string; danger: boolean };

/** Without a take to send again, the row disappears and only the caption shows the failure. */
export function inlinePhase(state: RecorderState, sent: boolean): InlinePhase {
  const { status, stoppedReady, sendErrorMessage } = state;
  if (sent) return 'sent';
  if (status === 'error') return sendErrorMessage === null ? 'idle' : 'sendError';
  return status === 'recording' && stoppedReady ? 'limit' : status;
}

export function inlineCaption(phase: InlinePhase, state: RecorderState): InlineCaption | null {
  if (phase === 'sendError') {
    return { text: state.sendErrorMessage || 'Не получилось отправить', danger: true };
  }
  if (phase !== 'idle') return { text: VOICE_WORDS[phase], danger: false };
  const failure = state.status === 'error' && recordingFailure(state);
  return failure ? { text: failure, danger: true } : null;
}

export function stopIconKind(phase: InlinePhase) {
  if (stopBusy(phase)) return 'spinner';
  if (phase === 'sent') return 'check';
  return phase === 'sendError' ? 'retry' : 'stop';
}

const SEND = 'Готово, отправить голосовое';
/** Short, because a screen reader has to finish it before the microphone opens. */
const SEND_BRIEFLY = 'Готово';

const STOP_LABELS: Partial<Record<InlinePhase, string>> = {
  preparing: VOICE_WORDS.preparing,
  sending: 'Отправляю',
  sent: VOICE_WORDS.sent,
  sendError: 'Отправить ещё раз',
};

export const stopButtonLabel = (phase: InlinePhase, hasScreenReader: boolean) =>
  STOP_LABELS[phase] ?? (hasScreenReader ? SEND_BRIEFLY : SEND);

export const stopBusy = (phase: InlinePhase) => phase === 'preparing' || phase === 'sending';

/** While there is nothing to press, the button has the accent colour. */
export const stopHoney = (phase: InlinePhase) => stopBusy(phase) || phase === 'sent';

const MICROPHONE_PHASES: readonly string[] = [
  'preparing',
  'waiting',
  'recording',
] satisfies InlinePhase[];

/** The microphone is open, or about to be. Whatever a screen reader says would be recorded. */
export const isMicrophoneInUse = (phase: string) => MICROPHONE_PHASES.includes(phase);

export const finishBlocked = (phase: InlinePhase) => phase === 'sending' || phase === 'sent';

/** 65 400 → «1:05» */
export function durationText(ms: number) {
  const seconds = Math.floor(ms / 1000);
  return `${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, '0')}`;
}
