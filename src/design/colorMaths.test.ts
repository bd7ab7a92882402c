/*
 * Pins the colour calculations to known results and limits. Gradients, accent tones and member
 * surfaces are compared with exact hex values, so a small change in a formula shows up here. The
 * readability test instead checks a minimum contrast for every pair of member colours.
 */
import {
  accentGlow,
  accentStroke,
  contrast,
  memberSurface,
  oklabToRgb,
  rgbToOklab,
  sharedSurface,
  skyFadeStops,
  skyStops,
} from './colorMaths';
import { memberColorByKey } from './memberColors';
import { type AccentKey, memberPalette } from './palettes';

const MORNING = ['#F3D9C4', '#F8E9DC', '#FBF7F1'] as const;

test('the sky gradient runs through its three colours', () => {
  const { colors, locations } = skyStops(MORNING);
  expect(colors).toHaveLength(13);
  // Stops lie at i / 12. The middle colour belongs at 0.42, between stop 5 (0.417) and stop 6
  // (0.5), and the blend is so flat there that both round to it.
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
  // The last two digits are the opacity. Halfway down it is 0.5 × 255 = 127.5, rounded to 128,
  // which is 80 in hex.
  expect(colors.map((color) => color.slice(7))).toEqual(['ff', 'f6', 'c9', '80', '36', '09', '00']);
  expect(colors[0]).toBe('#f3d9c4ff');
  expect(colors[6]).toBe('#fbf7f100');

  // From 300 of 300 on, the position is at least 1, so the sky stays at its bottom colour.
  const below = skyFadeStops(MORNING, 300, 300, 340).colors;
  expect(new Set(below.map((color) => color.slice(0, 7)))).toEqual(new Set(['#fbf7f1']));
});

test.each<[AccentKey, string[], string]>([
  ['honey', ['#FFE68A', '#FFD44D', '#F5C26B', '#F0AD6B', '#E9A23B'], '#CB860D'],
  ['orange', ['#D25433', '#C64225', '#B5352A', '#A6232B', '#9B1519'], '#9B1519'],
  ['mint', ['#8DDCBA', '#7ECFAB', '#79C099', '#72B185', '#64A77F'], '#5B9E76'],
  ['lavender', ['#CDBFFF', '#BEB2F4', '#ACA7E6', '#989BD9', '#918FCD'], '#8886C3'],
])('glow and stroke colours of the accent %s', (accent, glow, stroke) => {
  // The last tone of the glow is where the stroke starts: orange's has enough contrast and stays,
  // the others are darkened.
  expect(accentGlow(accent)).toEqual(glow);
  expect(accentStroke(accent)).toBe(stroke);
});

test.each([
  ['#963D4A', '#963D4A', '#FFFFFF', '#963D4A'],
  ['#5e5e5e', '#5E5E5E', '#FFFFFF', '#5E5E5E'],
  ['#7E6B9E', '#7E6B9E', '#FFFFFF', '#7E6B9E'],
  ['#D98E2B', '#D98E2B', '#191613', '#9B661F'],
  ['#8F9A3D', '#8F9A3D', '#191613', '#6F782F'],
  ['rgba(1, 2, 3, 0.5)', 'rgba(1, 2, 3, 0.5)', '#FFFFFF', 'rgba(1, 2, 3, 0.5)'],
])('surface colours for the member colour %s', (color, fill, ink, onWhite) => {
  // A colour that isn't six-digit hex comes back unchanged, with white ink.
  expect(memberSurface(color)).toEqual({ fill, ink, sub: `${ink}D1`, onWhite });
});

test('small text is readable on every member’s colour, alone and next to any other', () => {
  const colors = [...memberPalette, memberColorByKey(memberPalette, -1)];
  for (const color of colors) {
    const { fill, ink } = memberSurface(color);
    expect(contrast(fill, ink), color).toBeGreaterThanOrEqual(4.5);
    for (const other of colors) {
      const { fills, ink } = sharedSurface([color, other]);
      for (const ground of fills) {
        expect(contrast(ground, ink), `${color} and ${other}`).toBeGreaterThanOrEqual(4.5);
      }
    }
  }
});

test('black on white has a contrast of 21', () => {
  expect(contrast('#000000', '#ffffff')).toBeCloseTo(21);
});

test('a colour outside the RGB range is clipped', () => {
  // Pure red has an A of about 0.22. With 0.5, red rises above its range while green and blue fall
  // below zero.
  const { r, g, b } = oklabToRgb({ ...rgbToOklab({ r: 255, g: 0, b: 0 }), A: 0.5 });
  expect([r, g, b].map(Math.round)).toEqual([255, 0, 0]);
});
