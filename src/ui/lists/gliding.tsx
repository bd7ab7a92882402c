import type { LegendListProps, LegendListRef } from '@legendapp/list/react-native';
import { AnimatedLegendList } from '@legendapp/list/reanimated';
import type { Ref } from 'react';
import { calmLayout } from '@/design';

type Props<Item> = Omit<LegendListProps<Item>, 'children' | 'refScrollView'> & {
  data: readonly Item[];
  renderItem: NonNullable<LegendListProps<Item>['renderItem']>;
  ref?: Ref<LegendListRef>;
};

const glide = calmLayout();

/** A list whose rows slide to their new places. */
export function GlidingList<Item>(list: Props<Item>) {
  return <AnimatedLegendList {...list} itemLayoutAnimation={glide} />;
}

/** The ref of each row's outermost view. On a phone, the list moves its rows without it. */
export const glidingRow: ((row: unknown) => void) | undefined = undefined;
