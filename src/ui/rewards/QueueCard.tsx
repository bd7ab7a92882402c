import { type ReactNode, useRef } from 'react';
import { StyleSheet, type TextInstance, View } from 'react-native';
import { spacing } from '@/design';
import { QueueHeading } from '@/ui/answers/useGoOn';
import { CardRow } from '@/ui/lists/CardRow';
import type { PageRow } from '@/ui/lists/shownRows';
import { holdStill, useHeldStill } from '@/ui/lists/useHeldStill';
import { useShownRows } from '@/ui/lists/useShownRows';
import { SubHeading } from '@/ui/screen/SubHeading';
import { GroupCard } from '@/ui/sheet/kit/GroupCard';
import { useScreenReader } from '@/ui/spoken/useScreenReader';

type Props<Row> = {
  rows: readonly Row[];
  /** `isOpen`: nobody has answered yet. An answered row keeps its place for a moment. */
  renderRow: (row: Row, isOpen: boolean) => ReactNode;
  /** A last row, for an error. */
  children?: ReactNode;
};

/** Everything that waits for an adult's decision, one row each. */
export function QueueCard<Row extends PageRow>({ rows, renderRow, children }: Props<Row>) {
  const shown = useShownRows(useHeldStill(rows));
  const hasScreenReader = useScreenReader();
  const heading = useRef<TextInstance>(null);
  const open = new Set(rows.map(({ key }) => key));
  if (shown.length === 0 && !children) return null;

  return (
    <View style={styles.queue}>
      <View style={styles.heading}>
        <SubHeading ref={heading}>Ждут тебя</SubHeading>
      </View>
      <View
        onStartShouldSetResponderCapture={holdWhileTapping}
        // Screen readers click without a touch. The row has to stay until their focus moves on.
        onClickCapture={hasScreenReader ? holdStill : undefined}
      >
        <QueueHeading value={heading}>
          <GroupCard>
            {shown.map(({ row, phase }, place) => (
              <CardRow key={row.key} phase={phase} place={place}>
                {renderRow(row, open.has(row.key))}
              </CardRow>
            ))}
            {children}
          </GroupCard>
        </QueueHeading>
      </View>
    </View>
  );
}

/** Also for a tap on a row that is busy: an impatient thumb must not hit the next one. */
function holdWhileTapping() {
  holdStill();
  return false;
}

const styles = StyleSheet.create({
  queue: { gap: spacing.sm },
  heading: { paddingHorizontal: spacing.xs },
});
