/*
 * Sends a compose link where its mode belongs: the modes in the map go to a tab, a note opens the
 * editor, and anything else, including no mode at all, gets a «not found» state with a way back.
 */
import { type Href, useFocusEffect } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { useThemeColor } from '@/design';
import { goBackOr } from '@/ui/screen/goBackOr';
import { openTab } from '@/ui/screen/openTab';
import { EmptyState } from '@/ui/states/EmptyState';
import { NoteComposeScreen } from './editor/NoteComposeScreen';

/** Everything but a note is written in a tab now, but old links may still lead here. */
const TAB_OF_MODE = new Map<string | undefined, Href>([
  ['voice', '/today'],
  ['photo', '/today'],
  ['event', '/calendar'],
  ['task', '/lists'],
]);

export function ComposeScreen({ mode, noteId }: { mode?: string; noteId?: string }) {
  const { background } = useThemeColor();
  const tab = TAB_OF_MODE.get(mode);
  if (tab) return <ToTab address={tab} />;
  // Keyed by note, so going to another note mounts a fresh editor and doesn't carry local state
  // over.
  if (mode === 'note') return <NoteComposeScreen key={noteId} noteId={noteId} />;
  return (
    <View style={[styles.screen, { backgroundColor: background }]}>
      <EmptyState title="Экран не найден" actionLabel="Назад" onAction={() => goBackOr('/lists')} />
    </View>
  );
}

function ToTab({ address }: { address: Href }) {
  // Runs on focus, so a screen that is mounted but not focused doesn't switch tabs.
  useFocusEffect(() => openTab(address));
  return null;
}

const styles = StyleSheet.create({ screen: { flex: 1, justifyContent: 'center' } });
