import { createStore } from '@/data/stores/createStore';

/** The typed text, and the field's previous text. */
export type Draft = { text: string; over: string };

/**
 * A field of a record that the whole family can change. Unchanged, it shows the saved text and
 * sends nothing, so that it never undoes another member's edit. Typed text stays in it until the
 * service has accepted it.
 */
export function createTypedText(kept: Draft | null = null) {
  const draft = createStore(kept);
  let sending: { text: string; answer: Promise<boolean> } | null = null;

  function settle(text: string, isTaken: boolean) {
    if (sending?.text === text) sending = null;
    const typed = draft.get();
    if (!typed || !isTaken) return;
    draft.set(typed.text.trim() === text && !sending ? null : { ...typed, over: text });
  }

  return {
    draft,
    type: (text: string, stored: string) => draft.set({ text, over: draft.get()?.over ?? stored }),
    drop: () => draft.set(null),

    /** Sends the text if it has changed. Resolves to whether nothing in the field is unsaved. */
    async commit(
      stored: string,
      send: (text: string, over: string) => Promise<boolean>,
    ): Promise<boolean> {
      const typed = draft.get();
      if (!typed) return sending?.answer ?? true;
      const text = typed.text.trim();
      if (sending?.text === text) return sending.answer;
      if (!sending && (text === stored || text === typed.over.trim())) {
        draft.set(null);
        return true;
      }
      const answer = send(text, typed.over).then((isTaken) => {
        settle(text, isTaken);
        return isTaken;
      });
      sending = { text, answer };
      return answer;
    },
  };
}
