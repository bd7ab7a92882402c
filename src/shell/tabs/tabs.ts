import { router } from 'expo-router';
import { CalendarTabIcon, ListsTabIcon, PeopleIcon, SunIcon } from '@/design/icons';

/** The main screens from left to right, which is also the order of a swipe. */
export const TABS = [
  { name: 'today', label: 'Сегодня', Icon: SunIcon },
  { name: 'calendar', label: 'Календарь', Icon: CalendarTabIcon },
  { name: 'lists', label: 'Списки', Icon: ListsTabIcon },
  { name: 'family', label: 'Семья', Icon: PeopleIcon },
] as const;

export const TAB_NAMES = TABS.map(({ name }) => name);

/**
 * Their files. The router takes those with short names first: in any other order than here, it would
 * draw all of the first screen a second time.
 */
export const TAB_ROUTES = ['today', 'calendar', 'lists/index', 'family/index'] as const;

/** A press, a drag of the highlight and a swipe of the page all come down to this. */
export function selectTab(index: number) {
  const name = TAB_NAMES[index];
  if (name) router.navigate(`/${name}`);
}
