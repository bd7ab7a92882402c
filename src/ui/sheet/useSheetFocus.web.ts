import { type ComponentRef, useInsertionEffect, useLayoutEffect, useRef } from 'react';
import type { View } from 'react-native';
import type { useSheetFocus as phone } from './useSheetFocus';

const hush = (event: Event) => event.stopPropagation();

/** Where the last sheet to close has sent the focus. */
let returnedTo: Element | null = null;

/**
 * The browser's modal holds the focus until it is removed, which is after its closing slide.
 * This hands the focus back as soon as the sheet starts to go. The ref is for the backdrop.
 */
export const useSheetFocus: typeof phone = (visible) => {
  const backdrop = useRef<ComponentRef<typeof View>>(null);
  const opener = useRef<Element>(null);

  // Before a field of the sheet takes the focus. A modal beneath would pull it back if it heard.
  useInsertionEffect(() => {
    if (!visible) return;
    opener.current = document.activeElement;
    window.addEventListener('focus', hush, true);
    return () => window.removeEventListener('focus', hush, true);
  }, [visible]);

  useLayoutEffect(() => {
    if (!visible) return;
    const first = backdrop.current as unknown as HTMLElement | null;
    const trap = first?.closest('[aria-modal]')?.parentElement;
    // A sheet that takes the place of another inherits its way back.
    const cameFrom = opener.current?.closest('[inert]') ? returnedTo : opener.current;
    if (trap) trap.inert = false;
    // The modal notes who has the focus now, and returns it there when it is removed. By then
    // it may be elsewhere for a good reason, so let it note something that goes with it.
    if (!trap?.contains(document.activeElement)) first?.focus();
    window.removeEventListener('focus', hush, true);

    return () => {
      if (trap) trap.inert = true;
      returnedTo = cameFrom;
      if (cameFrom instanceof HTMLElement) cameFrom.focus({ preventScroll: true });
    };
  }, [visible]);

  return backdrop;
};
