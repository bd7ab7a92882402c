/*
 * Picks what fills the focus place on Today: a waiting card until the day is known, then either
 * the focus card or the card for a free day. The waiting card itself switches between skeleton
 * rows and an error with a retry, depending on the query.
 */
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { apiErrorMessage } from '@/data/api/errors';
import { radius, useThemeColor } from '@/design';
import { FailedState } from '@/ui/states/FailedState';
import { SkeletonList } from '@/ui/states/SkeletonList';
import type { TodayData } from '../useTodayData';
import { FocusCard } from './FocusCard';
import { FreeDayCard } from './FreeDayCard';

type Card = ComponentProps<typeof FocusCard>;

/**
 * The other props of FocusCard pass through untouched; only `focus` is widened, so that null can
 * stand for a free day.
 */
type Props = Omit<Card, 'focus'> & {
  query: Pick<TodayData['events'], 'error' | 'refetch'>;
  /** Null on a free day. */
  focus: Card['focus'] | null;
  isKnown: boolean;
};

/** The card on which Тамиро stands. Without records it shows a placeholder or the error. */
export function TodayFocus({ query, isKnown, focus, ...card }: Props) {
  // Has to come before the look at `focus`: a null there would otherwise announce a free day while
  // the records are still loading.
  if (!isKnown) return <AwaitedDay {...query} />;
  return focus ? <FocusCard focus={focus} {...card} /> : <FreeDayCard />;
}

/**
 * `refetch` is wrapped in a function without parameters, so nothing that the retry button passes
 * along can reach it as options.
 */
function AwaitedDay({ error, refetch }: Props['query']) {
  const { surface } = useThemeColor();
  return (
    <View style={[styles.awaited, { backgroundColor: surface }]}>
      {error ? (
        <FailedState hasMascot={false} message={apiErrorMessage(error)} onRetry={() => refetch()} />
      ) : (
        <SkeletonList rows={2} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  awaited: { borderRadius: radius.xl, borderCurve: 'continuous', overflow: 'hidden' },
});
