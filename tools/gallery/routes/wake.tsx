/*
 * Plays the splash over a morning screen and lets it know where the mascot's place below is.
 * `Place` measures itself on layout and offers the spot through the handoff module, stays
 * invisible while the splash covers the screen, then shows its own mascot and a line saying who
 * greets.
 */
import { useLocalSearchParams } from 'expo-router';
import { type ComponentRef, useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { spacing, useMotionReduced } from '@/design';
import { consumeSplashGreeting, offerSpot, useSplashCovering } from '@/shell/splash/handoff';
import { WakeSplash } from '@/shell/splash/WakeSplash';
import { LiveMascot } from '@/ui/mascot';
import { ThemedText } from '@/ui/primitives/ThemedText';

const SIZE = 130;

/** `/wake` plays the splash. With `?spot=none` the screen below has no place for the mascot. */
export default function WakeSample() {
  // Only the exact value `none` removes the place. A missing or different `spot` keeps it.
  const { spot } = useLocalSearchParams<{ spot?: string }>();
  // With reduced motion the splash isn't mounted at all.
  const still = useMotionReduced();
  return (
    <View style={{ flex: 1, padding: spacing.lg, paddingTop: 90 }}>
      <ThemedText variant="screenTitle">Доброе утро</ThemedText>
      {spot !== 'none' && <Place />}
      {!still && <WakeSplash ready />}
    </View>
  );
}

/** Does what Today does: offers the mascot's place, and shows him there after the splash. */
function Place() {
  const place = useRef<ComponentRef<typeof View>>(null);
  const covering = useSplashCovering();
  const [greeting, setGreeting] = useState('');

  // While the splash covers, the effect only registers a cleanup, which withdraws the spot when
  // covering ends or the place unmounts. The greeting is consumed here and not during render, so
  // that further renders with the same `covering` don't consume it again.
  useEffect(() => {
    if (covering) return () => offerSpot(null);
    setGreeting(consumeSplashGreeting() ? 'поздоровался' : 'здоровается Сегодня');
  }, [covering]);

  // Hiding by opacity keeps the place in the layout, so it can be measured while still invisible.
  // The offered size is the same `SIZE` that the mascot below is drawn with, and the two must stay
  // equal.
  const offer = () => {
    place.current?.measureInWindow((x, y) => offerSpot({ x, y, size: SIZE }));
  };

  return (
    <View style={{ alignItems: 'flex-end' }}>
      <View ref={place} onLayout={offer} testID="place" style={{ opacity: covering ? 0 : 1 }}>
        <LiveMascot size={SIZE} />
      </View>
      <ThemedText>{covering ? 'заставка' : greeting}</ThemedText>
    </View>
  );
}
