/*
 * Pins the bar's geometry to worked numbers; 22 is where the inset's minimum of 12 stops applying,
 * as 22 - 10 = 12.
 */
import { barBottomInset, tabBarTop, tabPillTop, tabSlotCenter } from './barMetrics';

test.each([
  [0, 12, 76, 136],
  [22, 12, 76, 136],
  [48, 38, 102, 162],
])('the tab bar above a system bar of %i points', (safeBottom, inset, pillTop, barTop) => {
  expect(barBottomInset(safeBottom)).toBe(inset);
  expect(tabPillTop(safeBottom)).toBe(pillTop);
  expect(tabBarTop(safeBottom)).toBe(barTop);
});

test('a record flies to the middle of its tab, on a phone and on a tablet', () => {
  expect(tabSlotCenter(0, 390, 844, 0)).toEqual({ x: 65.25, y: 800 });
  // The 480-point column starts at (800 - 480) / 2 = 160.
  expect(tabSlotCenter(3, 800, 1280, 48)).toEqual({ x: 563.5, y: 1210 });
});
