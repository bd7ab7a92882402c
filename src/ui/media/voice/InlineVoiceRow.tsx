/*
 * Lays out a running voice message as one row: a cross to cancel, the elapsed time, the wave and
 * the stop button. The phase and the two actions come from the voice object, the length and the
 * loudness from the recorder. The length is read as state and redraws the row, while the loudness
 * goes to the wave as a shared value that drives the bars directly.
 */
import { StyleSheet, View } from 'react-native';
import { accentStroke, fontFamily, spacing, useAppearance } from '@/design';
import { CloseIcon } from '@/design/icons';
import { Press } from '@/ui/primitives/Press';
import { ThemedText } from '../../primitives/ThemedText';
import { durationText, finishBlocked } from './inlineVoice';
import { RecDot } from './RecDot';
import type { InlineVoice } from './useInlineVoice';
import { useRecorderState, type VoiceRecorder } from './useVoiceRecorder';
import { VoiceStopButton } from './VoiceStopButton';
import { Wave } from './Wave';

/**
 * Sixteen bars of 3 with fifteen gaps of 3 take 93 in width.
 */
const MINI_WAVE = { bars: 16, gap: 3, width: 3, min: 4, max: 22 };

type Props = { voice: InlineVoice; recorder: VoiceRecorder };

/** Replaces an input's text field while a voice message is recorded there. */
export function InlineVoiceRow({ voice: { phase, finish, cancel }, recorder }: Props) {
  const { palette, scheme, prefs } = useAppearance();
  const time = durationText(useRecorderState(recorder).durationMs);

  // When finishing is blocked, an empty box of the same size replaces the cross, so the timer does
  // not jump. At the limit the dot still blinks although the wave already lies flat.
  return (
    <View style={styles.row}>
      {finishBlocked(phase) ? (
        <View style={styles.cancel} />
      ) : (
        <Press
          accessibilityRole="button"
          accessibilityLabel="Отменить запись"
          onPress={cancel}
          style={styles.cancel}
        >
          <CloseIcon size={22} color={palette.tertiaryLabel} />
        </Press>
      )}
      <View accessible accessibilityLabel={`Записано ${time}`} style={styles.timer}>
        <RecDot active={phase === 'recording' || phase === 'limit'} />
        <ThemedText style={styles.time}>{time}</ThemedText>
      </View>
      <View style={styles.wave}>
        <Wave
          size={MINI_WAVE}
          level={recorder.level}
          isLive={phase === 'recording'}
          color={scheme === 'dark' ? palette.accent : accentStroke(prefs.accent)}
        />
      </View>
      {phase !== 'idle' && <VoiceStopButton phase={phase} onPress={finish} />}
    </View>
  );
}

/**
 * Digits of equal width and a minimum width keep the wave from shifting as the seconds change. In
 * a narrow field the wave is clipped instead of pushing the stop button out.
 */
const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  cancel: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  timer: { minWidth: 64, flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  time: {
    fontFamily: fontFamily.displayBold,
    fontSize: 17,
    lineHeight: 22,
    fontVariant: ['tabular-nums'],
  },
  wave: { flex: 1, overflow: 'hidden' },
});
