/*
 * Puts the capture overlays over the app and gives the screens below the means to open them. One
 * host from useCaptureHost holds the state: its openers and progress values go down through the
 * context, and the whole of it goes to Overlays. While an overlay is active, the page beneath is
 * hidden from screen readers but stays mounted.
 */
import { type ReactNode, use, useEffect, useRef } from 'react';
import { StyleSheet, View, type ViewInstance } from 'react-native';
import { CaptureContext, registerComposer, registerVoiceCapture } from '@/ui/capture';
import { noRing } from '@/ui/noRing';
import { Beneath } from '@/ui/spoken/Beneath';
import { useStableCallback } from '@/ui/useStableCallback';
import { Overlays } from './Overlays';
import { useCaptureHost } from './useCaptureHost';
import { useFocusOver } from './useFocusOver';

/** Renders its children, and above them the composer, the voice panel and the camera. */
export function CaptureProvider({ children }: { children: ReactNode }) {
  const host = useCaptureHost();
  const { openComposer, holdToRecord, openCamera, active, hasToast } = host;
  const composer = host.composer.progress;
  const voice = host.voice.progress;
  const page = useRef<ViewInstance>(null);
  const layer = useRef<ViewInstance>(null);

  // The opener is also registered outside the context. What registerComposer returns becomes the
  // effect's cleanup.
  useEffect(() => registerComposer(openComposer), [openComposer]);
  useEffect(() => registerVoiceCapture(holdToRecord), [holdToRecord]);
  const readers = useFocusOver(active, layer, page);
  const isBeneath = use(Beneath);
  // Covered by an overlay of its own, or because the provider itself lies beneath something.
  const isCovered = useStableCallback(() => active || isBeneath());

  return (
    <CaptureContext
      value={{ openComposer, holdToRecord, openCamera, active, hasToast, composer, voice }}
    >
      <View ref={page} {...readers} aria-hidden={active} collapsable={false} style={styles.page}>
        <Beneath value={isCovered}>{children}</Beneath>
      </View>
      <View ref={layer} tabIndex={-1} pointerEvents="box-none" style={styles.layer}>
        <Overlays host={host} />
      </View>
    </CaptureContext>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  layer: { ...StyleSheet.absoluteFill, ...noRing },
});
