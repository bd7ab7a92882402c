import { awaitMove, say } from './say';

/** By then the screen reader has been moved to wherever the press leads. */
const LED_MS = 1000;

/**
 * For the outcome of a press that may also close its form: `say` that waits longer for the move, and
 * until no window covers the page. Without a move it is announced by itself.
 *
 * `isRowGone`: the row that had opened the form is deleted, though it stays in the list until the
 * refetch is done.
 */
export function sayOnArrival(news: string, isRowGone = false) {
  say(news, { isForPage: true, isRowGone });
  setTimeout(awaitMove(), LED_MS);
}
