import { useState } from 'react';
import type { EventVisibility } from '@/contracts/values';
import { newRequestKey } from '@/data/api/random';
import { draftAt } from '@/data/stores/drafts';
import { draftOf, type MemoryDraft, type MemorySheetTarget } from './memoryDraft';

type Written = {
  draft: MemoryDraft;
  /** Identifies the form, so that a retry after a lost response is recognised. */
  form: string;
};

export type MemoryDraftState = ReturnType<typeof useMemoryDraft>;

/** The content of the sheet. Something new outlives it; a correction starts from the saved text. */
export function useMemoryDraft(target: MemorySheetTarget, byDefault: EventVisibility) {
  const [kept] = useState(() =>
    target.mode === 'create'
      ? draftAt<Written | null>(`fact about ${target.subjectMemberId ?? 'family'}`, null)
      : null,
  );
  // A separate copy: while the sheet closes after sending, its text stays.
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
    /** Sends the draft. The next sheet starts empty, unless sending fails. */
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
