import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { Note } from '@/contracts/lists';
import { useStorePart } from '@/data/stores/createStore';
import { useScrollPage } from '@/ui/lists/ScrollPage';
import { useStableCallback } from '@/ui/useStableCallback';
import type { SectionProps } from '../../ListsSection';
import { WallPlace } from './WallPlace';
import {
  GAP,
  type Measured,
  type Piece,
  placePieces,
  placesToDraw,
  wallPieces,
} from './wallLayout';

/** The wall re-renders after each scroll of about a card's height. */
const STEP = 100;
/** Rendered above and below the screen. The page's head, which isn't subtracted, shifts both. */
const BEHIND = 900;
const AHEAD = 400;

type Props = SectionProps & { notes: readonly Note[]; hasTile: boolean };

/** Two columns of cards. Only those near the screen are mounted. */
export function NotesGrid({ notes, hasTile, ...section }: Props) {
  // Outside `Wall`, which re-renders on scrolling: the same pieces don't re-render their cards.
  return <Wall pieces={wallPieces(notes, hasTile)} {...section} />;
}

function Wall({ pieces, members, now, timeZone }: SectionProps & { pieces: Piece[] }) {
  const screen = useWindowDimensions();
  const scrolled = useStorePart(useScrollPage().scrolled, (y) => Math.round(y / STEP) * STEP);
  const [measured, setMeasured] = useState<Measured>(new Map());
  const { edition, isScrolled } = useEdition(pieces, scrolled);
  const { places, height } = placePieces(pieces, measured);

  // Every card reports its height twice, and each state update would re-render the wall.
  const measure = useStableCallback(({ key, note }: Piece, exact: number) => {
    const height = Math.round(exact);
    const last = measured.get(key);
    // In a browser, the views of a covered screen have no height.
    if (height === 0 || (last?.height === height && last.note === note)) return;
    setMeasured((known) => new Map(known).set(key, { height, note }));
  });

  return (
    <View style={[styles.wall, { height }]}>
      {placesToDraw(places, scrolled - BEHIND, scrolled + screen.height + AHEAD).map(
        ({ piece, top }) => (
          <WallPlace
            key={piece.key}
            piece={piece}
            top={top}
            edition={edition}
            enters={!isScrolled}
            onMeasure={measure}
            members={members}
            now={now}
            timeZone={timeZone}
          />
        ),
      )}
    </View>
  );
}

/** Counts the changes of the wall, and whether it has been scrolled since the last one. */
function useEdition(pieces: Piece[], scrolled: number) {
  const [last, setLast] = useState({ pieces, scrolled, edition: 0, isScrolled: false });
  let next = last;
  if (pieces !== last.pieces)
    next = { pieces, scrolled, edition: last.edition + 1, isScrolled: false };
  else if (scrolled !== last.scrolled && !last.isScrolled) next = { ...last, isScrolled: true };
  if (next !== last) setLast(next);
  return next;
}

const styles = StyleSheet.create({ wall: { marginHorizontal: -GAP / 2 } });
