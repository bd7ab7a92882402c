import {
  accentGlow,
  accentStroke,
  contrast,
  memberShade,
  memberSurface,
  oklabToRgb,
  rgbToOklab,
  sharedShade,
  skyFadeStops,
  skyStops,
} from './colorMaths';
import { type AccentKey, memberPalette } from './palettes';

const MORNING = ['#F3D9C4', '#F8E9DC', '#FBF7F1'] as const;

test('the sky gradient runs through its three colours', () => {
  const { colors, locations } = skyStops(MORNING);
  expect(colors).toHaveLength(13);
  expect([colors[0], colors[5], colors[6], colors[11], colors[12]]).toEqual([
    '#f3d9c4',
    '#f8e9dc',
    '#f8e9dc',
    '#fbf7f1',
    '#fbf7f1',
  ]);
  expect([locations[0], locations[3], locations[12]]).toEqual([0, 0.25, 1]);
});

test('the strip at the top of a page continues the sky and fades out', () => {
  const { colors } = skyFadeStops(MORNING, 300, 0, 300);
  expect(colors.map((color) => color.slice(7))).toEqual(['ff', 'f6', 'c9', '80', '36', '09', '00']);
  expect(colors[0]).toBe('#f3d9c4ff');
  expect(colors[6]).toBe('#fbf7f100');

  const below = skyFadeStops(MORNING, 300, 300, 340).colors;
  expect(new Set(below.map((color) => color.slice(0, 7)))).toEqual(new Set(['#fbf7f1']));
});

test.each<[AccentKey, string[], string]>([
  ['honey', ['#FFE68A', '#FFD44D', '#F5C26B', '#F0AD6B', '#E9A23B'], '#CB860D'],
  ['orange', ['#D25433', '#C64225', '#B5352A', '#A6232B', '#9B1519'], '#9B1519'],
  ['mint', ['#8DDCBA', '#7ECFAB', '#79C099', '#72B185', '#64A77F'], '#5B9E76'],
  ['lavender', ['#CDBFFF', '#BEB2F4', '#ACA7E6', '#989BD9', '#918FCD'], '#8886C3'],
])('glow and stroke colours of the accent %s', (accent, glow, stroke) => {
  expect(accentGlow(accent)).toEqual(glow);
  expect(accentStroke(accent)).toBe(stroke);
});

test.each([
  ['#963D4A', '#963D4A', '#963D4A'],
  ['#5e5e5e', '#5E5E5E', '#5E5E5E'],
  ['#7E6B9E', '#7E6B9E', '#7E6B9E'],
  ['#D98E2B', '#D98E2B', '#9B661F'],
  ['#8F9A3D', '#8F9A3D', '#6F782F'],
  ['rgba(1, 2, 3, 0.5)', 'rgba(1, 2, 3, 0.5)', 'rgba(1, 2, 3, 0.5)'],
])('surface colours for the member colour %s', (color, fill, onWhite) => {
  expect(memberSurface(color)).toEqual({ fill, ink: '#FFFFFF', sub: '#FFFFFFD1', onWhite });
});

test.each(memberPalette)('white text has enough contrast on the shade of %s', (color) => {
  expect(contrast(memberShade(color), '#FFFFFF')).toBeGreaterThanOrEqual(4.5);
});

test('the lightest of several colours decides how dark their shared shade is', () => {
  const [garnet = '', , pink = '', orange = ''] = memberPalette;
  expect([[garnet], [garnet, pink], [pink, orange, garnet]].map(sharedShade)).toEqual([
    'rgba(0, 0, 0, 0.00)',
    'rgba(0, 0, 0, 0.11)',
    'rgba(0, 0, 0, 0.25)',
  ]);
});

test('black on white has a contrast of 21', () => {
  expect(contrast('#000000', '#ffffff')).toBeCloseTo(21);
});

test('a colour outside the RGB range is clipped', () => {
  const { r, g, b } = oklabToRgb({ ...rgbToOklab({ r: 255, g: 0, b: 0 }), A: 0.5 });
  expect([r, g, b].map(Math.round)).toEqual([255, 0, 0]);
});
