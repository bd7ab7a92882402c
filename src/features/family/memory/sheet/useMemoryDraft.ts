import { useState } from 'react';
import type { EventVisibility } from '@/contracts/values';
import type { NewMemory } from '@/data/family/memory';
import { draftAt } from '@/data/stores/drafts';
import { draftOf, type MemoryDraft, type MemorySheetTarget, toldIn } from './memoryDraft';

export type MemoryDraftState = ReturnType<typeof useMemoryDraft>;

type Written = {
  draft: MemoryDraft;
  /** What the service may hold: the corrected item, and each correction that was sent since. */
  versions: readonly NewMemory[];
};

/**
 * The content of the sheet. Something new outlives it until it is sent, and a correction from then
 * on, until the service has confirmed it. A correction that wasn't sent is discarded.
 */
export function useMemoryDraft(target: MemorySheetTarget, byDefault: EventVisibility) {
  const isNew = target.mode === 'create';
  const place = isNew ? `about ${target.subjectMemberId ?? 'family'}` : target.item.id;
  const [kept] = useState(() => draftAt<Written | null>(`fact ${place}`, null));
  // A separate copy: while the sheet closes after sending, its text stays.
  const [written, write] = useState<Written>(
    () => kept.get() ?? { draft: draftOf(target, byDefault), versions: isNew ? [] : [target.item] },
  );
  const { draft, versions } = written;

  return {
    draft,
    versions,
    change(changed: Partial<MemoryDraft>) {
      const next = { versions, draft: { ...draft, ...changed } };
      write(next);
      if (isNew) kept.set(`${next.draft.text}${next.draft.label}`.trim() ? next : null);
    },
    /** Sends the draft. After something new, the next sheet starts empty, unless sending fails. */
    async handOver(send: () => Promise<unknown>) {
      const told = toldIn(draft);
      const sent = { draft, versions: told ? [...versions, told] : versions };
      const meanwhile = isNew ? null : sent;
      const leave = (left: Written | null) => kept.get() === meanwhile && kept.set(left);
      write(sent);
      kept.set(meanwhile);
      try {
        await send();
        leave(null);
      } catch (error) {
        leave(sent);
        throw error;
      }
    },
  };
}
