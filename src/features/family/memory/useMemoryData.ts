import { useFamilyMemory } from '@/data/family/memory';
import { useSession } from '@/data/session/SessionProvider';

const NONE: readonly never[] = [];

/** What a screen needs to show the memory. `memory` tells whether `items` have come. */
export function useMemoryData() {
  const { member, family } = useSession();
  const memory = useFamilyMemory();
  return { member, family, memory, members: family?.members ?? NONE, items: memory.data ?? NONE };
}
