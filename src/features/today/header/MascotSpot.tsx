import { type ComponentRef, type ReactNode, useEffect, useRef } from 'react';
import { View } from 'react-native';
import { offerSpot, useSplashCovering } from '@/shell/splash/handoff';

/** Тамиро's place on Today. When the app starts, he flies here from the splash screen. */
export function MascotSpot({ size, children }: { size: number; children: ReactNode }) {
  const isCovered = useSplashCovering();
  const place = useRef<ComponentRef<typeof View>>(null);
  // Measuring is asynchronous. A result that is outdated by then is ignored.
  const round = useRef(0);

  const offer = () => {
    const asked = round.current;
    place.current?.measureInWindow((x, y) => {
      if (asked === round.current) offerSpot({ x, y, size });
    });
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new size moves the mascot.
  useEffect(() => {
    if (!isCovered) return;
    // `onLayout` may have been called before the splash screen, and isn't called again.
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
