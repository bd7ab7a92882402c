import { type ReactNode, useDeferredValue } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated, { FadeIn, type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { spacing, useMotionReduced } from '@/design';
import { dayKey, wallFromDayKey } from '@/time/wallDate';
import { COLUMN_MAX } from '@/ui/barMetrics';
import { pageSpan } from '../model/spans';
import { type Direction, stepSelection } from '../model/steps';
import type { Outlook } from '../Outlook';
import { DayPage } from './DayPage';
import { CURTAIN, OFFSTAGE, SLIDING } from './offstage';
import { usePaging } from './usePaging';

const FADE_MS = 220;

type Props = {
  outlook: Outlook;
  onPick: (dayKey: string) => void;
  onStep: (direction: Direction) => void;
};

/** The current month or week, with its neighbours next to the screen, ready for a swipe. */
export function DayPager({ outlook, onPick, onStep }: Props) {
  const still = useMotionReduced();
  const width = Math.min(useWindowDimensions().width, COLUMN_MAX);
  const [before, current, after] = [pageAt(outlook, -1), pageAt(outlook, 0), pageAt(outlook, 1)];
  const canPrev = before.name !== current.name;
  const canNext = after.name !== current.name;
  const { pan, slot, position } = usePaging({ width, canPrev, canNext, onStep });

  // From a day beyond the bounds, both directions lead to the same month: its keys must differ.
  const behind = before.name === after.name ? { ...before, name: 'twin' } : before;
  const pages = still ? [current] : [canPrev && behind, current, canNext && after];

  return (
    <GestureDetector gesture={pan}>
      <Animated.View
        testID="days"
        entering={outlook.isMonth && !still ? FadeIn.duration(FADE_MS) : undefined}
        style={CURTAIN}
      >
        {pages.map(
          (page) =>
            page && (
              <Slide
                key={page.name}
                slot={slot + page.side}
                position={position}
                width={width}
                isAside={page.side !== 0}
              >
                <DayPage {...outlook} selectedKey={page.selectedKey} onPick={onPick} />
              </Slide>
            ),
        )}
      </Animated.View>
    </GestureDetector>
  );
}

/** A neighbour shows the day that a step selects, or the current one if the step is refused. */
function pageAt({ selectedKey, todayKey, isMonth }: Outlook, side: Direction | 0) {
  const selected = wallFromDayKey(selectedKey);
  const day =
    side === 0 ? selected : stepSelection(selected, wallFromDayKey(todayKey), isMonth, side);
  return { side, name: pageSpan(day, isMonth).first, selectedKey: dayKey(day) };
}

type SlideProps = {
  slot: number;
  position: SharedValue<number>;
  width: number;
  isAside: boolean;
  children: ReactNode;
};

function Slide({ slot, position, width, isAside, children }: SlideProps) {
  // Pages next to the screen render after the visible one.
  const isDue = useDeferredValue(true, !isAside);
  const place = useAnimatedStyle(() => ({
    transform: [{ translateX: (slot - position.get()) * width }],
  }));
  return (
    <Animated.View
      {...(isAside && OFFSTAGE)}
      style={[styles.slide, isAside && styles.aside, SLIDING, place]}
    >
      {(isDue || !isAside) && children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  slide: { paddingHorizontal: spacing.md },
  // Only the current page sets the height: animating it would cost time on every frame.
  aside: { position: 'absolute', top: 0, left: 0, right: 0 },
});
