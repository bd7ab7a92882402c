import { router } from 'expo-router';
import { CalendarTabIcon, ListsTabIcon, PeopleIcon, SunIcon } from '@/design/icons';

/** The main screens from left to right. */
export const TABS = [
  { name: 'today', label: 'Сегодня', Icon: SunIcon },
  { name: 'calendar', label: 'Календарь', Icon: CalendarTabIcon },
  { name: 'lists', label: 'Списки', Icon: ListsTabIcon },
  { name: 'family', label: 'Семья', Icon: PeopleIcon },
] as const;

export const TAB_NAMES = TABS.map(({ name }) => name);

/**
 * Their files, in the order in which the router sorts them: short names first. In any other order
 * it would render the first screen twice.
 */
export const TAB_ROUTES = ['today', 'calendar', 'lists/index', 'family/index'] as const;

/** For a tap, a drag of the highlight and a swipe of the page. */
export function selectTab(index: number) {
  const name = TAB_NAMES[index];
  if (name) router.navigate(`/${name}`);
}
