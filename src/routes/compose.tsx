/*
 * Opens the composer with the mode and note id from the address.
 */
import { useLocalSearchParams } from 'expo-router';
import { ComposeScreen } from '@/features/lists/notes/ComposeScreen';

/** Ignores query parameters that are empty or repeated. */
const single = (value: unknown) => (typeof value === 'string' && value !== '' ? value : undefined);

export default function ComposeRoute() {
  // Left untyped, because a repeated parameter arrives as an array.
  const { mode, noteId } = useLocalSearchParams();
  return <ComposeScreen mode={single(mode)} noteId={single(noteId)} />;
}
