/*
 * Holds what the memory sheet of a screen is open for, with null for closed. Opening replaces the
 * target; `create` may name the member whom the new item concerns.
 */
import { useState } from 'react';
import type { MemoryItem } from '@/contracts/memory';
import type { MemorySheetTarget } from './memoryDraft';

export type MemorySheetState = ReturnType<typeof useMemorySheet>;

/** What a screen's `MemorySheet` is open for. */
export function useMemorySheet() {
  const [target, setTarget] = useState<MemorySheetTarget | null>(null);
  return {
    target,
    edit: (item: MemoryItem) => setTarget({ mode: 'edit', item }),
    create: (subjectMemberId?: string) => setTarget({ mode: 'create', subjectMemberId }),
    close: () => setTarget(null),
  };
}
