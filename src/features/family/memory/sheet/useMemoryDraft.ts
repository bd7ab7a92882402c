import { useState } from 'react';
import type { EventVisibility } from '@/contracts/values';
import { draftAt } from '@/data/stores/drafts';
import { draftOf, type MemoryDraft, type MemorySheetTarget } from './memoryDraft';

export type MemoryDraftState = ReturnType<typeof useMemoryDraft>;

/** The content of the sheet. Something new outlives it; a correction starts from the saved text. */
export function useMemoryDraft(target: MemorySheetTarget, byDefault: EventVisibility) {
  const [kept] = useState(() =>
    target.mode === 'create'
      ? draftAt<MemoryDraft | null>(`fact about ${target.subjectMemberId ?? 'family'}`, null)
      : null,
  );
  // A separate copy: while the sheet closes after sending, its text stays.
  const [draft, write] = useState(() => kept?.get() ?? draftOf(target, byDefault));

  return {
    draft,
    change(changed: Partial<MemoryDraft>) {
      const next = { ...draft, ...changed };
      write(next);
      kept?.set(`${next.text}${next.label}`.trim() ? next : null);
    },
    /** Sends the draft. The next sheet starts empty, unless sending fails. */
    async handOver(send: () => Promise<unknown>) {
      kept?.set(null);
      try {
        await send();
      } catch (error) {
        if (kept?.get() === null) kept.set(draft);
        throw error;
      }
    },
  };
}
