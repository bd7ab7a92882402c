import type { ChatSendRequest } from '@/contracts/chat/requests';
import { isDuplicateError, isTransportError, isUnauthorizedError } from '@/data/api/errors';
import { newExternalId } from '@/data/api/random';
import { reportNotSent } from '@/data/chat/reportNotSent';
import { draftAt } from '@/data/stores/drafts';

const RESEND_MS = 800;

type Failure = {
  message: ChatSendRequest;
  error: unknown;
  /** Whether the text isn't in the input, because the next message was already typed there. */
  isLockedOut: boolean;
};

type ComposerState = {
  text: string;
  isSending: boolean;
  /** The last message that failed. The same text is retried with the same idempotency key. */
  failed: Failure | null;
  /** Each increase focuses the input. */
  focusSignal: number;
  /** Puts the cursor before the text, which is to be read and may be longer than the input. */
  isWhole: boolean;
  /** Number of mounted screens that show the input. */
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

/** The text in the chat's input, and sending it. Both outlive the screen. */
export function createComposer(post: (message: ChatSendRequest) => Promise<unknown>) {
  const state = draftAt('chat', NOTHING);
  const show = (change: Partial<ComposerState>) => state.set({ ...state.get(), ...change });
  const fill = (text: string, isWhole = false) =>
    show({ text, isWhole, focusSignal: state.get().focusSignal + 1 });

  const stands = ({ text }: ChatSendRequest) => state.get().text.trim() === text;

  async function send(message: ChatSendRequest, mayResend: boolean) {
    // A text restored after a failure is cleared once sent. The same text typed again stays.
    const isInInput = stands(message);
    show({ isSending: true });
    try {
      await post(message);
    } catch (error) {
      // A duplicate was received earlier, and only its answer was lost.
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

  /** The member has signed in again after their session had expired: only their text is kept. */
  function forgetEndOfSession() {
    const { failed, text } = state.get();
    if (!failed || !isUnauthorizedError(failed.error)) return;
    show({ failed: null, text: failed.isLockedOut ? lines(failed.message.text, text) : text });
  }

  /** The automatic retry. It is skipped if the member has edited the text or left the chat. */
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
    /** Puts a text into the input, for the member to read or complete. */
    fill,

    setText(text: string) {
      const { failed } = state.get();
      const isDiscarded = text.trim() === '' && !failed?.isLockedOut;
      show({ text, failed: isDiscarded ? null : failed });
    },

    /** Adds a text below what is already in the input. */
    append(text: string) {
      const typed = state.get().text;
      fill(lines(typed, text));
    },

    /** Sends the text in the input, which may have been corrected. */
    retryFailed() {
      const { failed, isSending, text } = state.get();
      if (!failed || isSending) return;
      if (failed.isLockedOut) sendAgain(failed.message, true);
      else submit(text);
    },

    /** For a mounted screen. Once there is none, nothing is retried automatically. */
    open() {
      forgetEndOfSession();
      show({ screens: state.get().screens + 1 });
      return () => show({ screens: state.get().screens - 1 });
    },
  };
}
