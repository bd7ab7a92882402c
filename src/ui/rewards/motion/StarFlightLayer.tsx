/*
 * Turns each take-off signal into a group of flying stars and passes every landing on to the
 * counter's listeners. A flight stays in state from its take-off until its last star lands.
 */
import { type ComponentRef, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useMotionReduced } from '@/design';
import { FlyingStar } from './FlyingStar';
import { landings, pointIn, type StarFlight, takeOffs } from './starFlight';

/** Shows earned stars in flight. Place it over the whole screen, outside of scrolling content. */
export function StarFlightLayer() {
  // With reduced motion `Flights` is not mounted, so nothing listens for take-offs and no landings
  // are told from here.
  return useMotionReduced() ? null : <Flights />;
}

function Flights() {
  const layer = useRef<ComponentRef<typeof View>>(null);
  const [flights, setFlights] = useState<StarFlight[]>([]);

  useEffect(
    () =>
      takeOffs.listen((flight) => {
        if (!layer.current) return;
        // The signal carries window coordinates, but the stars are positioned inside this layer,
        // whose corner need not be the window's.
        const from = pointIn(layer.current, flight.from);
        const to = pointIn(layer.current, flight.to);
        // Adds to the flights under way, so a second launch does not cut the first one short.
        setFlights((others) => [...others, { ...flight, from, to }]);
      }),
    [],
  );

  const land = ({ id, count }: StarFlight, index: number) => {
    landings.tell();
    // The highest index has the longest delay and lands last; of five stars it starts 320 ms after
    // the first. Dropping the flight sooner would unmount stars still in the air.
    if (index === count - 1) setFlights((all) => all.filter((flight) => flight.id !== id));
  };

  return (
    <View ref={layer} collapsable={false} style={styles.layer}>
      {flights.flatMap((flight) =>
        Array.from({ length: flight.count }, (_, index) => index).map((index) => (
          <FlyingStar
            key={`${flight.id} ${index}`}
            from={flight.from}
            to={flight.to}
            index={index}
            onLanded={() => land(flight, index)}
          />
        )),
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, zIndex: 20, overflow: 'hidden', pointerEvents: 'none' },
});
