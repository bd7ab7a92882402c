import { useIsFocused } from 'expo-router';
import { StatusBar } from 'expo-status-bar';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Family, FamilyMember } from '@/contracts/members';
import { useSession } from '@/data/session/SessionProvider';
import { spacing, useThemeColor } from '@/design';
import { useNow } from '@/time/useNow';
import { FLOATING_BAR_CLEARANCE } from '@/ui/barMetrics';
import { SkeletonList } from '@/ui/states/SkeletonList';
import { SkyBackdrop, useSky } from '@/ui/states/Sky';
import { FamilyHeader } from './FamilyHeader';
import { MemberAvatars } from './MemberAvatars';
import { FAMILY_SECTIONS } from './sections';

const SKY_HEIGHT = 280;

export function FamilyScreen() {
  const { member, family } = useSession();
  const { background } = useThemeColor();
  const { top } = useSafeAreaInsets();

  return (
    <View style={[styles.screen, { backgroundColor: background }]}>
      {member && family ? (
        <FamilyPage member={member} family={family} />
      ) : (
        <SkeletonList rows={4} style={{ margin: spacing.md, marginTop: top + 18 }} />
      )}
    </View>
  );
}

function FamilyPage({ member, family }: { member: FamilyMember; family: Family }) {
  const sky = useSky(useNow().getHours());
  const { top } = useSafeAreaInsets();
  const isInFront = useIsFocused();
  const isAdult = member.role === 'ADULT';

  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={[styles.page, { paddingTop: top + 18 }]}
    >
      <SkyBackdrop look={sky} height={top + SKY_HEIGHT} />
      {sky.dark && isInFront && <StatusBar style="light" />}
      <FamilyHeader family={family} isAdult={isAdult} sky={sky} />
      <MemberAvatars members={family.members} ownId={member.id} sky={sky} />
      <View style={styles.body}>
        {FAMILY_SECTIONS.map((section) => (
          <section.View key={section.key} isAdult={isAdult} />
        ))}
      </View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  page: { paddingBottom: FLOATING_BAR_CLEARANCE, gap: 20 },
  body: { paddingHorizontal: spacing.md, gap: 20 },
});
