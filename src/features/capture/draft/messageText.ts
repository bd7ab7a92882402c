import { normalizePhrase } from '@/contracts/rules/phrase/language/words';
import { isGivenAway } from '@/time/recordForm/toggledPerson';
import { isTalk } from '../phrase/asking';
import type { Typed } from './smartDraft';

/** Whether «Только я» was switched on while the words still were a record, and now are a message. */
export function isSecretMessage({ text, draft, choices, household }: Typed): boolean {
  const { onlyMine, added, secretWith } = choices.edits;
  // A message that asks for privacy by itself has `onlyMine`.
  if (!onlyMine || draft?.kind !== 'question' || draft.onlyMine) return false;
  const isShown = isGivenAway(added, { secretWith, selfId: household.me?.id });
  return !isShown && !isTalk(normalizePhrase(text.trim()));
}

/** What Тамиро is sent. He doesn't know of the lock, so he has to be told. */
export function messageText(typed: Typed): string {
  const words = typed.text.trim();
  return isSecretMessage(typed) ? `${words.replace(/[\s.,]+$/, '')}, только для меня` : words;
}
