import { useLocalSearchParams, useNavigation } from 'expo-router';
import { type ComponentRef, useLayoutEffect, useRef, useState } from 'react';
import type { ScrollView } from 'react-native';
import { parseDayParam } from '@/time/wallDate';

/** The key of the day that was picked, or named by `/calendar?day=`; until then, today's. */
export function useSelectedDay(todayKey: string) {
  const { day } = useLocalSearchParams<{ day?: string }>();
  const navigation = useNavigation<{ setParams: (params: { day: undefined }) => void }>();
  const page = useRef<ComponentRef<typeof ScrollView>>(null);
  const linked = day !== undefined && parseDayParam(day) ? day : null;
  const [selection, select] = useState(linked);

  useLayoutEffect(() => {
    if (linked) {
      select(linked);
      // The day stands at the beginning, however far another one was read.
      page.current?.scrollTo({ y: 0, animated: false });
    }
    // Left in the address, the same link would change nothing the next time.
    if (day !== undefined) navigation.setParams({ day: undefined });
  }, [day, linked, navigation]);

  // Who picks today means whatever day it is, also after midnight.
  const pick = (key: string) => select(key === todayKey ? null : key);

  return { page, selectedKey: selection ?? todayKey, pick };
}
