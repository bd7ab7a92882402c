import { type ComponentRef, useEffect, useRef } from 'react';
import { View } from 'react-native';
import { offerSpot, useSplashCovering } from '@/shell/splash/handoff';
import { LiveMascot } from '@/ui/mascot';

/** Where the mascot lives on Today. When the app opens, he flies here out of the splash. */
export function MascotPlace({ size }: { size: number }) {
  const isCovered = useSplashCovering();
  const place = useRef<ComponentRef<typeof View>>(null);

  const offer = () => {
    place.current?.measureInWindow((x, y) => offerSpot({ x, y, size }));
  };
  useEffect(() => {
    if (isCovered) return () => offerSpot(null);
  }, [isCovered]);

  return (
    <View
      ref={place}
      collapsable={false}
      onLayout={isCovered ? offer : undefined}
      style={isCovered && { opacity: 0 }}
    >
      <LiveMascot size={size} />
    </View>
  );
}
