import { type ComponentRef, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useMotionReduced } from '@/design';
import { StarBurst } from './StarBurst';
import { centerOf, type Measurable, pointIn } from './starFlight';

/** Bursts that are mounted at a time. No finger is so quick that older ones are still visible. */
const KEPT = 3;

/**
 * Star bursts for the rows of a card. Inside a row, the card would clip a burst. Render `bursts`
 * after the card, as the last child of their parent.
 */
export function useBurstsOver() {
  const still = useMotionReduced();
  const layer = useRef<ComponentRef<typeof View>>(null);
  const [spots, setSpots] = useState<{ fire: number; x: number; y: number }[]>([]);

  const burstAt = (view: Measurable | null) => {
    const middle = centerOf(view);
    if (still || !middle || !layer.current) return;
    const at = pointIn(layer.current, middle);
    setSpots((old) => [...old, { ...at, fire: (old.at(-1)?.fire ?? 0) + 1 }].slice(-KEPT));
  };

  const bursts = (
    <View ref={layer} collapsable={false} style={styles.layer}>
      {spots.map(({ fire, x, y }) => (
        <View key={fire} style={[styles.spot, { left: x, top: y }]}>
          <StarBurst fire={fire} />
        </View>
      ))}
    </View>
  );

  return { bursts, burstAt };
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  spot: { position: 'absolute', width: 48, height: 48, marginLeft: -24, marginTop: -24 },
});
