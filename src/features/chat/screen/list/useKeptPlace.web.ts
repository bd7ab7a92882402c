import { type RefObject, useEffect, useLayoutEffect, useState } from 'react';
import type { LongListRef } from '@/ui/lists/LongList';
import { holdsPlace, KEEP_PLACE, type Row } from './rows';

type List = RefObject<LongListRef | null>;

const BY_ANCHOR = { ...KEEP_PLACE, data: false };

const oldest = (rows: readonly Row[]) => rows.find(holdsPlace)?.key;

/**
 * In a browser, the list corrects its position for an older page's real heights one frame late, and
 * not at all if that frame takes 300 ms. So the page waits until the visible rows are anchored.
 */
export function useKeptPlace(list: List, rows: readonly Row[]) {
  const [drawn, setDrawn] = useState({ rows, keepPlace: KEEP_PLACE });
  const hasOlderPage = oldest(rows) !== oldest(drawn.rows);
  if (rows !== drawn.rows && !hasOlderPage) setDrawn({ rows, keepPlace: KEEP_PLACE });

  useLayoutEffect(() => {
    if (!hasOlderPage) return;
    const isAnchored = list.current && anchor(list.current, drawn.rows);
    setDrawn({ rows, keepPlace: isAnchored ? BY_ANCHOR : KEEP_PLACE });
  }, [list, hasOlderPage, rows, drawn]);

  useEndKept(list);
  return drawn;
}

function anchor(list: LongListRef, rows: readonly Row[]) {
  const { start, isFollowingEnd } = list.getState();
  const key = oldest(rows.slice(start));
  return !isFollowingEnd && key !== undefined && list.anchorVisibleContent({ key }) !== undefined;
}

/**
 * A browser scrolls a list back when its viewport gets taller. If rows grow in the same frame, the
 * list mistakes this for the member's scrolling, and stops following its end.
 */
function useEndKept(list: List) {
  useEffect(() => {
    const { current } = list;
    const node: HTMLElement | undefined = current?.getScrollableNode();
    if (!current || !node) return;

    // The scroll event comes in the same frame as the new height, or in the next.
    let settledHeight = node.clientHeight;
    const heights = new ResizeObserver(() =>
      requestAnimationFrame(() =>
        requestAnimationFrame(() => {
          settledHeight = node.clientHeight;
        }),
      ),
    );
    heights.observe(node);

    const stopListening = current.getState().listen('isFollowingEnd', (follows) => {
      if (follows || node.clientHeight <= settledHeight) return;
      requestAnimationFrame(() => {
        if (!current.getState().isFollowingEnd) void list.current?.scrollToEnd({ animated: false });
      });
    });
    return () => {
      heights.disconnect();
      stopListening();
    };
  }, [list]);
}
