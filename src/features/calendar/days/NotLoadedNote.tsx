import { StyleSheet, Text, View } from 'react-native';
import { fontFamily, radius, shadows, useThemeColor } from '@/design';

/**
 * Without its records a month looks free, and the agenda, which says what went wrong, lies under
 * the bar on most phones. A screen reader hears it from each day.
 */
export function NotLoadedNote() {
  const { surface, glassRim, label } = useThemeColor();
  return (
    <View
      aria-hidden
      pointerEvents="none"
      style={[styles.note, { backgroundColor: surface, borderColor: glassRim }]}
    >
      <Text maxFontSizeMultiplier={1.15} style={[styles.words, { color: label }]}>
        Записи не загрузились
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  note: {
    position: 'absolute',
    // Under the third week's numbers, so that it hides none.
    top: 178,
    alignSelf: 'center',
    paddingVertical: 7,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderRadius: radius.full,
    ...shadows.raised,
  },
  words: { fontFamily: fontFamily.textSemi, fontSize: 13, lineHeight: 17 },
});
