import { type ComponentRef, useRef } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollView } from 'react-native';
import { useMotionReduced } from '@/design';
import type { FormPart } from './formScroll';

/** Where a scrolling page is free to look at, from its own upper edge. */
type Band = { upper: number; lower: number };

/** Brings a part that asks to be seen into the band, and moves the page no further. */
export function usePartsInSight({ upper, lower }: Band) {
  const page = useRef<ComponentRef<typeof ScrollView>>(null);
  const content = useRef<FormPart>(null);
  const scrolled = useRef(0);
  const still = useMotionReduced();

  const scroll = {
    // The page goes on far below its forms.
    showEnd: () => {},
    showFrom: (part: FormPart) => {
      if (!content.current) return;
      part.measureLayout(content.current, (_left, start, _width, tall) => {
        // Of a part too tall for the band, its beginning counts.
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
