import type { ChatSendRequest } from '@/contracts/chat/requests';
import { isDuplicateError, isTransportError } from '@/data/api/errors';
import { newExternalId } from '@/data/api/random';
import { reportNotSent } from '@/data/chat/reportNotSent';
import { createStore } from '@/data/stores/createStore';
import { leaveWords, takeWords } from '@/data/stores/leftWords';

const RESEND_MS = 800;

type Failure = {
  message: ChatSendRequest;
  error: unknown;
  /** Its words found the input taken by the next message, and stand nowhere. */
  isLockedOut: boolean;
};

type ComposerState = {
  text: string;
  isSending: boolean;
  /** The last send that failed. The same words go again under the same key. */
  failed: Failure | null;
  /** Each rise asks the input to take the keyboard. */
  focusSignal: number;
};

const lines = (first: string, second: string) =>
  first.trim() && second.trim() ? `${first}\n${second}` : first.trim() ? first : second;

export type Composer = ReturnType<typeof createComposer>;

/** What is typed into the chat, and its way to Тамиро. */
export function createComposer(post: (message: ChatSendRequest) => Promise<unknown>) {
  const state = createStore<ComposerState>({
    text: '',
    isSending: false,
    failed: null,
    focusSignal: 0,
  });
  let resend: ReturnType<typeof setTimeout> | undefined;
  let isOpen = true;

  const show = (change: Partial<ComposerState>) => state.set({ ...state.get(), ...change });
  const fill = (text: string) => show({ text, focusSignal: state.get().focusSignal + 1 });

  async function send(message: ChatSendRequest, mayResend: boolean) {
    clearTimeout(resend);
    // Words that came back after a failure. The same ones typed anew are the next message.
    const isInInput = state.get().text === message.text;
    show({ isSending: true });
    try {
      await post(message);
    } catch (error) {
      // A duplicate has arrived before: only its answer was lost.
      if (!isDuplicateError(error)) return fail(message, error, mayResend);
    }
    const { text } = state.get();
    show({ isSending: false, text: isInInput && text === message.text ? '' : text });
  }

  function fail(message: ChatSendRequest, error: unknown, mayResend: boolean) {
    if (!isOpen) {
      if (!leaveWords('chat', lines(message.text, state.get().text))) reportNotSent(error);
      return;
    }
    const text = state.get().text || message.text;
    const isLockedOut = text !== message.text;
    show({ isSending: false, failed: { message, error, isLockedOut }, text });
    if (mayResend && isTransportError(error)) {
      resend = setTimeout(() => sendAgain(message, false), RESEND_MS);
    }
  }

  function sendAgain(message: ChatSendRequest, mayResend: boolean) {
    show({ failed: null });
    void send(message, mayResend);
  }

  return {
    state,
    setText: (text: string) => show({ text }),
    /** Puts words into the input for the member to finish. */
    fill,

    /** The same, below whatever is written there already. */
    append(text: string) {
      const typed = state.get().text;
      fill(lines(typed, text));
    },

    submit(raw: string) {
      const text = raw.trim();
      const { isSending, failed } = state.get();
      if (text === '' || isSending) return;
      const message = failed?.message.text === text ? failed.message : null;
      if (failed?.isLockedOut && !message) {
        show({ text: failed.message.text, failed: { ...failed, isLockedOut: false } });
      } else {
        show({ text: '', failed: null });
      }
      void send(message ?? { text, externalId: newExternalId() }, true);
    },

    retryFailed() {
      const { failed, isSending } = state.get();
      if (failed && !isSending) sendAgain(failed.message, true);
    },

    /**
     * For as long as the screen is there. Nothing is sent again by itself after that. What a member
     * was writing when their session ended comes back with them.
     */
    open() {
      isOpen = true;
      const left = takeWords<string>('chat');
      if (left) show({ text: left });
      return () => {
        isOpen = false;
        clearTimeout(resend);
        const { text, failed } = state.get();
        leaveWords('chat', failed?.isLockedOut ? lines(failed.message.text, text) : text);
      };
    },
  };
}
