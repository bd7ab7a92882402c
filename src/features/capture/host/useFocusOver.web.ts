import { useEffect, useRef } from 'react';
import type { useFocusOver as phone } from './useFocusOver';

const STOPS = 'input, textarea, [tabindex="0"]';

const elementOf = (layer: { current: unknown }) => layer.current as HTMLElement | null;

/** Without `inert`, which blocks touches, too: they may reach the page around the voice panel. */
export const useFocusOver: typeof phone = (isCovering, over, under) => {
  const opener = useRef<HTMLElement>(null);

  useEffect(() => {
    const [layer, page] = [elementOf(over), elementOf(under)];
    if (!layer || !page) return;

    const onFocus = ({ target, relatedTarget }: FocusEvent) => {
      if (!isCovering) {
        const element = target as HTMLElement;
        // Only keyboard focus is restored: after a touch, the focus ring would look like a fault.
        opener.current = element.matches(':focus-visible') ? element : null;
        return;
      }
      const stops = [...layer.querySelectorAll<HTMLElement>(STOPS)];
      const isGoingBack = relatedTarget === stops[0] || relatedTarget === layer;
      (stops.at(isGoingBack ? -1 : 0) ?? layer).focus();
    };

    if (isCovering && page.contains(document.activeElement)) layer.focus();
    page.addEventListener('focusin', onFocus);
    return () => {
      page.removeEventListener('focusin', onFocus);
      if (isCovering) opener.current?.focus({ preventScroll: true });
    };
  }, [isCovering, over, under]);

  return {};
};
