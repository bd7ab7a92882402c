/*
 * Builds the family tab from the session: a skeleton until both the member and the family are
 * there, then the page. The page picks its sky by the hour and lays the header, the avatars, the
 * adults' part and the listed sections over it. The role is read once in FamilyPage and passed
 * down as isAdult.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Family, FamilyMember } from '@/contracts/members';
import { useSession } from '@/data/session/SessionProvider';
import { useFreshMe } from '@/data/session/useFreshMe';
import { spacing, useThemeColor } from '@/design';
import { useNow } from '@/time/useNow';
import { SkeletonList } from '@/ui/states/SkeletonList';
import { SkyBackdrop, useSky } from '@/ui/states/Sky';
import { Admission } from './Admission';
import { FamilyHeader } from './FamilyHeader';
import { FamilyScroll } from './FamilyScroll';
import { MemberAvatars } from './MemberAvatars';
import { FAMILY_SECTIONS } from './sections';

/**
 * Without the top inset, which is added where the backdrop is drawn, so the same amount of sky
 * shows below the status bar on different phones.
 */
const SKY_HEIGHT = 280;

export function FamilyScreen() {
  const { member, family } = useSession();
  const { background } = useThemeColor();
  const { top } = useSafeAreaInsets();

  // Called before the choice between skeleton and page, so it runs in both cases.
  useFreshMe();

  // The key remounts the page when another member signs in, so an open form or sheet isn't carried
  // over to them. The skeleton and the page both start at top + 18, which keeps the content from
  // shifting when one replaces the other.
  return (
    <View style={[styles.screen, { backgroundColor: background }]}>
      {member && family ? (
        <FamilyPage key={member.id} member={member} family={family} />
      ) : (
        <SkeletonList rows={4} style={{ margin: spacing.md, marginTop: top + 18 }} />
      )}
    </View>
  );
}

function FamilyPage({ member, family }: { member: FamilyMember; family: Family }) {
  const sky = useSky(useNow().getHours());
  const { top } = useSafeAreaInsets();
  const isAdult = member.role === 'ADULT';

  // The backdrop comes first so that the later siblings are painted over it. Admission is for
  // adults, but the sections are rendered for children too and get isAdult to adapt themselves.
  return (
    <FamilyScroll>
      <View style={[styles.page, { paddingTop: top + 18 }]}>
        <SkyBackdrop look={sky} height={top + SKY_HEIGHT} />
        <FamilyHeader family={family} isAdult={isAdult} sky={sky} />
        <MemberAvatars members={family.members} ownId={member.id} sky={sky} />
        <View style={styles.body}>
          {isAdult && <Admission member={member} family={family} />}
          {FAMILY_SECTIONS.map((section) => (
            <section.View key={section.key} isAdult={isAdult} />
          ))}
        </View>
      </View>
    </FamilyScroll>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  page: { gap: 20 },
  body: { paddingHorizontal: spacing.md, gap: 20 },
});
