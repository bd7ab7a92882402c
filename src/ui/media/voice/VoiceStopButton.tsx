/*
 * Draws the round button that ends, sends or retries a voice message. The phase alone decides its
 * colours, icon, spoken label and whether it can be pressed, through helpers shared with the row.
 * The press itself is left to the caller.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { radius, useThemeColor } from '@/design';
import { CheckIcon, RefreshIcon } from '@/design/icons';
import { useReadFirst } from '@/ui/spoken/useReadFirst';
import { useScreenReader } from '@/ui/spoken/useScreenReader';
import { PressScale } from '../../primitives/PressScale';
import {
  type InlinePhase,
  stopBusy,
  stopButtonLabel,
  stopHoney,
  stopIconKind,
} from './inlineVoice';

export function VoiceStopButton({ phase, onPress }: { phase: InlinePhase; onPress: () => void }) {
  const palette = useThemeColor();
  // Background and icon colour are chosen as a pair, so the icon keeps its contrast whichever fill
  // is used.
  const [fill, color] = stopHoney(phase)
    ? [palette.accent, palette.accentContrast]
    : [palette.ink, palette.labelContrast];
  const face = stopIconKind(phase);

  // Two hooks are called inside this markup. They must run on every render, so no early return may
  // be placed above it.
  return (
    <PressScale
      // Until then, Android may be asking for the microphone.
      ref={useReadFirst(phase === 'preparing' ? null : 'now')}
      to={0.92}
      accessibilityRole="button"
      accessibilityLabel={stopButtonLabel(phase, useScreenReader())}
      aria-busy={phase === 'sending'}
      disabled={stopBusy(phase)}
      onPress={onPress}
      style={[styles.button, { backgroundColor: fill }]}
    >
      {face === 'spinner' && <ActivityIndicator color={color} />}
      {face === 'check' && <CheckIcon size={20} color={color} />}
      {face === 'retry' && <RefreshIcon size={20} color={color} />}
      {face === 'stop' && <View style={[styles.square, { backgroundColor: color }]} />}
    </PressScale>
  );
}

/**
 * The size is fixed, so swapping the icon for a spinner does not move the row.
 */
const styles = StyleSheet.create({
  button: {
    width: 44,
    height: 44,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
  square: { width: 16, height: 16, borderRadius: 5 },
});
