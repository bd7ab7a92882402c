import { createContext, type ReactElement, type ReactNode, type Ref, use, useState } from 'react';
import type { ViewStyle } from 'react-native';
import { createStore, type Store } from '@/data/stores/createStore';
import { useMotionReduced, useThemeColor } from '@/design';
import { FLOATING_BAR_CLEARANCE } from '@/ui/barMetrics';
import { LongList, type LongListRef } from './LongList';

export type PageItem = { key: string; card?: string; draw: () => ReactNode };

type Page = {
  show: (items: PageItem[]) => void;
  /** The scroll offset, for a part of the head that mounts only its visible cards. */
  scrolled: Store<number>;
};

const PageContext = createContext<Page | null>(null);

export function useScrollPage(): Page {
  const page = use(PageContext);
  if (!page) throw new Error('useScrollPage вне ScrollPage');
  return page;
}

/** Roughly where the content begins, below the title and the tabs. */
const HEAD_HEIGHT = 120;

/** For messages at the top of the page: returns whether they are visible right now. */
export function useTopInSight() {
  const { scrolled } = useScrollPage();
  return () => scrolled.get() <= HEAD_HEIGHT;
}

type Props = {
  children: ReactElement;
  /** Other margins, for a screen without a tab bar. */
  contentStyle?: ViewStyle;
  ref?: Ref<LongListRef>;
};

/**
 * A tab that scrolls as a whole, however long it grows. Its children are the head, an ordinary view
 * that stays mounted; a `PageRows` anywhere in it supplies the rows below.
 */
export function ScrollPage({ children, contentStyle, ref }: Props) {
  const { background } = useThemeColor();
  const still = useMotionReduced();
  const [items, show] = useState<PageItem[]>([]);
  const [page] = useState(() => ({ show, scrolled: createStore(0) }));

  return (
    <PageContext value={page}>
      <LongList
        ref={ref}
        data={items}
        keyExtractor={({ key }) => key}
        // Most rows of a card have the same height. A row of the expected height is rendered once;
        // any other makes the list go through all of them again.
        getItemType={({ card }) => card ?? ''}
        renderItem={({ item }) => item.draw()}
        glides={!still}
        ListHeaderComponent={children}
        onScroll={({ nativeEvent }) => page.scrolled.set(nativeEvent.contentOffset.y)}
        showsVerticalScrollIndicator={false}
        style={{ backgroundColor: background }}
        contentContainerStyle={[{ paddingBottom: FLOATING_BAR_CLEARANCE }, contentStyle]}
      />
    </PageContext>
  );
}
