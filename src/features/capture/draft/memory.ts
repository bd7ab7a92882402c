import { useEffect, useRef } from 'react';
import type { Store } from '@/data/stores/createStore';
import { draftAt } from '@/data/stores/drafts';
import type { ComposerPreset } from '@/time/recordForm/draft';
import type { Attempt } from './attempt';
import type { Choices } from './liveDraft';
import type { SmartDraft } from './smartDraft';

/** A line as it was left. */
export type ComposerDraftRecord = Choices & {
  text: string;
  expanded: boolean;
  /** The last try at filing it, which may have arrived though no answer came. */
  attempt: Attempt | null;
  /** The same for words that went to Тамиро. */
  externalId: string | null;
};

/** Each way of opening the line has a draft of its own. */
export const lineDraftAt = (preset?: ComposerPreset | null) =>
  draftAt<ComposerDraftRecord | null>(`line ${JSON.stringify(preset ?? null)}`, null);

export const draftHasContent = ({ text, edits }: Pick<ComposerDraftRecord, 'text' | 'edits'>) =>
  [text, edits.title, edits.location, edits.note].some((words) => words?.trim());

const wordsOf = (line: ComposerDraftRecord | null) =>
  JSON.stringify(line && [line.text, line.kind, line.edits, line.reminderPick]);

type Tries = Pick<ComposerDraftRecord, 'expanded' | 'attempt' | 'externalId'>;

/**
 * Remembers the line at every change. Gives the seal for a line that has been sent: its draft is
 * dropped, and a render while it closes can't write it back. `onSealed`: the line was closed and
 * opened again on its way, and this one still shows what has been sent.
 */
export function useDraftMemory(
  draft: Store<ComposerDraftRecord | null>,
  smart: SmartDraft,
  { expanded, attempt, externalId }: Tries,
  onSealed: () => void,
): () => void {
  const isSealed = useRef(false);
  const written = useRef<ComposerDraftRecord | null>(null);

  useEffect(() => {
    const remember = () => {
      if (isSealed.current) return;
      const { text, choices } = smart.get();
      const line = { text, ...choices, expanded, attempt, externalId };
      written.current = draftHasContent(line) ? line : null;
      draft.set(written.current);
    };
    remember();
    return smart.subscribe(remember);
  }, [draft, smart, expanded, attempt, externalId]);

  useEffect(
    () =>
      draft.subscribe(() => {
        if (!isSealed.current && written.current && !draft.get()) onSealed();
      }),
    [draft, onSealed],
  );

  return () => {
    isSealed.current = true;
    // A slow answer may find the line closed, and new words in their place.
    if (wordsOf(draft.get()) === wordsOf(written.current)) draft.set(null);
  };
}
