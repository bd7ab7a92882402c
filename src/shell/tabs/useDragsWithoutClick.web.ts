import { useEffect } from 'react';
import type { useDragsWithoutClick as phone } from './useDragsWithoutClick';

const STEADY = 10;

/** After a drag, browsers still send a click to the tab from which the highlight was dragged. */
export const useDragsWithoutClick: typeof phone = () =>
  useEffect(() => {
    const pressed = { x: 0, y: 0 };
    const press = (event: PointerEvent) => {
      pressed.x = event.clientX;
      pressed.y = event.clientY;
    };
    const click = (event: MouseEvent) => {
      const moved = Math.hypot(event.clientX - pressed.x, event.clientY - pressed.y);
      // Clicks by the keyboard or a screen reader have no position.
      if (event.detail === 0 || moved <= STEADY) return;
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
