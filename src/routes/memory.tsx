/*
 * Shows the memory screen, with an optional `filter` from the address passed on unchecked.
 */
import { useLocalSearchParams } from 'expo-router';
import { MemoryScreen } from '@/features/family/memory/screen/MemoryScreen';

export default function MemoryRoute() {
  const { filter } = useLocalSearchParams<{ filter?: string }>();
  return <MemoryScreen filter={filter} />;
}
