import { StyleSheet, View } from 'react-native';
import type { FamilyMember } from '@/contracts/members';
import { memberColorByKey, memberPalette, radius, spacing, useThemeColor } from '@/design';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { Avatar } from '@/ui/settings';
import { SettingsAppear } from '@/ui/settings/SettingsAppear';

export function ProfileHero({ member }: { member: FamilyMember }) {
  const { ink, labelContrast, accentSoft, label } = useThemeColor();
  const isChild = member.role === 'CHILD';
  const [fill, color] = isChild ? [accentSoft, label] : [ink, labelContrast];

  return (
    <SettingsAppear style={styles.hero}>
      <Avatar
        name={member.displayName}
        color={memberColorByKey(memberPalette, member.colorKey)}
        size={72}
      />
      <ThemedText variant="title" numberOfLines={1}>
        {member.displayName}
      </ThemedText>
      <View style={[styles.role, { backgroundColor: fill }]}>
        <ThemedText variant="subhead" style={{ color }}>
          {isChild ? 'Ребёнок' : 'Взрослый'}
        </ThemedText>
      </View>
    </SettingsAppear>
  );
}

const styles = StyleSheet.create({
  hero: { alignItems: 'center', gap: spacing.sm },
  role: { paddingHorizontal: 12, paddingVertical: 4, borderRadius: radius.full },
});
