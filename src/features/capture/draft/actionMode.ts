/*
 * Picks the action of the composer's round button from the draft and the presence of text.
 */
import type { RecordDraft } from '@/time/recordForm/draft';
import { draftReady, isAsk } from '../phrase/kinds';

export type ComposerActionMode = 'close' | 'send' | 'add';

/** What the round button beside the field does. */
export function composerActionMode({
  draft,
  hasText,
}: {
  draft: RecordDraft | null;
  hasText: boolean;
}): ComposerActionMode {
  if (!hasText && !draftReady(draft)) return 'close';
  // Text that has no draft yet is sent, like a question.
  return !draft || isAsk(draft) ? 'send' : 'add';
}
