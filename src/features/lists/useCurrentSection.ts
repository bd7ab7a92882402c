import { useLocalSearchParams, useNavigation } from 'expo-router';
import { useLayoutEffect } from 'react';
import { createStore, useStore } from '@/data/stores/createStore';
import type { ListsSection } from './ListsSection';
import { LISTS_SECTIONS } from './sections';

/** Outlives the screen, but not the app. */
const chosen = createStore<ListsSection>(LISTS_SECTIONS[0]);

/** The section that shows: the last one chosen, by a tap or by `/lists?tab=`. */
export function useCurrentSection() {
  const { tab } = useLocalSearchParams<{ tab?: string }>();
  const navigation = useNavigation<{ setParams: (params: { tab: undefined }) => void }>();

  useLayoutEffect(() => {
    if (tab === undefined) return;
    const asked = LISTS_SECTIONS.find(({ key }) => key === tab);
    if (asked) chosen.set(asked);
    // Left in the address, the same link would change nothing the next time.
    navigation.setParams({ tab: undefined });
  }, [tab, navigation]);

  return [useStore(chosen), chosen.set] as const;
}
