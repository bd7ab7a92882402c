import { StyleSheet, Text, View } from 'react-native';
import { fontFamily, radius, shadows, useThemeColor } from '@/design';

/**
 * Without records a month looks free, and on most phones the agenda with the error message is
 * hidden under the tab bar. Screen readers say it with each day instead.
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
    // Below the numbers of the third week, so that it covers none.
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
