/*
 * Creates one set of flights for each mounted chat, shares it with the views below through
 * context, and draws the copies in the air in a layer above them. Every new list of entries is
 * recorded after rendering, because a card may fly only if it was seen open earlier.
 */
import { createContext, type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ChatEntry } from '@/contracts/chat/entries';
import { useStore } from '@/data/stores/createStore';
import { createFlights, type Flights } from './createFlights';
import { FlyingRow } from './FlyingRow';

export const FlightsContext = createContext<Flights | null>(null);

type Props = { entries: readonly ChatEntry[]; children: ReactNode };

/** A confirmed card flies to the calendar button, to show where it went. */
export function CalendarFlightProvider({ entries, children }: Props) {
  const [flights] = useState(createFlights);

  // Effects of children run first, so a card that mounts already resolved is checked against the
  // entries of earlier updates.
  useEffect(() => flights.see(entries), [flights, entries]);
  useEffect(() => flights.stop, [flights]);

  return (
    <FlightsContext value={flights}>
      {children}
      <FlightLayer flights={flights} />
    </FlightsContext>
  );
}

/**
 * Subscribes on its own, so that a take-off or landing renders this layer again and not the
 * provider.
 */
function FlightLayer({ flights }: { flights: Flights }) {
  const inTheAir = useStore(flights.inTheAir);
  return (
    <View
      ref={(view) => flights.setLayer(view)}
      collapsable={false}
      aria-hidden
      style={styles.layer}
    >
      {inTheAir.map(({ key, ...flight }) => (
        <FlyingRow key={key} {...flight} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', inset: 0, overflow: 'hidden', pointerEvents: 'none' },
});
