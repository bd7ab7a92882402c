import { useLocalSearchParams, useNavigation } from 'expo-router';
import { useLayoutEffect, useRef } from 'react';
import { createStore, useStore } from '@/data/stores/createStore';
import type { LongListRef } from '@/ui/lists/LongList';
import type { ListsSection } from './ListsSection';
import { LISTS_SECTIONS } from './sections';

/** Outlives the screen, but not the app. */
const chosen = createStore<ListsSection>(LISTS_SECTIONS[0]);

/** The open section: the last one chosen, by a tap or by `/lists?tab=`. */
export function useCurrentSection() {
  const { tab } = useLocalSearchParams<{ tab?: string }>();
  const navigation = useNavigation<{ setParams: (params: { tab: undefined }) => void }>();
  const page = useRef<LongListRef>(null);

  useLayoutEffect(() => {
    if (tab === undefined) return;
    const asked = LISTS_SECTIONS.find(({ key }) => key === tab);
    if (asked) {
      chosen.set(asked);
      // A deep link leads to the top of the section, however far the last one was scrolled.
      page.current?.scrollToOffset({ offset: 0, animated: false });
    }
    // If it stayed in the URL, the same link would change nothing the next time.
    navigation.setParams({ tab: undefined });
  }, [tab, navigation]);

  return { page, section: useStore(chosen), choose: chosen.set };
}
