/*
 * Shows the notes section in one of three states: waiting for the list, an empty wall with an
 * explanation, or a wall with search. `NotesView` picks the state and sorts the notes;
 * `SearchedNotes` holds the typed text and narrows the sorted list by it.
 */
import { useDeferredValue, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Note } from '@/contracts/lists';
import { useNotes } from '@/data/records/notes';
import { spacing } from '@/design';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { SpokenText } from '@/ui/spoken/SpokenText';
import { AwaitedList } from '@/ui/states/AwaitedList';
import { typesetSmall } from '@/ui/typeset';
import type { SectionProps } from '../ListsSection';
import { filterNotes, sortNotes } from './noteSearch';
import { SearchField } from './SearchField';
import { NotesGrid } from './wall/NotesGrid';

const WHAT_NOTES_ARE_FOR =
  'Размеры, телефоны, адреса — всё, что нужно семье под рукой. Тамиро сам сохраняет сюда такие сообщения из чата.';

export function NotesView(props: SectionProps) {
  const query = useNotes();
  // Tests for data, not for the query's status: once there is a list to show, a failed or running
  // refetch doesn't replace it with the waiting state.
  if (!query.data) return <AwaitedList query={query} rows={3} />;
  // Deleting the last note unmounts the search field, whose text must not survive.
  if (query.data.length > 0) return <SearchedNotes notes={sortNotes(query.data)} {...props} />;
  return (
    <View style={styles.section}>
      <NotesGrid notes={query.data} hasTile {...props} />
      <ThemedText variant="subhead" style={styles.quiet}>
        {typesetSmall(WHAT_NOTES_ARE_FOR)}
      </ThemedText>
    </View>
  );
}

/**
 * Expects a list that is sorted and not empty, so finding nothing means that the search has no
 * match, not that there are no notes.
 */
function SearchedNotes({ notes, ...props }: SectionProps & { notes: Note[] }) {
  const [typed, setTyped] = useState('');
  // The typed letter is rendered first; a slow phone may skip the results between two quick ones.
  const search = useDeferredValue(typed).trim();
  // Spaces alone are trimmed to an empty search, so `hasTile` stays true as it was before typing.
  const found = filterNotes(notes, search);

  return (
    <View style={styles.section}>
      <SearchField value={typed} onChange={setTyped} />
      {found.length > 0 ? (
        <NotesGrid notes={found} hasTile={search === ''} {...props} />
      ) : (
        <SpokenText variant="subhead" style={styles.quiet}>
          Ничего не нашлось
        </SpokenText>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 12 },
  quiet: { textAlign: 'center', paddingHorizontal: spacing.md, paddingTop: spacing.sm },
});
