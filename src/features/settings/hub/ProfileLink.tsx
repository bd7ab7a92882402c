/*
 * Draws the member's own card at the top of the settings hub and opens the profile when pressed.
 * The whole row is one button: `usePressed` supplies both the handlers spread onto it and the flag
 * that tints its background while a finger is down.
 */
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import type { FamilyMember } from '@/contracts/members';
import { memberColorByKey, memberPalette, spacing, useThemeColor } from '@/design';
import { Glyph } from '@/design/icons';
import { Press } from '@/ui/primitives/Press';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { PersonDot } from '@/ui/records/PersonDot';
import { Appear } from '@/ui/screen/Appear';
import { GroupCard } from '@/ui/sheet/kit/GroupCard';
import { typesetSmall } from '@/ui/typeset';
import { usePressed } from '@/ui/usePressed';

export function ProfileLink({ member }: { member: FamilyMember }) {
  const palette = useThemeColor();
  const { pressed, pressHandlers } = usePressed();
  // The name is used three times: in the dot, as the heading and in the spoken label. The label
  // leaves out the subtitle, so a screen reader hears just the destination and the name.
  const { displayName, colorKey } = member;

  return (
    <Appear layout={false}>
      <GroupCard>
        <Press
          {...pressHandlers}
          accessibilityRole="button"
          accessibilityLabel={`Профиль: ${displayName}`}
          onPress={() => router.push('/profile')}
          style={[styles.row, pressed && { backgroundColor: palette.track }]}
        >
          <PersonDot
            name={displayName}
            color={memberColorByKey(memberPalette, colorKey)}
            size={56}
          />
          <View style={styles.texts}>
            <ThemedText variant="heading" numberOfLines={1}>
              {displayName}
            </ThemedText>
            <ThemedText variant="subhead">
              {typesetSmall('Имя, цвет, как зовут в сообщениях')}
            </ThemedText>
          </View>
          <Glyph name="chevron-right" size={22} color={palette.chevron} />
        </Press>
      </GroupCard>
    </Appear>
  );
}

/**
 * `flex: 1` with `minWidth: 0` lets the text column shrink below its natural width, so a long name
 * is cut to one line instead of pushing the chevron out of the row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: spacing.md },
  texts: { flex: 1, minWidth: 0, gap: 2 },
});
