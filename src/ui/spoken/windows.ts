/** By then the screen reader is back on the page, and no later move interrupts the news. */
const BACK_MS = 800;

/** The open modal windows, such as sheets, from the bottom up. */
const windows: object[] = [];
const waiting = new Set<() => void>();
let backAt = 0;

export const isUnderWindow = () => windows.length > 0;

export function createWindow() {
  const window = {
    /** Whether another window is open over this one. */
    isBeneath: () => windows.includes(window) && windows.at(-1) !== window,
    /** Returns the function that closes it. */
    open() {
      windows.push(window);
      return () => {
        windows.splice(windows.indexOf(window), 1);
        noteUncovered();
      };
    },
  };
  return window;
}

/** Called when whatever covered a page has closed: the screen reader is about to return there. */
export function noteUncovered() {
  backAt = Date.now() + BACK_MS;
  for (const wait of [...waiting]) wait();
}

export const isReaderComingBack = () => Date.now() < backAt;

/** Calls `tell` each time that the screen reader is back on a page, until it returns true. */
export function tellLater(tell: () => boolean) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const stop = () => {
    clearTimeout(timer);
    waiting.delete(wait);
  };
  const wait = () => {
    clearTimeout(timer);
    timer = setTimeout(() => tell() && stop(), backAt - Date.now());
  };
  waiting.add(wait);
  if (isReaderComingBack()) wait();
  return stop;
}
