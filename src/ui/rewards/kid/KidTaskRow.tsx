/*
 * Shows one task to a child, with a large check box in front, a line of details and the stars it
 * earns. The row has two separate actions: the box ticks the task, and a press elsewhere opens it.
 * `KidCheck` stops its press from bubbling, which keeps the two apart. Everything but `now` is
 * handed on to the box unchanged.
 */
import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';
import { awaitsCheck } from '@/contracts/rules/awaitsCheck';
import { starsLabel } from '@/contracts/starWording';
import { useMembers } from '@/data/session/useMembers';
import { useZoneHere } from '@/data/stores/useZoneHere';
import { fontFamily, spacing, useThemeColor } from '@/design';
import { RepeatIcon } from '@/design/icons';
import { RecordRow } from '@/ui/records/RecordRow';
import { recordRoute } from '@/ui/screen/cardRoutes';
import { StarBadge } from '../StarBadge';
import { KidCheck, type KidCheckProps } from './KidCheck';
import { type KidTaskMeta, kidTaskMeta } from './kidWording';

export function KidTaskRow({ now, ...check }: KidCheckProps & { now: Date }) {
  const { task } = check;
  const author = useMembers().get(task.authorId ?? '');
  // Can be empty, in which case the row has no details line and the hint leaves it out.
  const meta = kidTaskMeta(task, author, now, useZoneHere());
  // A reward of 0 shows no badge, and `filter(Boolean)` drops it from the hint, so no stray "0" is
  // read out.
  const stars = task.rewardStars;

  return (
    <RecordRow
      size="large"
      title={task.title}
      titleLines={2}
      lead={<KidCheck {...check} />}
      metaSlot={meta && <MetaLine {...meta} isWaiting={awaitsCheck(task)} />}
      trailing={stars ? <StarBadge count={stars} size="large" /> : null}
      accessibilityLabel={`Открыть «${task.title}»`}
      accessibilityHint={[meta?.text, stars && starsLabel(stars)].filter(Boolean).join(', ')}
      onPress={() => router.navigate(recordRoute(task.id))}
    />
  );
}

/**
 * A task that awaits an adult's check has its icon and text in the accent colour.
 */
function MetaLine({ text, repeats, isWaiting }: KidTaskMeta & { isWaiting: boolean }) {
  const { accentText, secondaryLabel } = useThemeColor();
  const color = isWaiting ? accentText : secondaryLabel;
  return (
    <View style={styles.meta}>
      {repeats && <RepeatIcon size={13} color={color} />}
      <Text numberOfLines={1} style={[styles.metaText, { color }]}>
        {text}
      </Text>
    </View>
  );
}

/**
 * `flexShrink` makes a long text end in an ellipsis within the row instead of pushing past its
 * edge.
 */
const styles = StyleSheet.create({
  meta: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  metaText: { flexShrink: 1, fontFamily: fontFamily.textMedium, fontSize: 13, lineHeight: 17 },
});
