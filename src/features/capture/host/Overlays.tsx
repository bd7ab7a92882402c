/*
 * Turns the host's state into layers on the screen: the composer, the toast of a sent message, the
 * voice panel and the camera. Each is mounted while the host says so and reports back through the
 * host's callbacks, so nothing is kept here. The composer, the voice panel and the camera have a
 * boundary that can still close them if they fail, and the toast has one that drops it.
 */
import { KeyboardAvoidingView, StyleSheet, View } from 'react-native';
import { reportError } from '@/data/errors/reporting';
import { FailureBoundary } from '@/ui/FailureBoundary';
import { KEYBOARD_AVOIDING_BEHAVIOR } from '@/ui/keyboard';
import { later } from '@/ui/later';
import { VoicePanel } from '../voice/VoicePanel';
import { OverlayBoundary, OverlayOnItsWay } from './OverlaySubstitute';
import type { CaptureHost } from './useCaptureHost';

/**
 * Made once, outside the component: a new component type at each render would mount the composer
 * afresh and lose its state. The second argument stands in while the code loads.
 */
const SmartLine = later(
  () => import('../composer/SmartLine').then((file) => file.SmartLine),
  OverlayOnItsWay,
);
const CaptureToast = later(() => import('../toast/CaptureToast').then((file) => file.CaptureToast));
const CameraSheet = later(
  () => import('@/ui/media/camera/CameraSheet').then((file) => file.CameraSheet),
  OverlayOnItsWay,
);

/**
 * From the bottom up. Only the voice panel is loaded with the first screen: the microphone is on
 * from the tap, and must never record unseen.
 */
export function Overlays({ host }: { host: CaptureHost }) {
  const { composer, voice, camera, recorder, preset, messageId, hasToast } = host;
  // The closers of the voice panel and the camera are told where to go next: 'none' when closed or
  // broken, and 'chat' once the camera has sent something. The composer hands its sent message to
  // followMessage, and passing null there lets the message go.
  const { openCamera, closeComposer, closeVoice, closeCamera, followMessage } = host;

  return (
    <>
      {/* Always mounted: it notices a keyboard only as it opens, perhaps before the composer. */}
      <KeyboardAvoidingView
        behavior={KEYBOARD_AVOIDING_BEHAVIOR}
        pointerEvents="box-none"
        style={StyleSheet.absoluteFill}
      >
        {composer.isOpen && (
          <OverlayBoundary progress={composer.progress} onClose={closeComposer}>
            <SmartLine
              key={`${JSON.stringify(preset)}:${composer.generation}`}
              preset={preset}
              progress={composer.progress}
              isClosing={composer.isClosing}
              recorder={recorder}
              onClose={closeComposer}
              onSent={followMessage}
              onCamera={() => {
                // The composer is told to close before the camera opens above it.
                closeComposer();
                openCamera();
              }}
            />
          </OverlayBoundary>
        )}
      </KeyboardAvoidingView>
      <View aria-hidden={camera.isOpen} pointerEvents="box-none" style={StyleSheet.absoluteFill}>
        {hasToast && messageId !== null && (
          <FailureBoundary
            onFailure={(error) => {
              reportError(error, 'capture-toast');
              // There is no substitute for a broken toast, so its message is let go, just as when
              // it is dismissed.
              followMessage(null);
            }}
          >
            <CaptureToast
              key={messageId}
              messageId={messageId}
              onDismiss={() => followMessage(null)}
            />
          </FailureBoundary>
        )}
      </View>
      {voice.isOpen && (
        <OverlayBoundary progress={voice.progress} onClose={() => closeVoice('none')}>
          <VoicePanel progress={voice.progress} recorder={recorder} onFinish={closeVoice} />
        </OverlayBoundary>
      )}
      {camera.isOpen && (
        <OverlayBoundary progress={camera.progress} onClose={() => closeCamera('none')}>
          <CameraSheet
            key={camera.generation}
            progress={camera.progress}
            onSent={() => closeCamera('chat')}
            onClose={() => closeCamera('none')}
          />
        </OverlayBoundary>
      )}
    </>
  );
}
