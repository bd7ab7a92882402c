import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { onAppActiveChange } from '@/data/platform/appState';
import { haptics } from '../../primitives/haptics';
import { useRecorderState, type VoiceRecorder } from './useVoiceRecorder';

/** How long «Отправлено» stays. */
const SENT_PAUSE_MS = 900;
/** Most recordings have arrived by then: «Отправляю голосовое» would only delay «Отправлено». */
const SLOW_MS = 1000;

/** The screen reader reaches «Готово» 0.3 s after the button appears, and has 2 s to say it. */
const TIME_TO_READ_MS = 2400;

type Endings = {
  /** Called after the pause, unless the screen has unmounted. */
  onSent: (messageId: string | null) => void;
  /** The take was too short to send. */
  onDiscarded: () => void;
  pauseMs?: number;
};

/** Shared by the inline row and the voice panel: a single finish, its haptics, and the pause. */
export function useTakeEnding(
  recorder: VoiceRecorder,
  { onSent, onDiscarded, pauseMs = SENT_PAUSE_MS }: Endings,
) {
  const { status } = useRecorderState(recorder);
  const isRecording = status === 'recording';
  const [sent, setSent] = useState<{ messageId: string | null } | null>(null);
  // The recorder outlives this screen: a late result must not end another take.
  const awaited = useRef<Promise<unknown> | null>(null);
  const endPause = useEffectEvent(onSent);
  const discard = useEffectEvent(onDiscarded);

  useEffect(() => {
    if (isRecording) haptics.tap();
  }, [isRecording]);

  useEffect(() => {
    if (status !== 'waiting') return;
    const timer = setTimeout(recorder.open, TIME_TO_READ_MS);
    // The microphone must not open in the background.
    const leave = onAppActiveChange((isActive) => !isActive && discard());
    return () => {
      clearTimeout(timer);
      leave();
    };
  }, [status, recorder]);

  useEffect(() => {
    if (!sent) return;
    const timer = setTimeout(() => {
      setSent(null);
      endPause(sent.messageId);
    }, pauseMs);
    return () => clearTimeout(timer);
  }, [sent, pauseMs]);

  const [isSlow, setSlow] = useState(false);
  useEffect(() => {
    if (status !== 'sending') return;
    const timer = setTimeout(() => setSlow(true), SLOW_MS);
    return () => {
      clearTimeout(timer);
      setSlow(false);
    };
  }, [status]);

  useEffect(
    () => () => {
      awaited.current = null;
    },
    [],
  );

  async function finish() {
    if (awaited.current || sent) return;
    haptics.tap();
    const finishing = recorder.finish();
    awaited.current = finishing;
    const result = await finishing;
    if (awaited.current !== finishing) return;
    awaited.current = null;
    if (result.kind === 'discarded') return onDiscarded();
    if (result.kind === 'error') return haptics.warning();
    haptics.success();
    setSent(result);
  }

  /** Ignores the result of a finish in progress, and ends the pause. */
  function reset() {
    awaited.current = null;
    setSent(null);
  }

  return { isSent: sent !== null, isSlow, finish, reset };
}
