/*
 * Shows who a record belongs to and its badges as a wrapping line of chips. The first participant
 * stands for all, with the others just counted.
 */
import { StyleSheet, View } from 'react-native';
import type { CalendarEntry } from '@/contracts/calendar';
import { useThemeColor } from '@/design';
import { LockIcon } from '@/design/icons';
import { BADGE_LABELS, type Badge, entryBadges } from '../cardWording';
import { Avatar, type CardMembers, nameOf } from './Avatar';
import { InfoChip, InfoChipText } from './InfoChip';

export function EntryChips({ entry, members }: { entry: CalendarEntry; members: CardMembers }) {
  // The order of `participantIds` matters: the first one is named. An empty list makes `owner`
  // undefined, and then badges alone can fill the line.
  const [owner, ...others] = entry.participantIds;
  const badges = entryBadges(entry);
  if (owner === undefined && badges.length === 0) return null;
  return (
    <View style={styles.chips}>
      {owner !== undefined && <OwnerChip id={owner} others={others.length} members={members} />}
      {badges.map((badge) => (
        <BadgeChip key={badge} badge={badge} />
      ))}
    </View>
  );
}

/**
 * Three participants give the first one's name and «и ещё 2».
 */
function OwnerChip({ id, others, members }: { id: string; others: number; members: CardMembers }) {
  const name = nameOf(id, members);
  const text = others > 0 ? `${name} и ещё ${others}` : name;
  return (
    <InfoChip style={styles.owner}>
      <Avatar id={id} members={members} size={24} />
      <InfoChipText>{text}</InfoChipText>
    </InfoChip>
  );
}

/**
 * A cancelled record's badge gets its own colours. For other badges, undefined lets `InfoChip` and
 * `InfoChipText` use their defaults.
 */
function BadgeChip({ badge }: { badge: Badge }) {
  const { label, surface, danger } = useThemeColor();
  const isCancelled = badge === 'cancelled';
  return (
    <InfoChip color={isCancelled ? surface : undefined}>
      {badge === 'private' && <LockIcon size={14} color={label} />}
      <InfoChipText color={isCancelled ? danger : undefined}>{BADGE_LABELS[badge]}</InfoChipText>
    </InfoChip>
  );
}

/**
 * The smaller left padding replaces the chip's 12, so the avatar of 24 has the same gap of 4 on
 * the left as above and below.
 */
const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  owner: { paddingLeft: 4 },
});
