/*
 * Heads the bought section with its count and a link that clears it. Clearing takes two presses:
 * `useArmed` holds the armed state, and the link's text, colour and spoken label follow it.
 */
import { StyleSheet, Text, View } from 'react-native';
import { fontFamily, spacing, useThemeColor } from '@/design';
import { holdStill } from '@/ui/lists/useHeldStill';
import { Press } from '@/ui/primitives/Press';
import { TouchMargin } from '@/ui/primitives/TouchMargin';
import { SectionHeader } from '@/ui/screen/SectionHeader';
import { useArmed } from '@/ui/sheet/useArmed';
import { useSpoken } from '@/ui/spoken/useSpoken';

/**
 * Shared by the press area and `TouchMargin`, so that both describe the same area. With the link's
 * minimum height of 28 it makes 8 + 28 + 8 = 44.
 */
const SLOP = { top: 8, bottom: 8, left: 12, right: 12 };

export const BoughtHeader = ({ count, onClear }: { count: number; onClear: () => void }) => (
  <View style={styles.header}>
    <SectionHeader label={`КУПЛЕНО · ${count}`} trailing={<ClearLink onClear={onClear} />} />
  </View>
);

function ClearLink({ onClear }: { onClear: () => void }) {
  // `onClear` isn't called from here directly, only handed to `useArmed`.
  const { accentText, danger } = useThemeColor();
  const { isArmed, press } = useArmed(onClear);
  const ask = () => {
    // Right after a tick, the rows would move before the second press.
    holdStill();
    press();
  };
  // Null while unarmed, so the prompt is given only when the link starts waiting for the second
  // press.
  const heard = useSpoken(isArmed ? 'Нажми ещё раз, чтобы очистить купленное' : null);
  return (
    <Press
      accessibilityRole="button"
      accessibilityLabel={isArmed ? 'Точно очистить купленное' : 'Очистить купленное'}
      hitSlop={SLOP}
      onPress={ask}
      style={({ pressed }) => [styles.link, pressed && styles.pressed]}
    >
      <Text {...heard} style={[styles.label, { color: isArmed ? danger : accentText }]}>
        {isArmed ? 'Точно очистить?' : 'Очистить'}
      </Text>
      <TouchMargin hitSlop={SLOP} />
    </Press>
  );
}

const styles = StyleSheet.create({
  header: { paddingTop: 20, paddingBottom: spacing.sm },
  link: { minHeight: 28, justifyContent: 'center' },
  pressed: { opacity: 0.6 },
  label: { fontFamily: fontFamily.textSemi, fontSize: 13, lineHeight: 18 },
});
