/*
 * Puts one piece of the wall at its column and top, and reports the height it really takes. That
 * height goes up through `onMeasure`, the wall stacks its pieces again, and a new `top` comes back
 * down. What was true on mount is kept in `came`, which decides whether the piece fades in and
 * whether later moves glide.
 */
import { type ComponentRef, memo, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, type View } from 'react-native';
import Animated, { css, cubicBezier } from 'react-native-reanimated';
import { calmEnter, useMotionReduced } from '@/design';
import type { SectionProps } from '../../ListsSection';
import { noteAuthor, noteMetaLabel } from '../noteWording';
import { NewNoteTile, NoteCard } from './NoteCard';
import { useResized } from './useResized';
import { GAP, type Piece } from './wallLayout';

const STAGGER_MS = 40;
/**
 * Limits the delay of the entrance: row 3 waits 3 × 40 = 120 ms, row 6 and all rows below it 240
 * ms.
 */
const STAGGERED_ROWS = 6;

type Props = SectionProps & {
  piece: Piece;
  top: number;
  edition: number;
  /** Read on mount only: a card that scrolling mounts appears without an animation. */
  enters: boolean;
  onMeasure: (piece: Piece, height: number) => void;
};

export const WallPlace = memo(function WallPlace(props: Props) {
  const { piece, top, edition, enters, onMeasure, members, now, timeZone } = props;
  const { note, column, row } = piece;
  const still = useMotionReduced();
  // The initializer runs once per mount, so later changes of `edition` or `enters` leave both
  // values as they were.
  const [came] = useState(() => ({
    edition,
    entering: enters && !still && calmEnter(Math.min(row, STAGGERED_ROWS) * STAGGER_MS),
  }));

  const frame = useRef<ComponentRef<typeof View>>(null);
  const resized = useResized(frame, (height) => onMeasure(piece, height));
  // Before the first paint, in which it would overlap its neighbour. `useResized` runs later.
  useLayoutEffect(() => {
    // Without a view the height counts as 0, which the wall ignores.
    onMeasure(piece, frame.current?.getBoundingClientRect().height ?? 0);
  }, [piece, onMeasure]);

  const content = note ? (
    <NoteCard note={note} caption={noteMetaLabel(note, noteAuthor(note, members), now, timeZone)} />
  ) : (
    <NewNoteTile />
  );

  return (
    <Animated.View
      ref={frame}
      {...resized}
      style={[
        styles.place,
        { transform: [{ translateX: `${column * 100}%` }, { translateY: top }] },
        // Moves from its estimated to its true position without an animation.
        !still && edition !== came.edition && motion.gliding,
      ]}
    >
      {came.entering ? <Animated.View entering={came.entering}>{content}</Animated.View> : content}
    </Animated.View>
  );
});

/**
 * `translateX` is relative to the piece's own width: at half the wall's width, 100% is exactly the
 * right column.
 */
const styles = StyleSheet.create({
  place: { position: 'absolute', top: 0, left: 0, width: '50%', paddingHorizontal: GAP / 2 },
});

const motion = css.create({
  gliding: {
    transitionProperty: 'transform',
    transitionDuration: 220,
    transitionTimingFunction: cubicBezier(1 / 3, 1, 2 / 3, 1),
  },
});
