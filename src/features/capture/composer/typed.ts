import { createContext, use } from 'react';
import type { SmartDraft } from '../draft/useSmartDraft';

/**
 * What every keystroke changes. It goes straight to the text field and the ticket, past the
 * glass, the scrolling and the movements around them, which are then not drawn again.
 */
export const TypedContext = createContext<{ text: string; smart: SmartDraft } | null>(null);

export function useTyped() {
  const typed = use(TypedContext);
  if (!typed) throw new Error('useTyped вне SmartLine');
  return typed;
}
