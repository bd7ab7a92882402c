/*
 * Shows a back button, a one-line title and an optional element at the right. The title is also
 * where a screen reader starts: a single ref joins the visible text to both hooks that deal with
 * reading the page.
 */
import type { ReactNode } from 'react';
import { StyleSheet, type TextInstance, View } from 'react-native';
import { fontFamily, radius, useThemeColor } from '@/design';
import { Glyph } from '@/design/icons';
import { Press } from '@/ui/primitives/Press';
import { usePageStart } from '@/ui/spoken/pageStart';
import { TextWithNews } from '@/ui/spoken/TextWithNews';
import { useReadFirst } from '@/ui/spoken/useReadFirst';
import { usePressed } from '@/ui/usePressed';

type Props = { title: string; onBack: () => void; right?: ReactNode };

export function ScreenHeader({ title, onBack, right }: Props) {
  const palette = useThemeColor();
  const { pressed, pressHandlers } = usePressed();
  // An empty title, as before a name has loaded, passes null to both hooks, which still run on
  // every render as hooks must. The text also has no header role until there is something to read.
  const heading = useReadFirst<TextInstance>(title ? 'opened' : null);
  usePageStart(title ? heading : null);

  // The button holds only a glyph, so its label is all that a screen reader can say. With 8 points
  // of `hitSlop` on each side, its 44 points answer to touches over 60.
  return (
    <View style={styles.header}>
      <Press
        {...pressHandlers}
        accessibilityRole="button"
        accessibilityLabel="Назад"
        hitSlop={8}
        onPress={onBack}
        style={[styles.back, { backgroundColor: palette.surface }, pressed && styles.pressed]}
      >
        <Glyph name="chevron-left" size={20} color={palette.label} />
      </Press>
      <TextWithNews
        ref={heading}
        accessibilityRole={title ? 'header' : undefined}
        numberOfLines={1}
        style={[styles.title, { color: palette.label }]}
      >
        {title}
      </TextWithNews>
      {right}
    </View>
  );
}

/**
 * The title's `flex: 1` takes the free width, which pushes `right` to the edge and cuts a long
 * title short instead of squeezing the button.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  back: {
    width: 44,
    height: 44,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
  pressed: { opacity: 0.7 },
  title: { flex: 1, fontSize: 17, lineHeight: 22, fontFamily: fontFamily.textBold },
});
