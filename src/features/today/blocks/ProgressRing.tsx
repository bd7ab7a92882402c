/*
 * Draws progress as two circles of the same size, the coloured one cut to length by a dash.
 */
import Svg, { Circle } from 'react-native-svg';
import { useThemeColor } from '@/design';

const SIZE = 52;
const RING = { cx: SIZE / 2, cy: SIZE / 2, r: 21, strokeWidth: 7, fill: 'none' };
/**
 * The full circumference, about 132. One of four done gives a dash of about 33, and the equally
 * long gap keeps it from repeating.
 */
const AROUND = 2 * Math.PI * RING.r;

/** Fills clockwise, starting at the top. */
export function ProgressRing({ done, total }: { done: number; total: number }) {
  const { track, success } = useThemeColor();
  return (
    <Svg width={SIZE} height={SIZE} aria-hidden>
      <Circle {...RING} stroke={track} />
      {done > 0 && (
        <Circle
          {...RING}
          stroke={success}
          strokeLinecap="round"
          strokeDasharray={[(done / total) * AROUND, AROUND]}
          rotation={-90}
          originX={RING.cx}
          originY={RING.cy}
        />
      )}
    </Svg>
  );
}
