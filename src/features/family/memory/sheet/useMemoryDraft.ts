import { useState } from 'react';
import type { EventVisibility } from '@/contracts/values';
import { newRequestKey } from '@/data/api/random';
import { draftAt } from '@/data/stores/drafts';
import { draftOf, type MemoryDraft, type MemorySheetTarget } from './memoryDraft';

type Written = {
  draft: MemoryDraft;
  /** The form's name: under it a lost try is found again. */
  form: string;
};

export type MemoryDraftState = ReturnType<typeof useMemoryDraft>;

/** What stands in the sheet. Something new outlives it; a correction begins with what is known. */
export function useMemoryDraft(target: MemorySheetTarget, byDefault: EventVisibility) {
  const [kept] = useState(() =>
    target.mode === 'create'
      ? draftAt<Written | null>(`fact about ${target.subjectMemberId ?? 'family'}`, null)
      : null,
  );
  // A copy of its own: while the sheet closes over what it has sent, the words stay.
  const [written, write] = useState(
    () => kept?.get() ?? { draft: draftOf(target, byDefault), form: newRequestKey() },
  );
  const { draft, form } = written;

  return {
    draft,
    form,
    change(changed: Partial<MemoryDraft>) {
      const next = { draft: { ...draft, ...changed }, form };
      write(next);
      kept?.set(`${next.draft.text}${next.draft.label}`.trim() ? next : null);
    },
    /** The next sheet begins anew, unless this one comes back. */
    async handOver(send: () => Promise<unknown>) {
      kept?.set(null);
      try {
        await send();
      } catch (error) {
        if (kept?.get() === null) kept.set(written);
        throw error;
      }
    },
  };
}
