import type { ColorValue } from 'react-native';
import Svg, { Path } from 'react-native-svg';

export type IconProps = { size?: number; color: ColorValue };

/** Otherwise browsers squeeze the icon next to long text. */
const FIRM = { flexShrink: 0 };

type Drawing = { grid?: number; stroke?: number; size?: number };

/**
 * Makes an icon component from SVG outlines. They are joined into one path: on a phone each path is
 * a native view of its own, and lists contain many icons.
 */
export function strokeIcon(
  outlines: readonly string[],
  { grid = 24, stroke = 2, size: ownSize = grid }: Drawing = {},
) {
  const path = outlines.join('');
  return ({ size = ownSize, color }: IconProps) => (
    <Svg width={size} height={size} viewBox={`0 0 ${grid} ${grid}`} style={FIRM} aria-hidden>
      <Path
        d={path}
        fill="none"
        stroke={color}
        strokeWidth={stroke}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </Svg>
  );
}

export const circle = (x: number, y: number, radius: number) =>
  `M${x - radius} ${y}a${radius} ${radius} 0 1 0 ${2 * radius} 0a${radius} ${radius} 0 1 0 ${-2 * radius} 0z`;

export const box = (x: number, y: number, width: number, height: number, corner: number) => {
  const turn = (dx: number, dy: number) => `a${corner} ${corner} 0 0 1 ${dx} ${dy}`;
  const [across, down] = [width - 2 * corner, height - 2 * corner];
  return [
    `M${x + corner} ${y}h${across}${turn(corner, corner)}v${down}${turn(-corner, corner)}`,
    `h${-across}${turn(-corner, -corner)}v${-down}${turn(corner, -corner)}z`,
  ].join('');
};

/** A line of almost no length. Its round caps make a dot. */
export const dot = (x: number, y: number) => `M${x} ${y}h.01`;
