/*
 * Shows a recording while it can still be stopped, sent or repeated: a status line, the elapsed
 * time, the sound wave and a message. Everything follows from the phase and the values passed in;
 * the component keeps no recording state of its own. The button belongs to the parent.
 */
import { StyleSheet, View } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';
import { fontFamily, spacing, useThemeColor } from '@/design';
import { AllowMicrophone } from '@/ui/media/voice/AllowMicrophone';
import { durationText, isMicrophoneInUse } from '@/ui/media/voice/inlineVoice';
import { RecDot } from '@/ui/media/voice/RecDot';
import { Wave } from '@/ui/media/voice/Wave';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { useSpoken } from '@/ui/spoken/useSpoken';
import { typesetSmall } from '@/ui/typeset';
import type { CapturePhase } from './panelPhase';

const WAVE = { bars: 25, gap: 4, width: 4, min: 6, max: 64 };

/**
 * A short heading for each phase. Both failures share one, because the message below says what
 * went wrong.
 */
const STATUS: Record<CapturePhase, string> = {
  preparing: 'Микрофон',
  waiting: 'Микрофон',
  recording: 'Идёт запись',
  limit: 'Предел записи',
  startError: 'Не вышло',
  sendError: 'Не вышло',
};

type Props = {
  phase: CapturePhase;
  durationMs: number;
  /**
   * A shared value, so the wave can follow the voice without rendering this component again.
   */
  level: SharedValue<number>;
  message: string;
  /** While the panel is closing, its text is no news. */
  isClosing: boolean;
};

export function CaptureView({ phase, durationMs, level, message, isClosing }: Props) {
  const palette = useThemeColor();
  // At the limit, the dot and the wave still count as live, although the heading has changed.
  const isLive = phase === 'recording' || phase === 'limit';
  const hasFailed = phase === 'startError' || phase === 'sendError';
  const time = durationText(durationMs);
  // Null keeps the message from being announced. That applies while the microphone is in use, when
  // speech from a screen reader could end up in the recording, and while the panel closes.
  const heard = useSpoken(isClosing || isMicrophoneInUse(phase) ? null : message);

  return (
    <View style={styles.column}>
      <View style={styles.status}>
        <RecDot active={isLive} />
        <ThemedText variant="caption" style={[styles.statusText, { color: palette.muted }]}>
          {STATUS[phase].toUpperCase()}
        </ThemedText>
      </View>
      <ThemedText
        accessibilityLabel={`Записано ${time}`}
        maxFontSizeMultiplier={1.2}
        style={styles.timer}
      >
        {time}
      </ThemedText>
      <Wave size={WAVE} level={level} isLive={isLive} color={palette.ink} />
      <ThemedText
        {...heard}
        variant="subhead"
        style={[styles.message, hasFailed && { color: palette.danger }]}
      >
        {typesetSmall(message)}
      </ThemedText>
      <AllowMicrophone words={message} />
    </View>
  );
}

/**
 * Digits of equal width keep the timer from shifting sideways as it counts. The minimum height of
 * the message keeps the layout steady when the text gets shorter.
 */
const styles = StyleSheet.create({
  column: { alignItems: 'center', gap: spacing.md, paddingHorizontal: spacing.xl },
  status: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  statusText: { letterSpacing: 0.9 },
  timer: {
    fontFamily: fontFamily.displayBold,
    fontSize: 72,
    lineHeight: 84,
    fontVariant: ['tabular-nums'],
  },
  message: { minHeight: 36, textAlign: 'center' },
});
