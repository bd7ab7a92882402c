import { type ComponentRef, useInsertionEffect, useLayoutEffect, useRef } from 'react';
import type { View } from 'react-native';
import type { useSheetFocus as phone } from './useSheetFocus';

const hush = (event: Event) => event.stopPropagation();

/** Where the last closed sheet has returned the focus to. */
let returnedTo: Element | null = null;

/**
 * The browser's modal traps the focus until it unmounts, which is after the closing animation. This
 * returns the focus as soon as the sheet begins to close. The ref belongs on the backdrop.
 */
export const useSheetFocus: typeof phone = (visible) => {
  const backdrop = useRef<ComponentRef<typeof View>>(null);
  const opener = useRef<Element>(null);

  // Before a field of the sheet takes the focus: a modal below would notice and pull it back.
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
    // A sheet that replaces another returns the focus to where that one would have.
    const cameFrom = opener.current?.closest('[inert]') ? returnedTo : opener.current;
    if (trap) trap.inert = false;
    // The modal saves the focused element now, and focuses it again when it unmounts. By then the
    // focus may be elsewhere for a good reason, so let it save an element that unmounts with it.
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
