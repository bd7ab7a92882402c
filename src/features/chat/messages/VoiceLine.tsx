import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { fontFamily, radius, useThemeColor } from '@/design';
import { MicIcon } from '@/design/icons';
import { durationText } from '@/ui/media/voice/inlineVoice';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { waveHeights } from './waveHeights';

const WAVE_HEIGHT = 24;
const BAR = 3;
const GAP = 2.5;

type Props = { id: string; durationSec?: number; hint?: string };

/** A voice message. Labelled here: on the bubble, the label would replace the text below. */
export function VoiceLine({ id, durationSec, hint }: Props) {
  const { accent, accentContrast, labelContrast } = useThemeColor();
  const length = durationSec === undefined ? null : durationText(durationSec * 1000);

  return (
    <View
      accessible
      accessibilityRole="image"
      accessibilityHint={hint}
      accessibilityLabel={length ? `Голосовое, ${length}` : 'Голосовое'}
      style={styles.line}
    >
      <View style={[styles.disc, { backgroundColor: accent }]}>
        <MicIcon size={16} color={accentContrast} />
      </View>
      <Wave heights={waveHeights(id)} color={labelContrast} />
      {length && (
        <ThemedText style={[styles.length, { color: labelContrast }]}>{length}</ThemedText>
      )}
    </View>
  );
}

/** One path for all bars: a view for each would be the largest part of a bubble's cost. */
function Wave({ heights, color }: { heights: number[]; color: string }) {
  // The round line caps complete a bar's height.
  const bars = heights.map((height, at) => {
    const length = height - BAR;
    return `M${at * (BAR + GAP) + BAR / 2} ${(WAVE_HEIGHT - length) / 2}v${length}`;
  });
  // Rounded up, because a width rounded down would cut off the last bar.
  const width = Math.ceil(heights.length * (BAR + GAP) - GAP);
  return (
    <Svg width={width} height={WAVE_HEIGHT} style={styles.wave} aria-hidden>
      <Path
        d={bars.join('')}
        stroke={color}
        strokeOpacity={0.9}
        strokeWidth={BAR}
        strokeLinecap="round"
      />
    </Svg>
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
  wave: { flexShrink: 0 },
  length: { fontSize: 12, lineHeight: 16, fontFamily: fontFamily.displaySemi },
});
