/*
 * Heads the profile with the member's avatar, name and role. The avatar takes the member's
 * calendar colour, while the badge colours depend on the role alone.
 */
import { StyleSheet, View } from 'react-native';
import type { FamilyMember } from '@/contracts/members';
import { memberColorByKey, memberPalette, radius, spacing, useThemeColor } from '@/design';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { PersonDot } from '@/ui/records/PersonDot';
import { Appear } from '@/ui/screen/Appear';

export function ProfileHero({ member }: { member: FamilyMember }) {
  const { ink, labelContrast, accentSoft, label } = useThemeColor();
  // Any role other than `CHILD` reads «Взрослый».
  const isChild = member.role === 'CHILD';
  // Background and text colour are chosen as a pair, so the text keeps the colour meant for its
  // background.
  const [fill, color] = isChild ? [accentSoft, label] : [ink, labelContrast];

  // The avatar is hidden from screen readers, because the name is there as text right below it.
  return (
    <Appear layout={false} style={styles.hero}>
      <View aria-hidden>
        <PersonDot
          name={member.displayName}
          color={memberColorByKey(memberPalette, member.colorKey)}
          size={72}
        />
      </View>
      <ThemedText variant="title" numberOfLines={1}>
        {member.displayName}
      </ThemedText>
      <View style={[styles.role, { backgroundColor: fill }]}>
        <ThemedText variant="subhead" style={{ color }}>
          {isChild ? 'Ребёнок' : 'Взрослый'}
        </ThemedText>
      </View>
    </Appear>
  );
}

const styles = StyleSheet.create({
  hero: { alignItems: 'center', gap: spacing.sm },
  role: { paddingHorizontal: 12, paddingVertical: 4, borderRadius: radius.full },
});
