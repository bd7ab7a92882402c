import { useEffect } from 'react';
import type { useDragsWithoutClick as phone } from './useDragsWithoutClick';

const STEADY = 10;

/** A browser still clicks on what a mouse has dragged: the tab where the highlight came from. */
export const useDragsWithoutClick: typeof phone = () =>
  useEffect(() => {
    let [x, y] = [0, 0];
    const press = (event: PointerEvent) => {
      [x, y] = [event.clientX, event.clientY];
    };
    const click = (event: MouseEvent) => {
      // Keys and screen readers click without a place.
      if (event.detail === 0 || Math.hypot(event.clientX - x, event.clientY - y) <= STEADY) return;
      event.preventDefault();
      event.stopPropagation();
    };
    window.addEventListener('pointerdown', press, true);
    window.addEventListener('click', click, true);
    return () => {
      window.removeEventListener('pointerdown', press, true);
      window.removeEventListener('click', click, true);
    };
  }, []);
