/*
 * Lays out an event card for reading, with its menu and reminder sheets. Three conditions shape
 * it: whether the member may change the record, whether the service still has it, and whether it
 * has loaded in full. They are worked out at the top and decide which actions are offered, while
 * the sections with the record's content are rendered in any case. The menu's state lives in
 * `useCardMenu`, and its error or note is repeated in the card, where it can be seen once the
 * sheet is closed.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { CalendarEntryDetail } from '@/contracts/calendar';
import { isLockedRecord } from '@/data/records/taskRules';
import { useSession } from '@/data/session/SessionProvider';
import { spacing, useThemeColor } from '@/design';
import { useNow } from '@/time/useNow';
import { ErrorNote } from '@/ui/fields/ErrorNote';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { useSpokenOnArrival } from '@/ui/spoken/useSpokenOnArrival';
import { CardHeader } from './CardHeader';
import { CardQuickActions } from './CardQuickActions';
import { CARD_GUTTER, CardShell } from './CardShell';
import { MenuSheet } from './menu/MenuSheet';
import { useCardMenu } from './menu/useCardMenu';
import { PillButton } from './PillButton';
import { ReminderSheet } from './ReminderSheet';
import { Audience } from './sections/Audience';
import type { CardMembers } from './sections/Avatar';
import { CardDetails } from './sections/CardDetails';
import { CardPurchases } from './sections/CardPurchases';
import { CardSource } from './sections/CardSource';
import { CardTop } from './sections/CardTop';

type Props = {
  entry: CalendarEntryDetail;
  /** False until the purchases, the repeat and the source have loaded. */
  isWhole: boolean;
  /** Set if loading them has failed. The card then shows a list's version of the record. */
  loadFailure: { message: string; retry: () => void } | null;
  /** Set if the service no longer has the record. It can still be read, but not changed. */
  goneMessage: string | null;
  timeZone: string;
  members: CardMembers;
  onEdit: () => void;
};

/**
 * `onEdit` serves both the header's button and the tile that moves the event, so both lead to the
 * same form.
 */
export function EventCardView({
  entry,
  isWhole,
  loadFailure,
  goneMessage,
  timeZone,
  members,
  onEdit,
}: Props) {
  const { member } = useSession();
  const now = useNow();
  // A lock takes away editing and moving but not reminders: a locked, confirmed event still has
  // its quick actions, without the tile for moving.
  const isLocked = isLockedRecord(member, entry);
  const isGone = goneMessage !== null;
  // An event with any other status, or one that is gone, loses the edit button and the quick
  // actions.
  const isStanding = entry.status === 'CONFIRMED' && !isGone;
  // Called on every render, even for a record that is gone; its actions are then replaced by an
  // empty list below.
  const menu = useCardMenu({ entry, isWhole, isLocked, now, timeZone });
  const [isReminding, setReminding] = useState(false);

  // The sheets are siblings of the shell, outside its scrolling content. In the menu the reason
  // that the record is gone comes first, then the menu's own error, then the failed load. If the
  // record is gone, the card shows that message at the top and drops the menu's notice.
  return (
    <>
      <CardShell
        header={
          <CardHeader editable={isStanding && !isLocked} onEdit={onEdit} onMenu={menu.open} />
        }
      >
        <View style={styles.sections}>
          {isGone && <ErrorNote>{goneMessage}</ErrorNote>}
          <CardTop entry={entry} members={members} timeZone={timeZone} now={now} />
          {isStanding && (
            <CardQuickActions
              entry={entry}
              timeZone={timeZone}
              movable={!isLocked}
              onEdit={onEdit}
              onRemind={() => setReminding(true)}
            />
          )}
          <CardDetails entry={entry} />
          <CardPurchases entry={entry} />
          <Audience entry={entry} members={members} selfId={member?.id} />
          {!isGone && <Notice error={menu.error} note={menu.note} />}
          <CardSource entry={entry} members={members} timeZone={timeZone} />
          {loadFailure && (
            <View style={styles.failure}>
              <ThemedText variant="subhead" style={styles.failureText}>
                {`Загрузилось не всё. ${loadFailure.message}`}
              </ThemedText>
              <PillButton label="Повторить" onPress={loadFailure.retry} />
            </View>
          )}
        </View>
      </CardShell>
      <MenuSheet
        visible={menu.isOpen}
        title={entry.title}
        actions={isGone ? [] : menu.actions}
        busy={menu.busy}
        error={goneMessage ?? menu.error ?? loadFailure?.message ?? null}
        onClose={menu.close}
      />
      <ReminderSheet entry={entry} visible={isReminding} onClose={() => setReminding(false)} />
    </>
  );
}

/**
 * Shows one line at most: an error hides the note.
 */
function Notice({ error, note }: { error: string | null; note: string | null }) {
  const { danger, secondaryLabel } = useThemeColor();
  // Errors are announced by the menu, where they happen.
  const heard = useSpokenOnArrival(error ? null : note);
  // Returns after the hook, so the hook also runs while there is nothing to show and can notice a
  // note that arrives later.
  if (!error && !note) return null;
  return (
    <ThemedText
      variant="bodyMedium"
      {...heard}
      style={[styles.notice, { color: error ? danger : secondaryLabel }]}
    >
      {error ?? note}
    </ThemedText>
  );
}

/**
 * `failureText` takes the width that the retry button leaves, so a long message wraps instead of
 * pushing the button out.
 */
const styles = StyleSheet.create({
  sections: { paddingHorizontal: CARD_GUTTER, gap: spacing.md },
  notice: { paddingHorizontal: spacing.xs },
  failure: { paddingLeft: spacing.xs, flexDirection: 'row', alignItems: 'center', gap: 12 },
  failureText: { flex: 1 },
});
