import { useIsFocused } from 'expo-router';
import { type ComponentRef, useEffect, useRef } from 'react';
import { View } from 'react-native';
import { offerSpot, useSplashCovering } from '@/shell/splash/handoff';
import { LiveMascot } from '@/ui/mascot';

type Place = ComponentRef<typeof View>;

const offer = (place: Place | null, size: number) =>
  place?.measureInWindow((x, y) => offerSpot({ x, y, size }));

/** Where the mascot lives on Today. When the app opens, he flies here out of the splash. */
export function MascotPlace({ size }: { size: number }) {
  const isCovered = useSplashCovering();
  // A notification that started the app shows another screen: he must not land on that.
  const isAwaited = useIsFocused() && isCovered;
  const place = useRef<Place>(null);

  useEffect(() => {
    if (!isAwaited) return;
    // The layout may have come before the splash, and doesn't come again.
    offer(place.current, size);
    return () => offerSpot(null);
  }, [isAwaited, size]);

  return (
    <View
      ref={place}
      collapsable={false}
      onLayout={() => isAwaited && offer(place.current, size)}
      style={isCovered && { opacity: 0 }}
    >
      <LiveMascot size={size} />
    </View>
  );
}
