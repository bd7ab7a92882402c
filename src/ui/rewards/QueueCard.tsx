import { type ReactNode, type Ref, useRef } from 'react';
import { StyleSheet, type TextInstance, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { spacing, useThemeColor } from '@/design';
import { QueueHeading } from '@/ui/answers/useGoOn';
import { MotionRow } from '@/ui/lists/MotionRow';
import type { PageRow } from '@/ui/lists/shownRows';
import { holdStill, useHeldStill } from '@/ui/lists/useHeldStill';
import { useShownRows } from '@/ui/lists/useShownRows';
import { SubHeading } from '@/ui/screen/SubHeading';
import { GroupCard } from '@/ui/sheet/kit/GroupCard';
import { useKitLayout } from '@/ui/sheet/kit/useKitLayout';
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
  const { surface } = useThemeColor();
  const glide = useKitLayout();
  const hasScreenReader = useScreenReader();
  const heading = useRef<TextInstance>(null);
  const open = new Set(rows.map(({ key }) => key));
  if (shown.length === 0 && !children) return null;

  return (
    <View style={styles.queue}>
      <Heading ref={heading} />
      <View
        onStartShouldSetResponderCapture={holdWhileTapping}
        // Screen readers click without a touch. The row has to stay until their focus moves on.
        onClickCapture={hasScreenReader ? holdStill : undefined}
      >
        <GroupCard>
          {shown.map(({ row, phase }, place) => (
            <Animated.View key={row.key} layout={glide}>
              <MotionRow phase={phase} place={place} style={{ backgroundColor: surface }}>
                <QueueHeading value={heading}>{renderRow(row, open.has(row.key))}</QueueHeading>
              </MotionRow>
            </Animated.View>
          ))}
          {children}
        </GroupCard>
      </View>
    </View>
  );
}

/** Also for a tap on a row that is busy: an impatient thumb must not hit the next one. */
function holdWhileTapping() {
  holdStill();
  return false;
}

const Heading = ({ ref }: { ref: Ref<TextInstance> }) => (
  <View style={styles.heading}>
    <SubHeading ref={ref}>Ждут тебя</SubHeading>
  </View>
);

const styles = StyleSheet.create({
  queue: { gap: spacing.sm },
  heading: { paddingHorizontal: spacing.xs },
});
