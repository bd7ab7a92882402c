import { useLocalSearchParams, useNavigation } from 'expo-router';
import { type ComponentRef, useLayoutEffect, useRef, useState } from 'react';
import type { ScrollView } from 'react-native';
import { parseDayParam } from '@/time/wallDate';

/** Key of the selected day, which can come from the deep link `/calendar?day=`. Default: today. */
export function useSelectedDay(todayKey: string) {
  const { day } = useLocalSearchParams<{ day?: string }>();
  const navigation = useNavigation<{ setParams: (params: { day: undefined }) => void }>();
  const page = useRef<ComponentRef<typeof ScrollView>>(null);
  const linked = day !== undefined && parseDayParam(day) ? day : null;
  const [selection, select] = useState(linked);

  useLayoutEffect(() => {
    if (linked) {
      select(linked);
      // The new day is at the top, however far the page was scrolled.
      page.current?.scrollTo({ y: 0, animated: false });
    }
    // If it stayed in the URL, the same link would change nothing the next time.
    if (day !== undefined) navigation.setParams({ day: undefined });
  }, [day, linked, navigation]);

  // Picking today follows the date, also after midnight.
  const pick = (key: string) => select(key === todayKey ? null : key);

  return { page, selectedKey: selection ?? todayKey, pick };
}
