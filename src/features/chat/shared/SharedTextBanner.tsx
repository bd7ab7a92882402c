/*
 * Shows the beginning of an offered text, with a button to insert it and a cross to dismiss it. It
 * keeps no state: both presses go straight to the callbacks, and the parent decides what happens
 * to the text.
 */
import { StyleSheet, View } from 'react-native';
import { radius, spacing, useThemeColor } from '@/design';
import { CloseIcon } from '@/design/icons';
import { Button } from '@/ui/primitives/Button';
import { PressScale } from '@/ui/primitives/PressScale';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { bannerText } from './bannerText';

/**
 * `text` is the whole text. It is shortened for display only, so `onAccept` gets no argument and
 * the parent inserts its own full copy.
 */
type Props = { text: string; onAccept: () => void; onDismiss: () => void };

export function SharedTextBanner({ text, onAccept, onDismiss }: Props) {
  const { surface, chevron, secondaryLabel } = useThemeColor();

  // Two limits apply to the text: `bannerText` cuts its length, and `numberOfLines` keeps the
  // banner low where even that wraps further, as with a large font. The cross is 18 wide, and
  // `hitSlop` adds 12 on each side, which gives 42 to touch. It has no text, so screen readers
  // depend on its label.
  return (
    <View style={[styles.banner, { backgroundColor: surface, borderColor: chevron }]}>
      <ThemedText variant="caption" numberOfLines={2} style={styles.text}>
        {bannerText(text)}
      </ThemedText>
      <Button title="Вставить" variant="soft" onPress={onAccept} style={styles.insert} />
      <PressScale
        to={0.92}
        hitSlop={12}
        accessibilityRole="button"
        accessibilityLabel="Убрать присланный текст"
        onPress={onDismiss}
      >
        <CloseIcon size={18} color={secondaryLabel} />
      </PressScale>
    </View>
  );
}

const styles = StyleSheet.create({
  banner: {
    // On top of the suggestions below, whose room for shadows overlaps it.
    zIndex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginHorizontal: spacing.md,
    paddingHorizontal: 12,
    paddingVertical: spacing.sm,
    borderWidth: 1,
    borderRadius: radius.md,
  },
  text: { flex: 1, fontStyle: 'italic' },
  insert: { minHeight: 40, paddingHorizontal: 14 },
});
