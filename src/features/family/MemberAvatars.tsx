/*
 * Shows the family's members as a row of coloured circles with names, which scrolls sideways.
 * Pressing one opens that member's card, and the viewer's own is marked in the text, the weight
 * and the spoken label. The sizes below depend on one another, so the row's padding and the names'
 * width are derived from them.
 */
import { router } from 'expo-router';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import type { FamilyMember } from '@/contracts/members';
import {
  fontFamily,
  memberColorByKey,
  memberPalette,
  radius,
  type SkyLook,
  spacing,
} from '@/design';
import { PressScale } from '@/ui/primitives/PressScale';
import { Dot } from '@/ui/records/PersonDot';
import { memberRoute } from '@/ui/screen/cardRoutes';

/**
 * The width of one place in the row. It is 8 more than the circle, which leaves 4 free on either
 * side.
 */
const ITEM = 74;
const GAP = spacing.sm;
const CIRCLE = 66;
/**
 * The ring is the padding around the dot, so the dot itself is 66 - 2 × 3 = 60.
 */
const RING = 3;

type Props = { members: readonly FamilyMember[]; ownId: string; sky: SkyLook };

export function MemberAvatars({ members, ownId, sky }: Props) {
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={styles.row}
    >
      {members.map((member) => (
        <MemberAvatarItem key={member.id} member={member} isOwn={member.id === ownId} sky={sky} />
      ))}
    </ScrollView>
  );
}

type ItemProps = { member: FamilyMember; isOwn: boolean; sky: SkyLook };

function MemberAvatarItem({ member: { id, displayName, colorKey, role }, isOwn, sky }: ItemProps) {
  // The no-break space keeps the dot and «ты» together on one line. The ordinary space before them
  // also matches the test for numberOfLines, so the viewer's own name may take two lines even if
  // it is a single word.
  const name = isOwn ? `${displayName} ·\u00A0ты` : displayName;
  return (
    <PressScale
      to={0.94}
      accessibilityRole="button"
      accessibilityLabel={isOwn ? 'Моя карточка' : `Открыть карточку: ${displayName}`}
      accessibilityHint={role === 'CHILD' ? 'Ребёнок' : undefined}
      onPress={() => router.navigate(memberRoute(id))}
      style={styles.item}
    >
      <View style={[styles.ring, { backgroundColor: sky.ring }]}>
        <Dot
          name={displayName}
          color={memberColorByKey(memberPalette, colorKey)}
          size={CIRCLE - 2 * RING}
        />
      </View>
      <Text
        // One long word is better cut short than broken in two.
        numberOfLines={/[ -]/.test(name) ? 2 : 1}
        maxFontSizeMultiplier={1.2}
        style={[styles.name, isOwn && styles.ownName, { color: sky.ink }]}
      >
        {name}
      </Text>
    </PressScale>
  );
}

/**
 * A name is wider than its item by GAP and centred, so it reaches GAP / 2 into the gap on each
 * side. Neighbouring names can therefore touch but not overlap. Widening the names further would
 * break that.
 */
const styles = StyleSheet.create({
  // The first circle is right below the first letter of the family's name.
  row: { paddingHorizontal: spacing.md - (ITEM - CIRCLE) / 2, gap: GAP },
  item: { width: ITEM, alignItems: 'center', gap: 6 },
  ring: { padding: RING, borderRadius: radius.full },
  name: {
    // «Максимилиан» needs the gaps beside its circle.
    width: ITEM + GAP,
    maxWidth: ITEM + GAP,
    fontSize: 11.5,
    lineHeight: 16,
    fontFamily: fontFamily.textSemi,
    textAlign: 'center',
  },
  ownName: { fontFamily: fontFamily.textHeavy },
});
