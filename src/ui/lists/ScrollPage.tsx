import { useNavigation } from 'expo-router';
import {
  createContext,
  type ReactElement,
  type ReactNode,
  type Ref,
  type RefObject,
  use,
  useEffect,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import type { ViewStyle } from 'react-native';
import { createStore, type Store, useStore } from '@/data/stores/createStore';
import { useMotionReduced, useThemeColor } from '@/design';
import { FLOATING_BAR_CLEARANCE } from '@/ui/barMetrics';
import { LongList, type LongListRef } from './LongList';
import { useIsAway } from './useIsAway';

export type PageItem = { key: string; card?: string; draw: () => ReactNode };

type Page = {
  show: (items: PageItem[]) => void;
  /** The scroll offset, for a part of the head that mounts only its visible cards. */
  scrolled: Store<number>;
  /** Whether the first record is out of sight. */
  readsOn: Store<boolean>;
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

/** Whether somebody is reading further down. Rows that leave would move whatever is being read. */
export function useReadsOn() {
  const isAway = useIsAway();
  return useStore(useScrollPage().readsOn) && !isAway;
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
  const [page] = useState(() => ({ show, scrolled: createStore(0), readsOn: createStore(false) }));
  const headHeight = useRef(0);
  const list = useRef<LongListRef>(null);
  useImperativeHandle(ref, () => list.current as LongListRef);
  useAndroidOffset(list);

  const noteOffset = (offset: number) => {
    // Above the records there may be headings, as of a day without tasks.
    const first = items.findIndex(({ card }) => card !== undefined);
    const top = list.current?.getState().positionAtIndex(first) ?? 0;
    page.scrolled.set(offset);
    page.readsOn.set(offset > headHeight.current + top);
  };

  return (
    <PageContext value={page}>
      <LongList
        ref={list}
        data={items}
        keyExtractor={({ key }) => key}
        // Most rows of a card have the same height. A row of the expected height is rendered once;
        // any other makes the list go through all of them again.
        getItemType={({ card }) => card ?? ''}
        renderItem={({ item }) => item.draw()}
        glides={!still}
        // What is being read stays in place when somebody else changes the rows above it.
        maintainVisibleContentPosition={{
          data: true,
          shouldRestorePosition: page.readsOn.get,
        }}
        onMetricsChange={({ headerSize }) => {
          headHeight.current = headerSize;
        }}
        ListHeaderComponent={children}
        onScroll={({ nativeEvent }) => noteOffset(nativeEvent.contentOffset.y)}
        showsVerticalScrollIndicator={false}
        style={{ backgroundColor: background }}
        contentContainerStyle={[{ paddingBottom: FLOATING_BAR_CLEARANCE }, contentStyle]}
      />
    </PageContext>
  );
}

/** By then, Android has attached the views of a screen that was covered. */
const ATTACHED_MS = 100;

/**
 * While a screen is covered, Android doesn't correct its scroll offset for the rows that have left.
 * The list believes it does, and would render other rows than those in sight.
 */
function useAndroidOffset(list: RefObject<LongListRef | null>) {
  const navigation = useNavigation();
  useEffect(() => {
    const correct = () => {
      const { current } = list;
      current?.getNativeScrollRef().scrollTo({ y: current.getState().scroll, animated: false });
    };
    return navigation.addListener('focus', () => setTimeout(correct, ATTACHED_MS));
  }, [navigation, list]);
}
