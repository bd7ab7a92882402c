import { type ComponentRef, type RefObject, useRef, useState } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import {
  LiveMascot,
  type MascotCue,
  type MascotLook,
  type MascotMood,
  riveFrameLike,
} from '@/ui/mascot';
import type { FreeBand } from '../stage';

export type Hero = { mood?: MascotMood; look?: MascotLook; cue?: MascotCue | null };

type Props = Hero & {
  isEmpty: boolean;
  canvas: RefObject<ComponentRef<typeof View> | null>;
  onFree: (free: FreeBand) => void;
};

const LARGEST = 216;
/** If less height is left, Тамиро is hidden: he would only crowd the form above the keyboard. */
const SMALLEST = 76;

const noop = () => {};

/** Fills the height that the form leaves free, with Тамиро in it and the lit cells around him. */
export function EntryHero({ mood, look, cue, isEmpty, canvas, onFree }: Props) {
  const area = useRef<ComponentRef<typeof View>>(null);
  const [height, setHeight] = useState(0);

  const measure = ({ nativeEvent }: LayoutChangeEvent) => {
    setHeight(nativeEvent.layout.height);
    if (!canvas.current) return;
    area.current?.measureLayout(canvas.current, (_left, top, _width, tall) =>
      onFree({ top, bottom: top + tall }),
    );
  };

  const size = Math.min(LARGEST, height - 8);
  const { side, left, top } = riveFrameLike(size);

  return (
    <View ref={area} onLayout={measure} style={styles.area} pointerEvents="box-none">
      {!isEmpty && size >= SMALLEST && (
        // Hidden from screen readers, because a press only makes him wave.
        <View aria-hidden style={{ width: size, height: size }} pointerEvents="box-none">
          <LiveMascot
            size={side}
            mood={mood}
            look={look}
            cue={cue ?? undefined}
            onPress={noop}
            // His frame is larger than his figure and would take taps from the form above.
            hitBox={{ left: -left, top: -top, width: size, height: size }}
            style={[styles.mascot, { left, top }]}
          />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1, alignItems: 'center', justifyContent: 'flex-end' },
  mascot: { position: 'absolute' },
});
