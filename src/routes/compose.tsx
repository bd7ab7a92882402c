import { useLocalSearchParams } from 'expo-router';
import { ComposeScreen } from '@/features/lists/notes/ComposeScreen';

/** A key that the address repeats, or leaves empty, counts as absent. */
const single = (value: unknown) => (typeof value === 'string' && value !== '' ? value : undefined);

export default function ComposeRoute() {
  const { mode, noteId } = useLocalSearchParams();
  return <ComposeScreen mode={single(mode)} noteId={single(noteId)} />;
}
