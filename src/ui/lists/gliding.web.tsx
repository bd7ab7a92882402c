import { LegendList } from '@legendapp/list/react-native';
import { useLayoutEffect, useRef } from 'react';
import { GLIDE_MS } from '@/design';
import type * as phone from './gliding';

const GLIDE = '--row-glide';

export const GlidingList: typeof phone.GlidingList = (list) => {
  const frame = useRef<HTMLDivElement>(null);
  const seenAt = useRef<number | undefined>(0);
  const offset = () => frame.current?.firstElementChild?.scrollTop;

  // Animates only right after a change: while scrolling, the list corrects its estimated positions.
  // If it has corrected its offset to keep rows in sight, they would leave and glide back.
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when the rows change.
  useLayoutEffect(() => {
    const style = frame.current?.style;
    const staysInSight = offset() !== seenAt.current;
    style?.setProperty(GLIDE, staysInSight ? '0s' : `${GLIDE_MS}ms`);
    const timer = setTimeout(() => style?.removeProperty(GLIDE), GLIDE_MS);
    return () => clearTimeout(timer);
  }, [list.data]);

  const noteOffset = () => {
    seenAt.current = offset();
  };

  return (
    <div ref={frame} onScrollCapture={noteOffset} style={{ display: 'contents' }}>
      <LegendList {...list} />
    </div>
  );
};

export const glidingRow: typeof phone.glidingRow = (row) => {
  const place = (row as HTMLElement | null)?.parentElement;
  if (!place) return;
  place.style.transition = `top var(${GLIDE}, 0s) cubic-bezier(0.33, 1, 0.67, 1)`;
  // As on a phone, an entering row may overflow its place.
  place.style.contain = 'layout style';
};
