import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import type { ViewInstance } from 'react-native';

/** By then the news has been read. Whoever comes back to the view hears its own words alone. */
const READ_MS = 5000;

type News = { text: string; onShown: () => void };

const takers = new WeakMap<ViewInstance, (news: News) => void>();

/**
 * For a view to which a screen reader may be taken: `news` is what it is to read there before the
 * view's own words. `ref` takes the place of the given one.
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
    // React Native mounts a render after the task that has committed it, but hands events on at once.
    setTimeout(news.onShown);
    const timer = setTimeout(() => setNews(null), READ_MS);
    return () => clearTimeout(timer);
  }, [news]);

  return { ref: view, news: news?.text };
}

/** Has a view begin with the news, and tells when Android knows it. `false`: this view takes none. */
export function showNews(view: ViewInstance, text: string, onShown: () => void) {
  const take = takers.get(view);
  take?.({ text, onShown });
  return take !== undefined;
}
