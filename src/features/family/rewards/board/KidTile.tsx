/*
 * Sums up one child on a pressable tile: ring and star balance on top, then the name and a status
 * line. All of it is derived on each render from the family's overview and checks, so the tile
 * holds no state of its own. A press opens the route for that member.
 */
import { router } from 'expo-router';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import type { CalendarEntry } from '@/contracts/calendar';
import type { FamilyMember } from '@/contracts/members';
import type { RewardsOverview } from '@/contracts/rewards';
import { starsLabel } from '@/contracts/starWording';
import { balanceOf } from '@/data/records/rewardRules';
import { fontFamily, radius, useThemeColor } from '@/design';
import { PressScale } from '@/ui/primitives/PressScale';
import { GoalRing } from '@/ui/rewards/GoalRing';
import { tileShape } from '@/ui/rewards/TileGrid';
import { memberRoute } from '@/ui/screen/cardRoutes';
import { LiveBalance } from '../LiveBalance';
import { kidStatus, savingOf } from '../savings';

/** On a narrower phone, a large badge doesn't fit beside the ring. Siblings get the same size. */
const roomyWidth = ({ balances }: RewardsOverview) =>
  balances.some(({ stars }) => String(stars).length > 2) ? 375 : 360;

type Props = {
  kid: FamilyMember;
  overview: RewardsOverview;
  /** The family's tasks that await a check. */
  checks: readonly CalendarEntry[];
};

export function KidTile({ kid, overview, checks }: Props) {
  const palette = useThemeColor();
  // Decides the badge size together with `roomyWidth`. At a width of 360 the badge is large while
  // every balance has at most two digits, but one sibling with 120 stars raises the limit to 375,
  // and the badge turns small on all the tiles.
  const { width } = useWindowDimensions();
  const { id, displayName } = kid;
  const stars = balanceOf(overview, id);
  // The checks cover the whole family, so they are narrowed to this child. A task with two
  // children counts on both of their tiles.
  const toCheck = checks.filter(({ participantIds }) => participantIds.includes(id)).length;
  const status = kidStatus(overview, id, toCheck);
  // The count that goes into the status wording also sets its colour and weight, so the line is
  // accented and bold exactly when something waits for a check.
  const statusColor = toCheck > 0 ? palette.accentText : palette.secondaryLabel;

  const openCard = () => router.push(memberRoute(id));

  // A child without a saving gives the ring a null share, which is kept distinct from a share of
  // zero.
  return (
    <View style={tileShape.cell}>
      <PressScale
        accessibilityRole="button"
        accessibilityLabel={`${displayName}: ${starsLabel(stars)}, ${status}`}
        onPress={openCard}
        style={[styles.tile, { backgroundColor: palette.surface }]}
      >
        <View style={styles.head}>
          <GoalRing member={kid} share={savingOf(overview, id)?.share ?? null} />
          <LiveBalance count={stars} size={width < roomyWidth(overview) ? 'small' : 'large'} />
        </View>
        <Text numberOfLines={1} style={[styles.name, { color: palette.label }]}>
          {displayName}
        </Text>
        <Text
          numberOfLines={2}
          style={[styles.status, toCheck > 0 && styles.calling, { color: statusColor }]}
        >
          {status}
        </Text>
      </PressScale>
    </View>
  );
}

const styles = StyleSheet.create({
  tile: { flexGrow: 1, padding: 12, gap: 2, borderRadius: radius.group, borderCurve: 'continuous' },
  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    rowGap: 6,
    marginBottom: 8,
  },
  name: { fontFamily: fontFamily.textBold, fontSize: 17, lineHeight: 22 },
  status: { fontFamily: fontFamily.textMedium, fontSize: 13, lineHeight: 17 },
  calling: { fontFamily: fontFamily.textBold },
});
