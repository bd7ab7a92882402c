import { createContext, use } from 'react';
import { useStorePart } from '@/data/stores/createStore';
import type { SmartDraft, Typed } from '../draft/smartDraft';

/**
 * The text field and the ticket read the draft directly, so that a keystroke doesn't re-render the
 * glass, the scroll views and the animations around them.
 */
export const SmartDraftContext = createContext<SmartDraft | null>(null);

export function useLineDraft() {
  const smart = use(SmartDraftContext);
  if (!smart) throw new Error('useLineDraft вне SmartLine');
  return smart;
}

/** A ticket's title: for purchases, what to buy. */
export const titleOf = ({ draft }: Typed) =>
  (draft?.kind === 'purchase' ? draft.items.join(', ') : draft?.title) ?? '';

export function useTyped<Part>(pick: (typed: Typed) => Part) {
  return useStorePart(useLineDraft(), pick);
}
