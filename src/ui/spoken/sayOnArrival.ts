import { say } from './say';
import { isUnderWindow } from './windows';

/** By then the screen reader has been moved to wherever the press leads. */
const LED_MS = 1000;

type News = { text: string; isRowGone: boolean; timer: ReturnType<typeof setTimeout> };
let waiting: News | null = null;

export const waitingNews = () => waiting;

function take() {
  const news = waiting;
  clearTimeout(news?.timer);
  waiting = null;
  return news?.text;
}

/**
 * For a move of the reader, which reads them with its new place. It can't be moved to a page until
 * the window over it has closed.
 */
export const takeNews = () => (isUnderWindow() ? undefined : take());

/**
 * For the outcome of a press that may also close its form. Moving the screen reader cuts off what it
 * is saying, so the news waits for that move and is read with it: «Сохранено. Новая заметка, кнопка».
 * Without a move it is announced by itself.
 *
 * `isRowGone`: the row that had opened the form is deleted, though it stays in the list until the
 * refetch is done.
 */
export function sayOnArrival(news: string, isRowGone = false) {
  const text = [take(), news].filter(Boolean).join('. ');
  waiting = { text, isRowGone, timer: setTimeout(() => say(take() ?? ''), LED_MS) };
}
