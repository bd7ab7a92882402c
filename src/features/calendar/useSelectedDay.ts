import { useLocalSearchParams, useNavigation } from 'expo-router';
import { useLayoutEffect, useState } from 'react';
import { parseDayParam } from '@/time/wallDate';

/** The key of the day that was picked, or named by `/calendar?day=`; until then, today's. */
export function useSelectedDay(todayKey: string) {
  const { day } = useLocalSearchParams<{ day?: string }>();
  const navigation = useNavigation<{ setParams: (params: { day: undefined }) => void }>();
  const linked = day !== undefined && parseDayParam(day) ? day : null;
  const [selection, select] = useState(linked);

  useLayoutEffect(() => {
    if (linked) select(linked);
    // Left in the address, the same link would change nothing the next time.
    if (day !== undefined) navigation.setParams({ day: undefined });
  }, [day, linked, navigation]);

  // Who picks today means whatever day it is, also after midnight.
  const pick = (key: string) => select(key === todayKey ? null : key);

  return [selection ?? todayKey, pick] as const;
}
