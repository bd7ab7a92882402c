import { useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';
import { useMotionReduced } from '@/design';
import { box } from '@/design/icons/strokeIcon';
import { COLUMN_MAX } from '@/ui/barMetrics';
import { LitCell } from './LitCell';
import {
  CELL_SIDE,
  cellsToLight,
  type FreeBand,
  unlitOpacity,
  type YearCell,
  yearGrid,
} from './yearGrid';

export type Year = {
  /** Number of lit cells. It grows with every answered question. */
  lit?: number;
  /** One colour for all lit cells. By default the family's colours mix. */
  tint?: string;
  /** Each new number other than 0 makes the lit cells flash once. */
  flash?: number;
  zoom?: boolean;
};

type Props = Year & { free?: FreeBand };

const GROWN = 1.3;

/** The wall of small squares behind the sign-in screens. */
export function LiveYear({ lit = 0, tint, flash = 0, zoom = false, free }: Props) {
  const window = useWindowDimensions();
  const width = Math.min(window.width, COLUMN_MAX);
  const grid = yearGrid(width, window.height);
  const candidates = cellsToLight(grid, free);
  const zoomStyle = useZoom(zoom);
  // When zoomed, the lowest cells would show below the buttons.
  const floor = zoom && free ? free.bottom / GROWN : Number.POSITIVE_INFINITY;

  // A cell mounts when it first lights up, because most people see only a few of them.
  const [everLit, setEverLit] = useState(lit);
  if (lit > everLit) setEverLit(lit);

  return (
    <View style={styles.layer} pointerEvents="none" aria-hidden>
      <Animated.View style={[styles.grid, zoomStyle]}>
        <UnlitCells grid={grid} width={width} height={window.height} />
        {candidates.slice(0, everLit).map(({ id, left, top, color }, order) => (
          <LitCell
            key={id}
            left={left}
            top={top}
            order={order}
            isOn={order < lit && top + CELL_SIDE <= floor}
            color={tint ?? color}
            flash={flash}
          />
        ))}
      </Animated.View>
    </View>
  );
}

function useZoom(zoom: boolean) {
  const still = useMotionReduced();
  const target = zoom ? GROWN : 1;
  const scale = useSharedValue(target);

  useEffect(() => {
    const easing = Easing.inOut(Easing.cubic);
    scale.set(still ? target : withTiming(target, { duration: 900, easing }));
  }, [target, still, scale]);

  return useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
}

type UnlitProps = { grid: YearCell[]; width: number; height: number };

/** One SVG with a path per row instead of hundreds of views. */
function UnlitCells({ grid, width, height }: UnlitProps) {
  const rows = new Map<number, string>();
  for (const { left, top } of grid) {
    if (unlitOpacity(top, height) === 0) continue;
    rows.set(top, (rows.get(top) ?? '') + box(left, top, CELL_SIDE, CELL_SIDE, 7));
  }
  return (
    <Svg width={width} height={height}>
      {[...rows].map(([top, path]) => (
        <Path key={top} d={path} fill="#1E1E22" opacity={unlitOpacity(top, height)} />
      ))}
    </Svg>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, overflow: 'hidden' },
  grid: { ...StyleSheet.absoluteFill, transformOrigin: 'top' },
});
