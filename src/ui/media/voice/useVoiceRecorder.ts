import { useEffect, useState } from 'react';
import { type SharedValue, useSharedValue } from 'react-native-reanimated';
import { useSendChatMedia } from '@/data/chat/send';
import { useStore } from '@/data/stores/createStore';
import { useMotionReduced } from '@/design';
import { useScreenReader } from '@/ui/spoken/useScreenReader';
import { useStableCallback } from '@/ui/useStableCallback';
import { createRecorder, type Recorder } from './createRecorder';
import { followVoice, RESTING_LEVEL } from './followVoice';

/** `level` is the loudness from 0 to 1, for animations. */
export type VoiceRecorder = Recorder & { level: SharedValue<number> };

/**
 * Returns the same object for the owner's whole life, and doesn't re-render the owner while it
 * records. The device isn't touched before `begin`.
 */
export function useVoiceRecorder(): VoiceRecorder {
  const { mutateAsync: send } = useSendChatMedia();
  const level = useSharedValue(RESTING_LEVEL);
  const still = useMotionReduced();
  const isReaderOn = useScreenReader();
  const hasScreenReader = useStableCallback(() => isReaderOn);
  const [recorder] = useState(() => ({ ...createRecorder(send, hasScreenReader), level }));

  useEffect(() => followVoice(recorder, level, still), [recorder, level, still]);
  useEffect(() => recorder.idle, [recorder]);

  return recorder;
}

export const useRecorderState = (recorder: VoiceRecorder) => useStore(recorder.state);
