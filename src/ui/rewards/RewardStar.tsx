/*
 * Draws the gold star as a vector with a vertical gradient and a soft highlight, hidden from
 * screen readers, so the parent has to say what it means.
 */
import { useId } from 'react';
import Svg, { Defs, Ellipse, LinearGradient, Path, Stop } from 'react-native-svg';

/**
 * Spans 3.2 to 20.8 across. The stroke adds 1.6 on each side, giving 1.6 to 22.4, which still fits
 * the 24-unit view box.
 */
const OUTLINE =
  'M12 3.3l2.7 5.6 6.1.85-4.45 4.3 1.1 6.05L12 17.2l-5.45 2.9 1.1-6.05L3.2 9.75l6.1-.85z';

export function RewardStar({ size = 16, dim = false }: { size?: number; dim?: boolean }) {
  // In a browser all stars share one document: with equal ids, hiding the first would dim them all.
  const id = `star${useId().replace(/\W/g, '')}`;
  // The id has lost its punctuation, so `:r1:` gives `url(#starr1)`, a plain reference.
  const gold = `url(#${id})`;
  return (
    <Svg
      width={size}
      height={size}
      viewBox="0 0 24 24"
      style={{ flexShrink: 0, opacity: dim ? 0.45 : 1 }}
      aria-hidden
    >
      <Defs>
        <LinearGradient id={id} x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor="#FFE584" />
          <Stop offset="0.55" stopColor="#FFC93C" />
          <Stop offset="1" stopColor="#F4A21F" />
        </LinearGradient>
      </Defs>
      <Path d={OUTLINE} fill={gold} stroke={gold} strokeWidth={3.2} strokeLinejoin="round" />
      <Ellipse
        cx={10.2}
        cy={9.4}
        rx={2.2}
        ry={1.3}
        transform="rotate(-28 10.2 9.4)"
        fill="#FFFFFF"
        opacity={0.55}
      />
    </Svg>
  );
}
