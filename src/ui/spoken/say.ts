import { AccessibilityInfo } from 'react-native';
import { microphoneOpen } from '@/data/stores/microphoneOpen';
import { aloud } from '@/time/aloud';
import { isUnderWindow } from './windows';

/** One press may cause news in one place and move the focus to another, a render or two apart. */
const TOGETHER_MS = 150;
/** Any earlier after a move, the text of the focused view would interrupt the news. */
const ARRIVED_MS = 500;
/** By then the stop button of the recording has unmounted. */
const RECORDED_MS = 1000;

type News = {
  text: string;
  /** To be read where the press leads, and not in the sheet that is about to close. */
  isForPage?: boolean;
  /** The row that opened the sheet is deleted, though it is still in the list. */
  isRowGone?: boolean;
};

let waiting: News[] = [];
/** Moves of the screen reader that are about to happen. */
const moves = new Set<{ isSure: boolean }>();
let movedAt = 0;

/**
 * Announces what the screen doesn't say in words. For visible text there is `useSpoken`. Moving the
 * screen reader interrupts it: if a move is about to happen, the text is read with the new place,
 * «Сохранено. Новая заметка, кнопка».
 */
export function say(text: string, about: Omit<News, 'text'> = {}) {
  waiting.push({ text: aloud(text), ...about });
  setTimeout(announce, TOGETHER_MS);
}

// News during a recording is announced afterwards, where the screen reader continues.
microphoneOpen.subscribe(() => {
  if (!microphoneOpen.get() && waiting.length > 0) setTimeout(awaitMove(), RECORDED_MS);
});

function announce() {
  if (moves.size > 0 || microphoneOpen.get()) return;
  const ahead = movedAt + ARRIVED_MS - Date.now();
  if (ahead > 0) {
    setTimeout(announce, ahead);
    return;
  }
  const news = waiting;
  waiting = [];
  for (const { text } of news) AccessibilityInfo.announceForAccessibility(text);
}

export const waitingNews = (): readonly News[] => waiting;

/** For a move of the screen reader, which reads the news with its new place. */
export function takeNews() {
  const isTooEarly = ({ isForPage }: News) => isForPage && isUnderWindow();
  const news = waiting.filter((one) => !isTooEarly(one));
  waiting = waiting.filter(isTooEarly);
  movedAt = Date.now();
  return news.map(({ text }) => text);
}

/** The screen reader may be moved soon. Returns a function that ends the waiting. */
export function awaitMove(isSure = false) {
  const move = { isSure };
  moves.add(move);
  return () => {
    moves.delete(move);
    announce();
  };
}

/** Something has appeared that takes the focus: no other place has to be found for it. */
export const isMoveSure = () => [...moves].some(({ isSure }) => isSure);

/** `move` may move the screen reader after `ms`. Returns a function that cancels it. */
export function moveSoon(move: () => void, ms: number, isSure = false) {
  const end = awaitMove(isSure);
  const timer = setTimeout(() => {
    move();
    end();
  }, ms);
  return () => {
    clearTimeout(timer);
    end();
  };
}
