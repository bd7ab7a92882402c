import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { haptics } from '../../primitives/haptics';
import { useRecorderState, type VoiceRecorder } from './useVoiceRecorder';

/** How long «Отправлено» stays. */
const SENT_PAUSE_MS = 900;

type Endings = {
  /** After the pause, and only if the screen is still there. */
  onSent: (messageId: string | null) => void;
  /** It was too short to send. */
  onDiscarded: () => void;
};

/** What the row and the panel do alike: one finish at a time, its haptics, the pause after it. */
export function useTakeEnding(recorder: VoiceRecorder, { onSent, onDiscarded }: Endings) {
  const isRecording = useRecorderState(recorder).status === 'recording';
  const [sent, setSent] = useState<{ messageId: string | null } | null>(null);
  // The recorder outlives this screen: a late answer must not end somebody else's take.
  const awaited = useRef<Promise<unknown> | null>(null);
  const endPause = useEffectEvent(onSent);

  useEffect(() => {
    if (isRecording) haptics.tap();
  }, [isRecording]);

  useEffect(() => {
    if (!sent) return;
    const timer = setTimeout(() => {
      setSent(null);
      endPause(sent.messageId);
    }, SENT_PAUSE_MS);
    return () => clearTimeout(timer);
  }, [sent]);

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

  /** Forgets the finish that is under way, and the pause. */
  function reset() {
    awaited.current = null;
    setSent(null);
  }

  return { isSent: sent !== null, finish, reset };
}
