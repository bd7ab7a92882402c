/*
 * Draws the member's own dot inside a ring, as a button that leads to the settings. One flag
 * decides both the attention mark and the spoken label, so what is seen and what is heard agree.
 * The ring's colour comes from the caller, and the mark's border reuses it.
 */
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import type { FamilyMember } from '@/contracts/members';
import { accountNeedsAttention } from '@/data/family/accountNeedsAttention';
import { memberColorByKey, memberPalette, radius, useThemeColor } from '@/design';
import { PressScale } from '@/ui/primitives/PressScale';
import { Dot } from '@/ui/records/PersonDot';
import { settingsRoutes } from '@/ui/settings/settingsRoutes';

/**
 * The outer size, ring included. The ring is padding, so the dot inside gets 40 − 2 · 2 = 36
 * points.
 */
const SIZE = 40;
const RING = 2;

/** Opens the settings. A dot shows that the account needs attention. */
export function SelfAvatar({ self, ring }: { self: FamilyMember; ring: string }) {
  const { danger } = useThemeColor();
  // The label words this as an unconfirmed mail address, so the check and that text have to change
  // together.
  const isUrgent = accountNeedsAttention(self);

  return (
    <PressScale
      accessibilityRole="button"
      accessibilityLabel={isUrgent ? 'Я и настройки: почта не подтверждена' : 'Я и настройки'}
      hitSlop={8}
      onPress={() => router.navigate(settingsRoutes.hub)}
      style={styles.button}
    >
      <View style={[styles.ring, { backgroundColor: ring }]}>
        <Dot
          name={self.displayName}
          color={memberColorByKey(memberPalette, self.colorKey)}
          size={SIZE - 2 * RING}
          style={styles.letter}
        />
        {isUrgent && (
          <View style={[styles.attention, { backgroundColor: danger, borderColor: ring }]} />
        )}
      </View>
    </PressScale>
  );
}

/**
 * The button is at least 44 points high although the ring has only 40. The attention mark sticks
 * out two points to the right, and its border sets it off from the dot.
 */
const styles = StyleSheet.create({
  button: { minHeight: 44 },
  ring: { width: SIZE, height: SIZE, borderRadius: radius.full, padding: RING },
  letter: { fontSize: 17 },
  attention: {
    position: 'absolute',
    top: 2,
    right: -2,
    width: 12,
    height: 12,
    borderRadius: radius.full,
    borderWidth: 2,
  },
});
