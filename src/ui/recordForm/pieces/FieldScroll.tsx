import { type ComponentRef, createContext, type ReactNode, use, useEffect, useRef } from 'react';
import { ScrollView, type ScrollViewProps, View } from 'react-native';
import { useMotionReduced } from '@/design';

type Part = ComponentRef<typeof View>;

const RevealContext = createContext<((part: Part) => void) | null>(null);

/** For fields in little room. Wrap whatever a tap opens in `Unfolded`, or it stays out of view. */
export function FieldScroll({ children, ...rest }: Omit<ScrollViewProps, 'onLayout' | 'onScroll'>) {
  const still = useMotionReduced();
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const content = useRef<Part>(null);
  const scrolled = useRef(0);
  const room = useRef(0);

  const reveal = (part: Part) => {
    if (!content.current) return;
    part.measureLayout(content.current, (_left, top, _width, height) => {
      // A part that is taller than the visible area shows its middle.
      const excess = height - room.current;
      const y = top + Math.min(excess, excess / 2);
      if (y > scrolled.current) scroller.current?.scrollTo({ y, animated: !still });
    });
  };

  return (
    <ScrollView
      {...rest}
      ref={scroller}
      scrollEventThrottle={16}
      onScroll={({ nativeEvent }) => {
        scrolled.current = nativeEvent.contentOffset.y;
      }}
      onLayout={({ nativeEvent }) => {
        room.current = nativeEvent.layout.height;
      }}
    >
      <View ref={content} collapsable={false}>
        <RevealContext value={reveal}>{children}</RevealContext>
      </View>
    </ScrollView>
  );
}

/** Scrolls its `FieldScroll` to itself when it mounts. */
export function Unfolded({ children }: { children: ReactNode }) {
  const reveal = use(RevealContext);
  const part = useRef<Part>(null);
  useEffect(() => {
    if (part.current) reveal?.(part.current);
  }, [reveal]);

  return (
    <View ref={part} collapsable={false}>
      {children}
    </View>
  );
}
