/*
 * Opens one event by its id and decides what to show: a message that it wasn't found, a loading or
 * failed state, the edit form, or the card. `useOpenedRecord` supplies a version that can be shown
 * early and the whole record, and the form waits for the latter. Editing is local state, which the
 * card switches on and the form switches off when done.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { apiErrorMessage } from '@/data/api/errors';
import { isLockedRecord } from '@/data/records/taskRules';
import { useOpenedRecord } from '@/data/records/useOpenedRecord';
import { useSession } from '@/data/session/SessionProvider';
import { useMembers } from '@/data/session/useMembers';
import { useZoneHere } from '@/data/stores/useZoneHere';
import { EmptyState } from '@/ui/states/EmptyState';
import { FailedState } from '@/ui/states/FailedState';
import { SkeletonList } from '@/ui/states/SkeletonList';
import { BackButton } from './CardHeader';
import { CARD_GUTTER, CardShell } from './CardShell';
import { EventCardView } from './EventCardView';
import { EventEditForm } from './edit/EventEditForm';
import { leaveCard } from './leaveCard';

type Props = { eventId: string; startsEditing: boolean };

export function EventCardScreen({ eventId, startsEditing }: Props) {
  const { member } = useSession();
  const members = useMembers();
  const { shown, whole, error, gone, retry } = useOpenedRecord(eventId);
  // `startsEditing` counts on the first render only; later changes of the prop have no effect.
  const [wantsEditing, setEditing] = useState(startsEditing);
  // Derived, so a record that turns out to be locked leaves the form without touching the state.
  // Until something has loaded, the wish stands and the whole record is awaited.
  const isEditing = wantsEditing && !(shown && isLockedRecord(member, shown));
  const timeZone = useZoneHere();
  const loadFailure = error && { message: apiErrorMessage(error), retry };

  // Stays below the hooks, which must run in the same order on every render.
  if (eventId === '') {
    return (
      <StateShell>
        <EmptyState title="Запись не найдена" actionLabel="Назад" onAction={leaveCard} />
      </StateShell>
    );
  }

  // A record from a list has no `repeat`, so the form would show none.
  const entry = isEditing ? whole : shown;
  // While editing, this also covers a record that could be shown but isn't whole yet. A failure
  // replaces the skeleton, with a way to retry.
  if (!entry) {
    return (
      <StateShell>
        {loadFailure ? (
          <FailedState message={loadFailure.message} onRetry={retry} />
        ) : (
          <SkeletonList rows={4} />
        )}
      </StateShell>
    );
  }

  if (isEditing) {
    return (
      <EventEditForm
        entry={entry}
        members={members}
        timeZone={timeZone}
        onDone={() => setEditing(false)}
      />
    );
  }

  // A failed load doesn't hide a record that can be shown: the card reports it beside the content.
  return (
    <EventCardView
      entry={entry}
      isWhole={whole !== undefined}
      loadFailure={loadFailure}
      goneMessage={gone && apiErrorMessage(gone)}
      timeZone={timeZone}
      members={members}
      onEdit={() => setEditing(true)}
    />
  );
}

const StateShell = ({ children }: { children: ReactNode }) => (
  <CardShell header={<BackButton />}>
    <View style={styles.state}>{children}</View>
  </CardShell>
);

const styles = StyleSheet.create({ state: { paddingHorizontal: CARD_GUTTER } });
