/** "waiting": before the recording, a screen reader says which button will end it. */
export type RecorderStatus = 'idle' | 'preparing' | 'waiting' | 'recording' | 'sending' | 'error';

export type RecorderState = {
  /** There is no "sent": after a success it stays "sending" until the owner calls `idle`. */
  status: RecorderStatus;
  /** In whole seconds, which is all that a screen shows. */
  durationMs: number;
  /** The recording has stopped at the limit, and the take waits for `finish`. */
  stoppedReady: boolean;
  permissionError: string | null;
  startError: boolean;
  /** Something was said, but the device produced no file. */
  stopError: boolean;
  sendErrorMessage: string | null;
};

export const RECORDER_IDLE: RecorderState = {
  status: 'idle',
  durationMs: 0,
  stoppedReady: false,
  permissionError: null,
  startError: false,
  stopError: false,
  sendErrorMessage: null,
};

export const MICROPHONE_REFUSED = 'Нужен доступ к микрофону — разреши запись в настройках';

/** What the voice panel and the inline row say while all goes well. */
export const VOICE_WORDS = {
  preparing: 'Включаю микрофон',
  waiting: 'Включаю микрофон',
  recording: 'Говори — я запишу',
  limit: 'Предел записи — жми «Готово»',
  sending: 'Отправляю голосовое',
  sent: 'Отправлено',
} as const;

/** Why there is nothing to send. */
export function recordingFailure({ permissionError, startError, stopError }: RecorderState) {
  if (startError) return 'Не получилось начать запись';
  if (stopError) return 'Запись не сохранилась — попробуй ещё раз';
  return permissionError;
}
