/*
 * Draws the head of a member's card: a large dot in the member's colour, the name and the role.
 * The name's ref goes to both `useReadFirst` and `usePageStart`, which tie it to the spoken start
 * of the page. The role text also feeds `useSpokenChange`, whose props are spread on the line that
 * shows it.
 */
import { StyleSheet, type TextInstance, View } from 'react-native';
import type { FamilyMember } from '@/contracts/members';
import { memberColorByKey, memberPalette, radius, spacing, useThemeColor } from '@/design';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { Dot } from '@/ui/records/PersonDot';
import { Appear } from '@/ui/screen/Appear';
import { usePageStart } from '@/ui/spoken/pageStart';
import { useReadFirst } from '@/ui/spoken/useReadFirst';
import { useSpokenChange } from '@/ui/spoken/useSpokenChange';

const ROLES = { ADULT: 'Взрослый', CHILD: 'Ребёнок' };

export function MemberHero({ row, isOwn }: { row: FamilyMember; isOwn: boolean }) {
  const { secondaryLabel } = useThemeColor();
  const news = useSpokenChange(ROLES[row.role]);
  const name = useReadFirst<TextInstance>();
  usePageStart(name);
  // The halo adds two hex digits of alpha to this string, so it has to be a six-digit hex colour.
  // 26 in hex is 38 of 255, about 15% opacity.
  const color = memberColorByKey(memberPalette, row.colorKey);
  return (
    <Appear layout={false} style={styles.hero}>
      <View aria-hidden style={[styles.halo, { backgroundColor: `${color}26` }]}>
        <Dot name={row.displayName} color={color} size={92} />
      </View>
      <ThemedText ref={name} variant="title" accessibilityRole="header" style={styles.name}>
        {row.displayName}
      </ThemedText>
      <ThemedText {...news} variant="bodyMedium" style={{ color: secondaryLabel }}>
        {isOwn ? `${ROLES[row.role]} · это ты` : ROLES[row.role]}
      </ThemedText>
    </Appear>
  );
}

const styles = StyleSheet.create({
  // The header above it has only the back button.
  hero: { alignItems: 'center', gap: spacing.xs, marginTop: -spacing.md },
  halo: { padding: 10, marginBottom: spacing.sm, borderRadius: radius.full },
  name: { maxWidth: '100%', textAlign: 'center' },
});
