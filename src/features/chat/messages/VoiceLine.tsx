import { StyleSheet, View } from 'react-native';
import { fontFamily, radius, useThemeColor } from '@/design';
import { MicIcon } from '@/design/icons';
import { durationText } from '@/ui/media/voice/inlineVoice';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { waveHeights } from './waveHeights';

type Props = { id: string; durationSec?: number };

/** A recording in its bubble. It carries the name: on the bubble that would hide the words below. */
export function VoiceLine({ id, durationSec }: Props) {
  const { accent, accentContrast, labelContrast } = useThemeColor();
  const length = durationSec === undefined ? null : durationText(durationSec * 1000);

  return (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel={length ? `Голосовое, ${length}` : 'Голосовое'}
      style={styles.line}
    >
      <View style={[styles.disc, { backgroundColor: accent }]}>
        <MicIcon size={16} color={accentContrast} />
      </View>
      <View aria-hidden style={styles.wave}>
        {waveHeights(id).map((height, bar) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the bars never change places.
          <View key={bar} style={[styles.bar, { height, backgroundColor: labelContrast }]} />
        ))}
      </View>
      {length && (
        <ThemedText style={[styles.length, { color: labelContrast }]}>{length}</ThemedText>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  disc: {
    width: 30,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.full,
  },
  wave: { height: 24, flexDirection: 'row', alignItems: 'center', gap: 2.5 },
  bar: { width: 3, borderRadius: 2, opacity: 0.9 },
  length: { fontSize: 12, lineHeight: 16, fontFamily: fontFamily.displaySemi },
});
