import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { radius, useThemeColor } from '@/design';
import { AwaitedList } from '@/ui/states/AwaitedList';
import { FocusCard } from './FocusCard';
import { FreeDayCard } from './FreeDayCard';

type Card = ComponentProps<typeof FocusCard>;

type Props = Pick<ComponentProps<typeof AwaitedList>, 'query'> &
  Omit<Card, 'focus'> & {
    /** Null on a free day. */
    focus: Card['focus'] | null;
    isKnown: boolean;
  };

/** The card on which the mascot stands. Without records it says why there are none. */
export function TodayFocus({ query, isKnown, focus, ...card }: Props) {
  const { surface } = useThemeColor();
  if (!isKnown) {
    return (
      <View style={[styles.awaited, { backgroundColor: surface }]}>
        <AwaitedList query={query} rows={2} />
      </View>
    );
  }
  return focus ? <FocusCard focus={focus} {...card} /> : <FreeDayCard />;
}

const styles = StyleSheet.create({
  awaited: { borderRadius: radius.xl, borderCurve: 'continuous', overflow: 'hidden' },
});
