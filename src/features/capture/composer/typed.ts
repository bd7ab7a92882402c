import { createContext, use } from 'react';
import { useStorePart } from '@/data/stores/createStore';
import type { SmartDraft, Typed } from '../draft/smartDraft';

/**
 * What keystrokes change goes straight to the text field and the ticket, past the glass, the
 * scrolling and the movements around them, which are then not drawn again.
 */
export const SmartDraftContext = createContext<SmartDraft | null>(null);

export function useLineDraft() {
  const smart = use(SmartDraftContext);
  if (!smart) throw new Error('useLineDraft вне SmartLine');
  return smart;
}

export function useTyped<Part>(pick: (typed: Typed) => Part) {
  return useStorePart(useLineDraft(), pick);
}
