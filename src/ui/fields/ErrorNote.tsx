/*
 * Shows one error message beside a coloured dot, fading in as it mounts. Where it stands decides
 * its frame: on the entry stage it is bare, elsewhere it gets a card with the surface colour.
 */
import { StyleSheet, View } from 'react-native';
import Animated, { FadeIn, ReduceMotion } from 'react-native-reanimated';
import { fontFamily, radius, useThemeColor } from '@/design';
import { useShowFormEnd } from '@/ui/screen/formScroll';
import { SpokenText } from '@/ui/spoken/SpokenText';
import { useEntryStage } from '@/ui/stage/EntryStageTheme';
import { typesetSmall } from '@/ui/typeset';

/** What went wrong and what to do about it. Announced to screen readers as soon as it appears. */
export function ErrorNote({ children }: { children: string }) {
  const { danger, label, surface } = useThemeColor();
  const isOnStage = useEntryStage();
  useShowFormEnd();

  // `ReduceMotion.Never` keeps the fade even when the system asks for less motion; only the
  // opacity changes, nothing moves.
  return (
    <Animated.View
      entering={FadeIn.duration(180).reduceMotion(ReduceMotion.Never)}
      style={[styles.note, isOnStage ? styles.bare : [styles.card, { backgroundColor: surface }]]}
    >
      <View style={[styles.dot, { backgroundColor: danger }]} />
      <SpokenText isAlert style={[styles.text, { color: label }]}>
        {typesetSmall(children)}
      </SpokenText>
    </Animated.View>
  );
}

/**
 * The dot's top margin of 6 puts its centre at 10 points, close to the middle of the first
 * 18-point line, so it stays beside that line when the text wraps.
 */
const styles = StyleSheet.create({
  note: { flexDirection: 'row', alignItems: 'flex-start', gap: 10 },
  bare: { paddingVertical: 4 },
  card: {
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderRadius: radius.card,
    borderCurve: 'continuous',
  },
  dot: { width: 8, height: 8, borderRadius: radius.full, marginTop: 6 },
  text: { flex: 1, fontSize: 13, lineHeight: 18, fontFamily: fontFamily.textMedium },
});
