import { type ComponentRef, useRef } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollView } from 'react-native';
import { useMotionReduced } from '@/design';
import type { FormPart } from './formScroll';

/** The part of a scrolling page that nothing covers, measured from the page's own upper edge. */
type Band = { upper: number; lower: number };

/** Scrolls a part that should be visible into the band, and the page no further than that. */
export function usePartsInSight({ upper, lower }: Band) {
  const page = useRef<ComponentRef<typeof ScrollView>>(null);
  const content = useRef<FormPart>(null);
  const scrolled = useRef(0);
  const still = useMotionReduced();

  const scroll = {
    // Ignored: the page goes on far below its forms.
    showEnd: () => {},
    showFrom: (part: FormPart) => {
      if (!content.current) return;
      part.measureLayout(content.current, (_left, start, _width, tall) => {
        // If the part is taller than the band, its beginning is shown.
        const y = Math.min(Math.max(scrolled.current, start + tall - lower), start - upper);
        page.current?.scrollTo({ y, animated: !still });
      });
    },
  };

  const follow = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    scrolled.current = nativeEvent.contentOffset.y;
  };

  return { page, content, scroll, follow };
}
