import { useEffect, useRef } from 'react';
import { leaveWords, takeWords } from '@/data/stores/leftWords';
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

// For as long as the app runs. What was not sent is never written to the phone's storage.
const drafts = new Map<string, ComposerDraftRecord>();

/** Each member has a draft of their own for each way of opening the line. */
export const composerDraftKey = (memberId: string, preset?: ComposerPreset | null): string =>
  `${memberId}:${JSON.stringify(preset ?? null)}`;

export const draftHasContent = ({ text, edits }: Pick<ComposerDraftRecord, 'text' | 'edits'>) =>
  [text, edits.title, edits.location, edits.note].some((words) => words?.trim());

export const recallComposerDraft = (key: string) => drafts.get(key) ?? null;

export function rememberComposerDraft(key: string, record: ComposerDraftRecord) {
  if (draftHasContent(record)) drafts.set(key, record);
  else forgetComposerDraft(key);
}

export function forgetComposerDraft(key: string) {
  drafts.delete(key);
}

/** They go with their member, and wait for them if the session has ended by itself. */
export function forgetComposerDrafts() {
  if (drafts.size > 0) leaveWords('line', [...drafts]);
  drafts.clear();
}

export function bringBackComposerDrafts() {
  for (const [key, draft] of takeWords<[string, ComposerDraftRecord][]>('line') ?? []) {
    drafts.set(key, draft);
  }
}

/**
 * Remembers the line at every change. Gives the seal for a line that has been sent: its draft is
 * dropped, and the drawings of its closing can't write it back.
 */
export function useDraftMemory(
  key: string,
  smart: SmartDraft,
  {
    expanded,
    attempt,
    externalId,
  }: Pick<ComposerDraftRecord, 'expanded' | 'attempt' | 'externalId'>,
): () => void {
  const isSealed = useRef(false);
  const written = useRef<ComposerDraftRecord | null>(null);

  useEffect(() => {
    const remember = () => {
      if (isSealed.current) return;
      const { text, choices } = smart.get();
      written.current = { text, ...choices, expanded, attempt, externalId };
      rememberComposerDraft(key, written.current);
    };
    remember();
    return smart.subscribe(remember);
  }, [key, smart, expanded, attempt, externalId]);

  return () => {
    isSealed.current = true;
    // A slow answer may find the line closed, and new words under its key.
    const isOwn = JSON.stringify(recallComposerDraft(key)) === JSON.stringify(written.current);
    if (isOwn) forgetComposerDraft(key);
  };
}
