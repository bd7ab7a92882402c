import { awaitMove, say } from './say';

/** By then the screen reader has been moved to wherever the press leads. */
const LED_MS = 1000;

/**
 * `say` for the outcome of a press that may also close its form: waits longer for the move, and
 * until no window covers the page. Without a move, the outcome is announced on its own.
 *
 * `isRowGone`: the row that opened the form is deleted, though it stays in the list until the
 * refetch.
 */
export function sayOnArrival(news: string, isRowGone = false) {
  say(news, { isForPage: true, isRowGone });
  setTimeout(awaitMove(), LED_MS);
}
