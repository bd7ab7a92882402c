/*
 * Checks that the tabs and their route files agree in order, for which neither the router nor the
 * icons are needed.
 */
import { TAB_NAMES, TAB_ROUTES } from './tabs';

vi.mock('expo-router', () => ({ router: {} }));
vi.mock('@/design/icons', () => ({
  CalendarTabIcon: null,
  ListsTabIcon: null,
  PeopleIcon: null,
  SunIcon: null,
}));

test('the tabs keep their order when the router sorts their routes by length', () => {
  expect(TAB_ROUTES.map((route) => route.split('/')[0])).toEqual(TAB_NAMES);
  // The lengths are 5, 8, 11 and 12.
  expect(TAB_ROUTES.toSorted((one, other) => one.length - other.length)).toEqual(TAB_ROUTES);
});
