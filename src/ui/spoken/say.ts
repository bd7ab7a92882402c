import { AccessibilityInfo } from 'react-native';
import { microphoneOpen } from '@/data/stores/microphoneOpen';
import { aloud } from '@/time/aloud';
import { isUnderWindow } from './windows';

/** One press may bring news in one place and take the reader to another, a render or two apart. */
const TOGETHER_MS = 150;
/** Earlier after a move, the words at which the reader arrives would cut the news off. */
const ARRIVED_MS = 500;
/** By then what stood in place of a button during a recording has gone. */
const RECORDED_MS = 1000;

type News = {
  text: string;
  /** It is read where the press leads, and not in the sheet that is about to close. */
  isForPage?: boolean;
  /** The row that had opened the sheet is deleted, though it is still in the list. */
  isRowGone?: boolean;
};

let waiting: News[] = [];
/** Moves of the reader that are on their way. */
const moves = new Set<{ isSure: boolean }>();
let movedAt = 0;

/**
 * Has a screen reader say what stands nowhere in these words. `useSpoken` is for what can be seen.
 * Moving the reader cuts off what it is saying: if it is about to be moved, this is read with its new
 * place, «Сохранено. Новая заметка, кнопка».
 */
export function say(text: string, about: Omit<News, 'text'> = {}) {
  waiting.push({ text: aloud(text), ...about });
  setTimeout(announce, TOGETHER_MS);
}

// What has come during a recording is said afterwards, where the reader goes on.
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

/** For a move of the reader, which reads them with its new place. */
export function takeNews() {
  const isTooEarly = ({ isForPage }: News) => isForPage && isUnderWindow();
  const news = waiting.filter((one) => !isTooEarly(one));
  waiting = waiting.filter(isTooEarly);
  movedAt = Date.now();
  return news.map(({ text }) => text);
}

/** The reader may be moved soon. Returns what ends the waiting. */
export function awaitMove(isSure = false) {
  const move = { isSure };
  moves.add(move);
  return () => {
    moves.delete(move);
    announce();
  };
}

/** Something has come that the reader is to begin with: nobody else needs to find a place for it. */
export const isMoveSure = () => [...moves].some(({ isSure }) => isSure);

/** `move` may take the reader somewhere after `ms`. Returns what calls it off. */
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
