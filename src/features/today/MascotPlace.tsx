import { type ComponentRef, useEffect, useRef } from 'react';
import { View } from 'react-native';
import { offerSpot, useSplashCovering } from '@/shell/splash/handoff';
import { ScreenMascot } from '@/ui/mascot/ScreenMascot';

type Place = ComponentRef<typeof View>;

const offer = (place: Place | null, size: number) =>
  place?.measureInWindow((x, y) => offerSpot({ x, y, size }));

/** Where the mascot lives on Today. When the app opens, he flies here out of the splash. */
export function MascotPlace({ size }: { size: number }) {
  const isCovered = useSplashCovering();
  const place = useRef<Place>(null);

  useEffect(() => {
    if (!isCovered) return;
    // The layout may have come before the splash, and doesn't come again.
    offer(place.current, size);
    return () => offerSpot(null);
  }, [isCovered, size]);

  return (
    <View
      ref={place}
      collapsable={false}
      onLayout={() => isCovered && offer(place.current, size)}
      style={isCovered && { opacity: 0 }}
    >
      <ScreenMascot size={size} />
    </View>
  );
}
