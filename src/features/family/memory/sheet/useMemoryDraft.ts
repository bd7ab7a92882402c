import { useState } from 'react';
import type { EventVisibility } from '@/contracts/values';
import { newRequestKey } from '@/data/api/random';
import type { NewMemory } from '@/data/family/memory';
import { draftAt } from '@/data/stores/drafts';
import { draftOf, type MemoryDraft, type MemorySheetTarget, toldIn } from './memoryDraft';

export type MemoryDraftState = ReturnType<typeof useMemoryDraft>;

type Written = {
  draft: MemoryDraft;
  /** What the service may hold: the corrected item, and each correction that was sent since. */
  versions: readonly NewMemory[];
  /** Identifies something new, however often its sheet is opened. */
  place: string;
};

/**
 * The content of the sheet. Something new outlives it until it is sent, and a correction from then
 * on, until the service has confirmed it. A correction that wasn't sent is discarded.
 */
export function useMemoryDraft(target: MemorySheetTarget, byDefault: EventVisibility) {
  const isNew = target.mode === 'create';
  const subject = isNew ? `about ${target.subjectMemberId ?? 'family'}` : target.item.id;
  // Something new that couldn't be saved waits here behind the one that is being written.
  const [kept] = useState(() => draftAt<readonly Written[]>(`fact ${subject}`, []));
  // A separate copy: while the sheet closes after sending, its text stays.
  const [written, write] = useState<Written>(
    () =>
      kept.get()[0] ?? {
        draft: draftOf(target, byDefault),
        versions: isNew ? [] : [target.item],
        place: newRequestKey(),
      },
  );
  const { draft, versions, place } = written;
  const others = () => kept.get().filter((one) => one.place !== place);

  return {
    draft,
    versions,
    place,
    change(changed: Partial<MemoryDraft>) {
      const next = { ...written, draft: { ...draft, ...changed } };
      write(next);
      if (!isNew) return;
      const isEmpty = !`${next.draft.text}${next.draft.label}`.trim();
      kept.set(isEmpty ? others() : [next, ...others()]);
    },
    /** Sends the draft. After something new, the next sheet starts empty, unless sending fails. */
    async handOver(send: () => Promise<unknown>) {
      const told = toldIn(draft);
      const sent = { ...written, versions: told ? [...versions, told] : versions };
      write(sent);
      kept.set(isNew ? others() : [sent]);
      try {
        await send();
        kept.set(kept.get().filter((one) => one !== sent));
      } catch (error) {
        // Newer words of its own replace it.
        if (others().length === kept.get().length) kept.set([...kept.get(), sent]);
        throw error;
      }
    },
  };
}
