import type { ChatSendRequest } from '@/contracts/chat/requests';
import { isDuplicateError, isTransportError, isUnauthorizedError } from '@/data/api/errors';
import { newExternalId } from '@/data/api/random';
import { reportNotSent } from '@/data/chat/reportNotSent';
import { draftAt } from '@/data/stores/drafts';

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
  /** The cursor then stands before the words: they are to be read, and may be too long for the input. */
  isWhole: boolean;
  /** How many screens show it. */
  screens: number;
};

const NOTHING: ComposerState = {
  text: '',
  isSending: false,
  failed: null,
  focusSignal: 0,
  isWhole: false,
  screens: 0,
};

const lines = (first: string, second: string) =>
  first.trim() && second.trim() ? `${first}\n${second}` : first.trim() ? first : second;

export type Composer = ReturnType<typeof createComposer>;

/** What is typed into the chat, and its way to Тамиро. Both outlive the screen. */
export function createComposer(post: (message: ChatSendRequest) => Promise<unknown>) {
  const state = draftAt('chat', NOTHING);
  const show = (change: Partial<ComposerState>) => state.set({ ...state.get(), ...change });
  const fill = (text: string, isWhole = false) =>
    show({ text, isWhole, focusSignal: state.get().focusSignal + 1 });

  const stands = ({ text }: ChatSendRequest) => state.get().text.trim() === text;

  async function send(message: ChatSendRequest, mayResend: boolean) {
    // Words that came back after a failure. The same ones typed anew are the next message.
    const isInInput = stands(message);
    show({ isSending: true });
    try {
      await post(message);
    } catch (error) {
      // A duplicate has arrived before: only its answer was lost.
      if (!isDuplicateError(error)) return fail(message, error, mayResend);
    }
    show({ isSending: false, ...(isInInput && stands(message) && { text: '' }) });
  }

  function fail(message: ChatSendRequest, error: unknown, mayResend: boolean) {
    const { text: typed, screens } = state.get();
    const isLockedOut = typed !== '' && !stands(message);
    if (screens === 0) reportNotSent(error);
    show({
      isSending: false,
      failed: { message, error, isLockedOut },
      text: typed || message.text,
    });
    if (mayResend && isTransportError(error)) setTimeout(() => resend(message), RESEND_MS);
  }

  function sendAgain(message: ChatSendRequest, mayResend: boolean) {
    show({ failed: null });
    void send(message, mayResend);
  }

  /** Whoever comes back after their session was over has signed in again: only their words stay. */
  function forgetEndOfSession() {
    const { failed, text } = state.get();
    if (!failed || !isUnauthorizedError(failed.error)) return;
    show({ failed: null, text: failed.isLockedOut ? lines(failed.message.text, text) : text });
  }

  /** By itself, unless the member has corrected the words, or left. */
  function resend(message: ChatSendRequest) {
    const { failed, screens } = state.get();
    const isWanted = failed?.message === message && (failed.isLockedOut || stands(message));
    if (isWanted && screens > 0) sendAgain(message, false);
  }

  function submit(raw: string) {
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
  }

  return {
    state,
    submit,
    /** Puts words into the input for the member to finish, unless they are a whole message. */
    fill,

    setText(text: string) {
      const { failed } = state.get();
      const isDiscarded = text.trim() === '' && !failed?.isLockedOut;
      show({ text, failed: isDiscarded ? null : failed });
    },

    /** The same, below whatever is written there already. */
    append(text: string) {
      const typed = state.get().text;
      fill(lines(typed, text));
    },

    /** What stands in the input is sent: it may have been corrected since. */
    retryFailed() {
      const { failed, isSending, text } = state.get();
      if (!failed || isSending) return;
      if (failed.isLockedOut) sendAgain(failed.message, true);
      else submit(text);
    },

    /** For as long as a screen shows it. Nothing is sent again by itself after that. */
    open() {
      forgetEndOfSession();
      show({ screens: state.get().screens + 1 });
      return () => show({ screens: state.get().screens - 1 });
    },
  };
}
