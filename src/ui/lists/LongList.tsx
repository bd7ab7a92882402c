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

/** The usual height of a `RecordRow`. Only a first estimate: every row is measured. */
const ROW_HEIGHT = 56;

export type LongListRef = LegendListRef;

type Props<Item> = Omit<
  LegendListProps<Item>,
  'children' | 'data' | 'keyExtractor' | 'renderItem' | 'extraData' | 'recycleItems'
> & {
  data: readonly Item[];
  keyExtractor: (item: Item) => string;
  renderItem: (row: LegendListRenderItemProps<Item>) => ReactNode;
  /** Rows slide to their new places. See `ScrollPage` for what else this needs. */
  glides?: boolean;
  ref?: Ref<LongListRef>;
};

/**
 * Any list that may grow past a few screens. It renders the visible rows and a few more, one at a
 * time. A row is a `memo` that passes its id to a function with a stable identity, so that one tick
 * re-renders one row: see `tools/gallery/routes/list.tsx`.
 *
 * For a conversation, don't invert the list, which is slow on Android. Order it oldest first, with
 * `initialScrollAtEnd`, `alignItemsAtEnd`, `maintainScrollAtEnd`, `maintainVisibleContentPosition`,
 * and `onStartReached` for its history.
 *
 * A browser clips whatever overflows a row, so a card leaves room for its shadow inside the row.
 */
export function LongList<Item>({ style, contentContainerStyle, glides, ...list }: Props<Item>) {
  const List = glides ? GlidingList : LegendList;
  return (
    <List
      estimatedItemSize={ROW_HEIGHT}
      // Otherwise browsers take a swipe to another tab for horizontal scrolling, and cancel it.
      showsHorizontalScrollIndicator={false}
      {...TAPS_WHILE_TYPING}
      {...list}
      style={{ flex: 1, ...spelledOut(style) }}
      contentContainerStyle={spelledOut(contentContainerStyle)}
      // Only new items re-render the rows: without this, they would keep a stale `renderItem`.
      extraData={list.renderItem}
      // Recycling saves a tenth of the time, but carries a tick's animation over to another record.
      recycleItems={false}
    />
  );
}

/** The web list takes CSS styles, which have no `paddingHorizontal` or `paddingVertical`. */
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
