/*
 * The round button under the recording, with a caption. One phase value selects the caption,
 * label, colours and glyph, so they change together. What a press does is up to the parent:
 * depending on the phase, it finishes the recording, sends again or starts anew.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { fontFamily, radius, spacing, useThemeColor } from '@/design';
import { MicIcon, RefreshIcon } from '@/design/icons';
import { stopButtonLabel } from '@/ui/media/voice/inlineVoice';
import { PressScale } from '@/ui/primitives/PressScale';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { useReadFirst } from '@/ui/spoken/useReadFirst';
import { useScreenReader } from '@/ui/spoken/useScreenReader';
import type { CapturePhase } from './panelPhase';

/**
 * Visible text only. It is hidden from screen readers, which get the label of the button instead.
 */
const CAPTIONS: Record<CapturePhase, string> = {
  preparing: 'Микрофон',
  waiting: 'Готово',
  recording: 'Готово',
  limit: 'Готово',
  startError: 'Записать',
  sendError: 'Ещё раз',
};

/** Not while "preparing": Android may be asking for the microphone. */
const READ_AT: Record<CapturePhase, string | null> = {
  preparing: null,
  waiting: 'recording',
  recording: 'recording',
  limit: 'recording',
  startError: 'failed',
  sendError: 'failed',
};

export function RecordButton({ phase, onPress }: { phase: CapturePhase; onPress: () => void }) {
  const palette = useThemeColor();
  // This is the phase 'preparing', not the one called 'waiting'. Only here is the button disabled
  // and marked as busy; in 'waiting' it can already be pressed.
  const isWaiting = phase === 'preparing';
  const hasScreenReader = useScreenReader();
  // After a failed start there is nothing to stop, so the label offers a new recording. The other
  // phases use the wording shared with the inline recorder.
  const label =
    phase === 'startError' ? 'Записать ещё раз' : stopButtonLabel(phase, hasScreenReader);
  // The accent colour marks the phases in which no recording exists yet. With a recording running
  // or ready to send, the button is in the ink colour.
  const [fill, color] =
    isWaiting || phase === 'startError'
      ? [palette.accent, palette.accentContrast]
      : [palette.ink, palette.labelContrast];

  return (
    <View style={styles.column}>
      <PressScale
        ref={useReadFirst(READ_AT[phase])}
        to={0.93}
        accessibilityRole="button"
        accessibilityLabel={label}
        aria-busy={isWaiting}
        disabled={isWaiting}
        onPress={onPress}
        style={[styles.button, { backgroundColor: fill }]}
      >
        <RecordGlyph phase={phase} color={color} />
      </PressScale>
      <ThemedText aria-hidden style={styles.caption}>
        {CAPTIONS[phase]}
      </ThemedText>
    </View>
  );
}

/**
 * A spinner, a microphone or a retry arrow for the special phases.
 */
function RecordGlyph({ phase, color }: { phase: CapturePhase; color: string }) {
  if (phase === 'preparing') return <ActivityIndicator color={color} />;
  if (phase === 'startError') return <MicIcon size={30} color={color} />;
  if (phase === 'sendError') return <RefreshIcon size={30} color={color} />;
  // The stop square covers the rest: 'waiting', 'recording' and 'limit'.
  return <View style={[styles.square, { backgroundColor: color }]} />;
}

const styles = StyleSheet.create({
  column: { alignItems: 'center', gap: spacing.sm },
  button: {
    width: 80,
    height: 80,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
  square: { width: 26, height: 26, borderRadius: 8 },
  caption: { fontFamily: fontFamily.textBold, fontSize: 13, lineHeight: 18 },
});
