import { type ComponentRef, type ReactNode, useEffect, useRef } from 'react';
import { View } from 'react-native';
import { offerSpot, useSplashCovering } from '@/shell/splash/handoff';

/** Where the mascot lives on Today. When the app opens, he flies here out of the splash. */
export function MascotSpot({ size, children }: { size: number; children: ReactNode }) {
  const isCovered = useSplashCovering();
  const place = useRef<ComponentRef<typeof View>>(null);
  // Measuring takes a moment. What it was for may be over by then, or of another size.
  const round = useRef(0);

  const offer = () => {
    const asked = round.current;
    place.current?.measureInWindow((x, y) => {
      if (asked === round.current) offerSpot({ x, y, size });
    });
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new size is a new place.
  useEffect(() => {
    if (!isCovered) return;
    // The layout may have come before the splash, and doesn't come again.
    offer();
    return () => {
      round.current++;
      offerSpot(null);
    };
  }, [isCovered, size]);

  return (
    <View
      ref={place}
      collapsable={false}
      pointerEvents="box-none"
      onLayout={() => isCovered && offer()}
      style={{ width: size, height: size, opacity: isCovered ? 0 : 1 }}
    >
      {children}
    </View>
  );
}
