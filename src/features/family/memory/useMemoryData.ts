import { useFamilyMemory } from '@/data/family/memory';
import { useSession } from '@/data/session/SessionProvider';

const NONE: readonly never[] = [];

/** What a screen needs to show the memory. Until `memory.data` is loaded, `items` is empty. */
export function useMemoryData() {
  const { member, family } = useSession();
  const memory = useFamilyMemory();
  return { member, family, memory, members: family?.members ?? NONE, items: memory.data ?? NONE };
}
