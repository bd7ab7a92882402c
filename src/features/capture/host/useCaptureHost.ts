/*
 * Runs three overlays (composer, voice panel and camera) and hands their state and callbacks to
 * whatever draws them. The composer and the voice panel share one recorder, so neither callback
 * opens its overlay while the panel is open, and closing either one idles the recorder first. The
 * camera does not touch the recorder. Closing the panel or the camera with 'chat' passes
 * navigation to the overlay's close, and 'none' passes nothing. A change of member or a loss of
 * focus also ends a recording.
 */
import { router, useIsFocused } from 'expo-router';
import { useState } from 'react';
import { useMe } from '@/data/session/useMe';
import type { ComposerPreset } from '@/time/recordForm/draft';
import { inlinePhase, isMicrophoneInUse } from '@/ui/media/voice/inlineVoice';
import { useVoiceRecorder } from '@/ui/media/voice/useVoiceRecorder';
import { CARD_FADE_MS, useOverlay } from '@/ui/motion/useOverlay';
import { haptics } from '@/ui/primitives/haptics';
import { useOnChange } from '@/ui/useOnChange';
import { useStableCallback } from '@/ui/useStableCallback';

const LINE_FADE_MS = 220;

const openChat = () => router.push('/chat');

/** The overlays above the tabs, and how one leads to the next. */
export function useCaptureHost() {
  const composer = useOverlay(LINE_FADE_MS);
  const voice = useOverlay(CARD_FADE_MS);
  const camera = useOverlay(CARD_FADE_MS);
  const recorder = useVoiceRecorder();
  const [preset, setPreset] = useState<ComposerPreset>();
  /** The message whose reply the toast is waiting for. */
  const [messageId, setMessageId] = useState<string | null>(null);

  const openComposer = useStableCallback((wanted?: ComposerPreset) => {
    // Both use the same recorder: the composer would silently end the panel's recording.
    if (voice.isOpen) return;
    // Ends the wait for a reply. Otherwise the old toast would return once the composer closes, as
    // hasToast only needs an id and no open composer or panel.
    setMessageId(null);
    // Set even when undefined, so a preset from an earlier opening doesn't carry over.
    setPreset(wanted);
    composer.open();
  });

  const holdToRecord = useStableCallback(() => {
    if (composer.isOpen || voice.isOpen) return;
    haptics.selection();
    voice.open();
    recorder.begin();
  });

  const openCamera = useStableCallback(camera.open);

  const closeComposer = useStableCallback(() => {
    recorder.idle();
    composer.close();
  });

  const closeVoice = useStableCallback((result: 'chat' | 'none') => {
    recorder.idle();
    voice.close(result === 'chat' ? openChat : undefined);
  });

  const closeCamera = useStableCallback((result: 'chat' | 'none') =>
    camera.close(result === 'chat' ? openChat : undefined),
  );

  useOnChange(useMe().memberId, () => {
    recorder.idle();
    composer.vanish();
  });

  // A notification has opened another screen above the tabs: the microphone must not record unseen.
  useOnChange(useIsFocused(), (isOnTop) => {
    // The recorder's state is read at the moment focus changes. A panel that isn't using the
    // microphone stays open.
    if (isOnTop || !isMicrophoneInUse(inlinePhase(recorder.state.get(), false))) return;
    // The panel closes as a whole, without going to the chat. A composer stays open and only loses
    // its recording.
    if (voice.isOpen) closeVoice('none');
    else recorder.idle();
  });

  return {
    composer,
    voice,
    camera,
    recorder,
    preset,
    messageId,
    active: composer.isOpen || voice.isOpen || camera.isOpen,
    hasToast: messageId !== null && !composer.isOpen && !voice.isOpen,
    openComposer,
    holdToRecord,
    openCamera,
    closeComposer,
    closeVoice,
    closeCamera,
    followMessage: setMessageId,
  };
}

export type CaptureHost = ReturnType<typeof useCaptureHost>;
