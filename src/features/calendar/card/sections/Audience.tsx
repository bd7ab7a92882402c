/*
 * Lists the people of a record and, if it is confirmed and has a start, when each of them is
 * reminded. `isReminded` switches the heading, the choice of people and the text in the rows
 * together. `remindedOf` chooses who is listed in the reminded case, and `whenFor` words the
 * reminders of one person. `PersonRow` then shows the result, for screen and speech alike.
 */
import { StyleSheet, View } from 'react-native';
import type { CalendarEntry } from '@/contracts/calendar';
import { formatReminderOffsets } from '@/contracts/rules/reminderWording';
import { useZoneHere } from '@/data/stores/useZoneHere';
import { fontFamily, radius, spacing, useThemeColor } from '@/design';
import { entryReminderMoment } from '@/time/recordForm/reminderReach';
import { remindersHere } from '@/time/recordForm/remindersHere';
import { remindersFor } from '@/time/recordForm/timelyReminders';
import type { Reminded } from '@/time/reminderMoment';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { GroupCard } from '@/ui/sheet/kit/GroupCard';
import { typeset } from '@/ui/typeset';
import { CardSection } from '../CardSection';
import { Avatar, type CardMembers, nameOf } from './Avatar';
import { MARK_SIZE, ROW_LETTERS, rowStyles } from './rowStyles';

type Props = { entry: CalendarEntry; members: CardMembers; selfId?: string };

export function Audience({ entry, members, selfId = '' }: Props) {
  const { participantIds, startsAt, status, createdAt } = entry;
  const here = useZoneHere();
  // Without a start or after a cancellation nobody is reminded, so the section falls back to the
  // plain participants.
  const isReminded = startsAt !== null && status === 'CONFIRMED';
  const whenFor = (id: string) => {
    // Someone who isn't in `members` gets an empty object, so a former member still has a row,
    // without settings of their own.
    const member: Reminded = members.get(id) ?? {};
    const reminderOffsetsMin = remindersFor(member, entry, createdAt);
    return formatReminderOffsets(
      remindersHere({ ...entry, reminderOffsetsMin }, here),
      entryReminderMoment(entry, here, member.dayReminderMinute),
    );
  };
  const people = isReminded ? remindedOf(entry, members, selfId) : participantIds;
  if (people.length === 0) return null;

  return (
    <View>
      <View style={styles.heading}>
        <CardSection>{isReminded ? 'КТО И КОГДА УЗНАЕТ' : 'КТО'}</CardSection>
      </View>
      <GroupCard>
        {people.map((id) => (
          <PersonRow
            key={id}
            id={id}
            members={members}
            isSelf={id === selfId}
            when={isReminded ? whenFor(id) : null}
          />
        ))}
      </GroupCard>
    </View>
  );
}

/**
 * Secrets are settled first, before participants are looked at. For an event with the children A
 * and B and a parent C as author, the result is A, B, C. With one adult among the participants,
 * the author isn't added.
 */
function remindedOf(entry: CalendarEntry, members: CardMembers, selfId: string): string[] {
  const { participantIds, authorId, recordType, visibility } = entry;
  // Whoever a secret is about, only its author is reminded of it.
  if (visibility === 'PRIVATE') return [selfId];
  // Children are brought to an event, and may have no phone: its author is reminded, too.
  const isChild = (id: string) => members.get(id)?.role === 'CHILD';
  // The length is checked because `every` is true for an empty list. Without it, an event with no
  // participants would count as one for children.
  const isForChildren =
    recordType === 'EVENT' && participantIds.length > 0 && participantIds.every(isChild);
  // An author who is no longer a member is left out. The `Set` matters when a child is both author
  // and participant: a second copy of the id would give two rows the same key.
  return isForChildren && authorId && members.has(authorId)
    ? [...new Set([...participantIds, authorId])]
    : participantIds;
}

type RowProps = { id: string; members: CardMembers; isSelf: boolean; when: string | null };

function PersonRow({ id, members, isSelf, when }: RowProps) {
  const { track } = useThemeColor();
  const name = isSelf ? 'Ты' : nameOf(id, members);
  // `accessible` makes the row one element for a screen reader, so name and time are heard
  // together. The label takes `when` as it is, and `typeset` is applied just to the visible text.
  return (
    <View accessible accessibilityLabel={when ? `${name}: ${when}` : name} style={rowStyles.row}>
      <Avatar id={id} members={members} size={MARK_SIZE} />
      <View style={styles.texts}>
        <ThemedText style={styles.name}>{name}</ThemedText>
        {when !== null && (
          <View style={[styles.pill, { backgroundColor: track }]}>
            <ThemedText variant="subhead" style={styles.when}>
              {typeset(when)}
            </ThemedText>
          </View>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  heading: { paddingHorizontal: spacing.xs, paddingVertical: spacing.sm },
  /** If both don't fit side by side, the pill wraps below the name. */
  texts: {
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 6,
  },
  name: { flexShrink: 1, ...ROW_LETTERS },
  pill: { maxWidth: '70%', paddingHorizontal: 10, paddingVertical: 5, borderRadius: radius.lg },
  when: { fontFamily: fontFamily.textSemi },
});
