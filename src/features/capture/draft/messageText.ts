import { normalizePhrase } from '@/contracts/rules/phrase/language/words';
import { isTalk } from '../phrase/asking';
import { isShownToSomebody } from '../phrase/edits';
import type { Typed } from './smartDraft';

/**
 * Whether only she will see what Тамиро saves of a message: it says so itself, or «Только я» was
 * switched on while the words were still a record.
 */
export function isSecretMessage({ text, draft, choices, household }: Typed): boolean {
  const { edits } = choices;
  const isLocked = edits.onlyMine && !isShownToSomebody(edits, household.me?.id);
  const isSecret = draft?.kind === 'question' && (draft.onlyMine || isLocked);
  return Boolean(isSecret) && !isTalk(normalizePhrase(text.trim()));
}

/** What Тамиро is sent. He doesn't know of the lock, so he has to be told. */
export function messageText(typed: Typed): string {
  const words = typed.text.trim();
  const isUnsaid = isSecretMessage(typed) && !typed.draft?.onlyMine;
  return isUnsaid ? `${words.replace(/[\s.,]+$/, '')}, только для меня` : words;
}
