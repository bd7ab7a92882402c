import { useState } from 'react';
import { type Store, useStore } from '../stores/createStore';
import { draftAt } from '../stores/drafts';
import { type TypedText, withOthersLines } from './sharedText';

/** What was typed into a field, until the service has confirmed these very words. */
export type Typed = TypedText & {
  /** Resolves to whether the last text of `over` was saved. Undefined once that is known. */
  answer?: Promise<boolean>;
};

type Field = Store<Typed | null>;

/** Resolves to whether the service has the text. */
type Send = (typed: TypedText) => Promise<boolean>;

/** Before anything was sent: the text as it was when the member began to type. */
const lastSent = ({ over }: Typed) => over.at(-1) ?? '';

/** Whether the words are neither stored nor on their way. */
function isUnsaved(typed: Typed, stored: string) {
  const text = typed.text.trim();
  if (text !== lastSent(typed).trim()) return true;
  const hasFailed = typed.over.length > 1 && !typed.answer;
  return hasFailed && withOthersLines({ ...typed, text }, stored) !== stored;
}

/**
 * The field of a text that the whole family can change. Untouched, it shows the stored text and
 * sends nothing, so that it never undoes another member's edit. Typed words stay in it until the
 * service has them, however often the screen is closed and opened again.
 */
export function useTypedText(place: string, stored: string) {
  // Kept in state, like every draft.
  const [field] = useState(() => draftAt<Typed | null>(`typed in ${place}`, null));
  const typed = useStore(field);
  return {
    text: typed?.text ?? stored,
    over: typed?.over ?? [stored],
    isUnsaved: typed !== null && isUnsaved(typed, stored),
    /** The typed text by now, for late responses. */
    latest: () => field.get()?.text,
    type: (text: string) => typeIn(field, text, stored),
    drop: () => drop(field),
    /** Also discards words that are on their way. */
    discard: () => field.set(null),
    commit: (send: Send) => commit(field, stored, send),
  };
}

export const typeIn = (field: Field, text: string, stored: string) =>
  field.set({ over: [stored], ...field.get(), text });

/** Discards what was typed, except words that are on their way. */
function drop(field: Field) {
  const typed = field.get();
  field.set(typed?.answer ? { ...typed, text: lastSent(typed) } : null);
}

/** Sends the words if they are new. Resolves to whether nothing in the field is unsaved. */
export async function commit(field: Field, stored: string, send: Send): Promise<boolean> {
  const typed = field.get();
  if (!typed) return true;
  if (!isUnsaved(typed, stored)) {
    if (typed.answer) return typed.answer;
    field.set(null);
    return true;
  }
  const text = typed.text.trim();
  const answer = send({ text, over: typed.over });
  field.set({ ...typed, over: [...typed.over, text], answer });
  const isTaken = await answer;

  const now = field.get();
  // Otherwise a later edit is on its way.
  if (now?.answer === answer) {
    field.set(isTaken && now.text.trim() === text ? null : { ...now, answer: undefined });
  }
  return isTaken;
}
