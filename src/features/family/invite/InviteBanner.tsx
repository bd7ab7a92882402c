/*
 * Draws the banner that invites people to the family, with one button whose action depends on
 * needsVerify. An adult who still has to confirm their email sees a line saying so, and is taken
 * to do it by the same button. The parent keeps the state and gets a ref to the button.
 */
import type { Ref } from 'react';
import { StyleSheet, Text, View, type ViewInstance } from 'react-native';
import { fontFamily, radius, spacing, text, useThemeColor } from '@/design';
import { PressScale } from '@/ui/primitives/PressScale';
import { typesetSmall } from '@/ui/typeset';

type Props = {
  /** Of the button. */
  ref: Ref<ViewInstance>;
  /**
   * Chooses between onVerify and onPress, and also changes the spoken label, since the visible
   * explanation is hidden from screen readers.
   */
  needsVerify: boolean;
  busy: boolean;
  onPress: () => void;
  onVerify: () => void;
};

export function InviteBanner({ ref, needsVerify, busy, onPress, onVerify }: Props) {
  const { ink, labelContrast, accent, accentContrast } = useThemeColor();

  // Only busy disables the button. With needsVerify it is faded too but must stay pressable,
  // because it is the way to the confirmation.
  return (
    <View style={[styles.banner, { backgroundColor: ink }]}>
      {/* Screen readers get it all from the button. */}
      <View aria-hidden style={styles.texts}>
        <Text style={[styles.title, { color: labelContrast }]}>Позвать в семью</Text>
        {needsVerify && (
          <Text style={[text.subhead, styles.line, { color: labelContrast }]}>
            {typesetSmall('Сначала подтверди почту («Вход и устройства») — код появится после')}
          </Text>
        )}
      </View>
      <PressScale
        ref={ref}
        haptic
        accessibilityRole="button"
        accessibilityLabel={
          needsVerify ? 'Позвать в семью: сначала подтверди почту' : 'Позвать в семью'
        }
        aria-disabled={busy}
        disabled={busy}
        onPress={needsVerify ? onVerify : onPress}
        style={[styles.button, { backgroundColor: accent }, (busy || needsVerify) && styles.idle]}
      >
        <Text style={[styles.label, { color: accentContrast }]}>Позвать</Text>
      </PressScale>
    </View>
  );
}

/**
 * The texts take the width that the button leaves, so the explanation wraps beside it.
 */
const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: spacing.md,
    paddingVertical: 14,
    borderRadius: radius.group,
    borderCurve: 'continuous',
  },
  texts: { flex: 1, gap: spacing.xs },
  title: { fontSize: 17, lineHeight: 22, fontFamily: fontFamily.displaySemi },
  line: { opacity: 0.75 },
  button: {
    minHeight: 44,
    paddingHorizontal: 18,
    borderRadius: radius.full,
    justifyContent: 'center',
  },
  idle: { opacity: 0.5 },
  label: { fontSize: 15, lineHeight: 20, fontFamily: fontFamily.textBold },
});
