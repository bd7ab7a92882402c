/*
 * Checks how a stored appearance is parsed, how scheme and palette are resolved, and which sky
 * belongs to an hour. The parsing cases name only the fields that should survive; the defaults
 * fill the rest.
 */
import { DEFAULT_APPEARANCE, parseAppearance, resolvePalette, resolveScheme } from './appearance';
import { paletteDark, paletteLight } from './palettes';
import { skyLook, skyPhaseOf } from './sky';

test.each([
  ['nothing', null, {}],
  ['no JSON', '{"theme":', {}],
  ['null', 'null', {}],
  ['a list', '["dark"]', {}],
  [
    'an accent by its old name',
    '{"theme":"dark","accent":"coral"}',
    { theme: 'dark', accent: 'orange' },
  ],
  ['a word that every object knows', '{"accent":"constructor"}', {}],
  [
    'a damaged record',
    '{"theme":"light","accent":"pink","sky":"noon","reduceMotion":"yes","more":1}',
    { theme: 'light' },
  ],
])('invalid parts of a stored appearance get their defaults: %s', (_name, stored, kept) => {
  // The comparison covers the whole object, so the stray `more` of the damaged record would fail
  // it.
  expect(parseAppearance(stored)).toEqual({ ...DEFAULT_APPEARANCE, ...kept });
});

test('the light scheme is used if the system has no preference', () => {
  expect(resolveScheme('system', 'dark')).toBe('dark');
  expect(resolveScheme('system', null)).toBe('light');
  expect(resolveScheme('system', 'unspecified')).toBe('light');
  expect(resolveScheme('light', 'dark')).toBe('light');
});

test('an accent replaces only the three accent colours of the palette', () => {
  expect(resolvePalette('dark', 'orange')).toEqual({
    ...paletteDark,
    accent: '#D34619',
    accentContrast: '#FFFFFF',
    accentSoft: '#3E2419',
  });
  // Honey is already the accent of the light palette, so replacing the three colours changes
  // nothing.
  expect(resolvePalette('light', 'honey')).toEqual(paletteLight);
});

// The rows hold the hours on both sides of each change: night lasts through 4 and starts again at
// 22.
test.each([
  [4, 'night'],
  [5, 'morning'],
  [11, 'morning'],
  [12, 'day'],
  [16, 'day'],
  [17, 'evening'],
  [21, 'evening'],
  [22, 'night'],
])('at %i the sky shows %s', (hour, phase) => {
  expect(skyPhaseOf(hour)).toBe(phase);
});

test('the sky can be fixed to the morning or turned off', () => {
  // At 23 the automatic sky would be night, so the fixed choice has to win over the hour.
  const morning = skyLook('morning', 23, 'light', paletteLight);
  expect(morning.gradient).toEqual(['#F3D9C4', '#F8E9DC', '#FBF7F1']);
  expect(skyLook('none', 23, 'light', paletteLight)).toMatchObject({
    gradient: null,
    ink: paletteLight.label,
    ring: paletteLight.background,
  });
});
