import { type ReactNode, useId, useLayoutEffect } from 'react';
import { StyleSheet } from 'react-native';
import { radius, spacing, useThemeColor } from '@/design';
import { Divider } from '@/ui/sheet/kit/GroupCard';
import { glidingRow } from './gliding';
import { MotionRow } from './MotionRow';
import { useScrollPage } from './ScrollPage';
import type { PageRow, RowPhase } from './shownRows';
import { useShownRows } from './useShownRows';

type Props<Row> = {
  rows: readonly Row[];
  /**
   * Returns a `memo`. A removed row is rendered once more, unchanged, while it fades out. Rows are
   * rendered by the `ScrollPage`, so they can't read contexts provided below it.
   */
  renderRow: (row: Row, isLeaving: boolean) => ReactNode;
};

/** The long part of a `ScrollPage`. Renders nothing in place: the rows follow the page's head. */
export function PageRows<Row extends PageRow>({ rows, renderRow }: Props<Row>) {
  const { show } = useScrollPage();
  const owner = useId();
  const shown = useShownRows(rows);

  useLayoutEffect(() => {
    show(
      shown.map(({ row, phase }, index) => ({
        key: owner + row.key,
        card: row.card,
        draw: () => (
          <RowFrame
            phase={phase}
            place={index}
            isInCard={row.card !== undefined}
            isFirst={shown[index - 1]?.row.card !== row.card}
            isLast={shown[index + 1]?.row.card !== row.card}
          >
            {renderRow(row, phase === 'leaving')}
          </RowFrame>
        ),
      })),
    );
    return () => show([]);
  }, [show, owner, shown, renderRow]);

  return null;
}

type FrameProps = {
  phase: RowPhase;
  place: number;
  isInCard: boolean;
  isFirst: boolean;
  isLast: boolean;
  children: ReactNode;
};

function RowFrame({ phase, place, isInCard, isFirst, isLast, children }: FrameProps) {
  const { surface } = useThemeColor();
  const card = [{ backgroundColor: surface }, isFirst && styles.first, isLast && styles.last];
  return (
    <MotionRow ref={glidingRow} phase={phase} place={place} style={[styles.row, isInCard && card]}>
      {isInCard && !isFirst && <Divider style={styles.divider} />}
      {children}
    </MotionRow>
  );
}

const styles = StyleSheet.create({
  row: { marginHorizontal: spacing.md },
  first: { borderTopLeftRadius: radius.group, borderTopRightRadius: radius.group },
  last: { borderBottomLeftRadius: radius.group, borderBottomRightRadius: radius.group },
  /** Takes no room, so that a row that becomes the first keeps its height. */
  divider: { position: 'absolute', top: 0, left: 0, right: 0 },
});
