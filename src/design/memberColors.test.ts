/*
 * Checks that known keys pick their palette colour, while an unlisted key, an absent member or a
 * map not loaded yet gives the grey.
 */
import { memberColorByKey, memberColorOf } from './memberColors';

test('unknown members and unknown colour keys are grey', () => {
  const palette = ['#963D4A', '#4E93A6'];
  const members = new Map([
    ['lev', { colorKey: 1 }],
    ['newcomer', { colorKey: 9 }],
  ]);
  expect(memberColorOf(palette, members, 'lev')).toBe('#4E93A6');
  // Key 9 lies past the two palette entries, so the lookup finds undefined.
  expect(memberColorOf(palette, members, 'newcomer')).toBe('#B6B1A9');
  expect(memberColorOf(palette, members, 'gone')).toBe('#B6B1A9');
  expect(memberColorOf(palette, undefined, 'lev')).toBe('#B6B1A9');
  expect(memberColorByKey(palette, 2)).toBe('#B6B1A9');
});
