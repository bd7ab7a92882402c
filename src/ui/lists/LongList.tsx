import {
  LegendList,
  type LegendListProps,
  type LegendListRef,
  type LegendListRenderItemProps,
} from '@legendapp/list/react-native';
import type { ReactNode, Ref } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { GlidingList } from './gliding';
import { TAPS_WHILE_TYPING } from './tapsWhileTyping';

/** A `RecordRow` of the usual size. Only a first guess: every row is measured. */
const ROW_HEIGHT = 56;

export type LongListRef = LegendListRef;

type Props<Item> = Omit<
  LegendListProps<Item>,
  'children' | 'data' | 'keyExtractor' | 'renderItem' | 'extraData' | 'recycleItems'
> & {
  data: readonly Item[];
  keyExtractor: (item: Item) => string;
  renderItem: (row: LegendListRenderItemProps<Item>) => ReactNode;
  /** Rows slide to their new places. `ScrollPage` shows what else that takes. */
  glides?: boolean;
  ref?: Ref<LongListRef>;
};

/**
 * Any list that may grow past a few screens. It draws what can be seen and a little more, a row at
 * a time. A row is a `memo` that hands its id to a function which stays the same, so that one tick
 * redraws one row: `tools/gallery/routes/list.tsx` is the example.
 *
 * A conversation is not turned upside down, which Android does slowly. It stands oldest first, with
 * `initialScrollAtEnd`, `alignItemsAtEnd`, `maintainScrollAtEnd`, `maintainVisibleContentPosition`,
 * and `onStartReached` for its history.
 *
 * A browser cuts off what reaches out of a row: a card leaves room for its shadow inside its own.
 */
export function LongList<Item>({ style, contentContainerStyle, glides, ...list }: Props<Item>) {
  const List = glides ? GlidingList : LegendList;
  return (
    <List
      estimatedItemSize={ROW_HEIGHT}
      {...TAPS_WHILE_TYPING}
      {...list}
      style={{ flex: 1, ...spelledOut(style) }}
      contentContainerStyle={spelledOut(contentContainerStyle)}
      // The list looks only at its items: rows would go on showing what `renderItem` once knew.
      extraData={list.renderItem}
      // A row handed on to another record saves a tenth, and takes its tick's motion along.
      recycleItems={false}
    />
  );
}

/** In a browser the list takes its styles as CSS, which doesn't know the phone's two short words. */
function spelledOut(style: StyleProp<ViewStyle>): ViewStyle {
  const {
    paddingHorizontal: sides,
    paddingVertical: ends,
    ...rest
  } = StyleSheet.flatten(style) ?? {};
  return {
    paddingLeft: sides,
    paddingRight: sides,
    paddingTop: ends,
    paddingBottom: ends,
    ...rest,
  };
}
