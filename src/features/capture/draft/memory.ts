import { useEffect, useRef } from 'react';
import type { Store } from '@/data/stores/createStore';
import { draftAt } from '@/data/stores/drafts';
import type { ComposerPreset } from '@/time/recordForm/draft';
import type { Attempt } from './attempt';
import type { Choices } from './liveDraft';
import type { SmartDraft } from './smartDraft';

/** The composer as it was left. */
export type ComposerDraftRecord = Choices & {
  text: string;
  /** The time of the last keystroke. */
  now: Date;
  expanded: boolean;
  /** When this text was begun, and the record that was last sent with it. */
  attempt: Attempt;
  /** The id under which it was last sent to Тамиро. */
  externalId: string | null;
};

/** Each way of opening the composer has a draft of its own. */
export const lineDraftAt = (preset?: ComposerPreset | null) =>
  draftAt<ComposerDraftRecord | null>(`line ${JSON.stringify(preset ?? null)}`, null);

export const draftHasContent = ({ text, edits }: Pick<ComposerDraftRecord, 'text' | 'edits'>) =>
  [text, edits.title, edits.location, edits.note].some((words) => words?.trim());

const wordsOf = (line: ComposerDraftRecord | null) =>
  JSON.stringify(line && [line.text, line.kind, line.edits, line.reminderPick]);

type Tries = Pick<ComposerDraftRecord, 'expanded' | 'attempt' | 'externalId'>;

/**
 * Saves the composer's content at every change. `onSealed`: the composer was closed and reopened
 * during the request, and this one still shows what has been sent.
 */
export function useDraftMemory(
  draft: Store<ComposerDraftRecord | null>,
  smart: SmartDraft,
  { expanded, attempt, externalId }: Tries,
  onSealed: () => void,
) {
  const isSealed = useRef(false);
  const written = useRef<ComposerDraftRecord | null>(null);

  useEffect(() => {
    const remember = () => {
      if (isSealed.current) return;
      const { text, now, choices } = smart.get();
      const line = { text, now, ...choices, expanded, attempt, externalId };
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

  /** A late response may find the composer closed, and new text in the draft. */
  const isUnchanged = () => wordsOf(draft.get()) === wordsOf(written.current);

  return {
    /** Once the content is sent, the draft is dropped, and a late render can't write it back. */
    seal() {
      isSealed.current = true;
      if (isUnchanged()) draft.set(null);
    },
  };
}
