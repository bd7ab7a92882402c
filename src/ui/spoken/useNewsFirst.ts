import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import type { ViewInstance } from 'react-native';

/** By then the news has been read. On a later visit, only the view's own text is. */
const READ_MS = 5000;

type News = { text: string; onShown: () => void };

const takers = new WeakMap<ViewInstance, (news: News) => void>();

/**
 * For a view that can get the screen reader's focus: `news` is to be read there before the view's
 * own text. The returned `ref` replaces the given one.
 */
export function useNewsFirst<View extends ViewInstance>(given: Ref<View> | undefined) {
  const view = useRef<View>(null);
  const [news, setNews] = useState<News | null>(null);
  useImperativeHandle(given, () => view.current as View, []);

  useEffect(() => {
    const shown = view.current;
    if (!shown) return;
    takers.set(shown, setNews);
    return () => {
      takers.delete(shown);
    };
  }, []);
  useEffect(() => {
    if (!news) return;
    // React Native mounts a render in a later task than its commit, but forwards events at once.
    setTimeout(news.onShown);
    const timer = setTimeout(() => setNews(null), READ_MS);
    return () => clearTimeout(timer);
  }, [news]);

  return { ref: view, news: news?.text };
}

/** Makes a view begin with the news, and calls back once Android has it. `false`: not supported. */
export function showNews(view: ViewInstance, text: string, onShown: () => void) {
  const take = takers.get(view);
  take?.({ text, onShown });
  return take !== undefined;
}
