import { createContext, type ReactElement, type ReactNode, type Ref, use, useState } from 'react';
import type { ViewStyle } from 'react-native';
import { createStore, type Store } from '@/data/stores/createStore';
import { useMotionReduced, useThemeColor } from '@/design';
import { FLOATING_BAR_CLEARANCE } from '@/ui/barMetrics';
import { LongList, type LongListRef } from './LongList';

export type PageItem = { key: string; card?: string; draw: () => ReactNode };

type Page = {
  show: (items: PageItem[]) => void;
  /** How far the page has been scrolled, for what keeps its own cards out of memory. */
  scrolled: Store<number>;
};

const PageContext = createContext<Page | null>(null);

export function useScrollPage(): Page {
  const page = use(PageContext);
  if (!page) throw new Error('useScrollPage вне ScrollPage');
  return page;
}

/** About where the content begins, under the title and the tabs. */
const HEAD_HEIGHT = 120;

/** For what is told at the top of the page: whether it can be read there now. */
export function useTopInSight() {
  const { scrolled } = useScrollPage();
  return () => scrolled.get() <= HEAD_HEIGHT;
}

type Props = {
  children: ReactElement;
  /** Other margins, for a screen that has no tab bar to stay clear of. */
  contentStyle?: ViewStyle;
  ref?: Ref<LongListRef>;
};

/**
 * A tab that scrolls as one, however long it grows. Its children are its head, an ordinary view
 * that stays mounted; a `PageRows` anywhere among them hands in the rows that follow.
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
        // Rows of one card are as high as each other, most of them. A row of the expected height is
        // drawn once; for any other the list goes through all of them again.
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
