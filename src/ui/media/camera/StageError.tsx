/*
 * Lays an error message over the camera stage, at a height the caller chooses, and lets touches
 * through to what lies beneath.
 */
import { StyleSheet, View } from 'react-native';
import { radius, spacing, useThemeColor } from '@/design';
import { SpokenText } from '@/ui/spoken/SpokenText';
import { typesetSmall } from '../../typeset';

/** Has a background of its own: red letters would be unreadable on many photos. */
export function StageError({ text, bottom }: { text: string; bottom: number }) {
  const { danger, surface } = useThemeColor();
  return (
    <View pointerEvents="none" style={[styles.place, { bottom }]}>
      <SpokenText
        variant="subhead"
        isAlert
        style={[styles.text, { color: danger, backgroundColor: surface }]}
      >
        {typesetSmall(text)}
      </SpokenText>
    </View>
  );
}

/**
 * Left and right together span the stage, while the centred alignment keeps the coloured box only
 * as wide as its text.
 */
const styles = StyleSheet.create({
  place: { position: 'absolute', left: spacing.sm, right: spacing.sm, alignItems: 'center' },
  text: {
    textAlign: 'center',
    paddingHorizontal: 12,
    paddingVertical: 6,
    borderRadius: radius.lg,
  },
});
