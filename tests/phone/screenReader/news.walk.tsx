/*
 * Plays each row of a table through the simulated screen reader: a screen is drawn, news is said,
 * and the focus is sent to a view of that screen in the same `act`. The rows differ in whether the
 * news becomes part of what is read at the focus or is a text of its own. Each test also checks
 * that the stops end up with the words they had before.
 */
import { afterAll, beforeAll, expect, jest, test } from '@jest/globals';
import { act, render } from '@testing-library/react-native/pure';
import { createRef, type ReactNode } from 'react';
import { Text, View, type ViewInstance } from 'react-native';
import { Press } from '@/ui/primitives/Press';
import { readFrom } from '@/ui/spoken/readFrom';
import { say } from '@/ui/spoken/say';
import { TextWithNews } from '@/ui/spoken/TextWithNews';
import { phone } from '../device/phone';
import { listenTo } from './listenTo';

/**
 * All rows share this ref, since their elements are made once, when the module loads. Unmounting
 * empties it, so the row without a screen hands null to `readFrom`.
 */
const place = createRef<ViewInstance>();

/**
 * Each string in `heard` is one utterance. News that was spoken just before the focus moved would
 * be cut off by `goTo` and end in «…», so these whole texts also prove the order.
 */
const PLACES: { what: string; screen: ReactNode; heard: string[] }[] = [
  {
    what: 'a button with a name',
    screen: <Press ref={place} accessibilityRole="button" accessibilityLabel="Купить" />,
    heard: ['Отменено. Купить, кнопка'],
  },
  {
    what: 'a row that is read by its parts',
    screen: (
      <Press ref={place} accessibilityRole="button">
        <Text>Молоко</Text>
        <Text>2 л</Text>
      </Press>
    ),
    heard: ['Отменено, Молоко, 2 л, кнопка'],
  },
  {
    what: 'a heading',
    screen: (
      <TextWithNews ref={place} accessibilityRole="header">
        Списки
      </TextWithNews>
    ),
    heard: ['Отменено. Списки, заголовок'],
  },
  {
    what: 'what takes no news',
    screen: <View ref={place} accessible accessibilityLabel="Звёзды" />,
    heard: ['Звёзды', 'Отменено'],
  },
  { what: 'what is gone', screen: null, heard: ['Отменено'] },
];

// `speech` measures its texts by `Date.now()`, which the fake timers move too.
beforeAll(() => void jest.useFakeTimers());
afterAll(() => void jest.useRealTimers());
const wait = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

test.each(PLACES)('news is announced when the focus moves to $what', async (where) => {
  phone.hasScreenReader = true;
  const { container, unmount } = await render(<View>{where.screen}</View>);
  const reader = listenTo(() => container);
  const before = reader.stops();
  await act(() => {
    say('Отменено');
    readFrom(place.current);
  });
  // `heard` returns only finished texts. The longest here has 29 letters, which take about 2.4
  // seconds at 12 a second.
  await wait(5000);
  expect(reader.heard()).toEqual(where.heard);
  // The news may be in the name only while it is read, or it would be heard again at the next
  // visit.
  expect(reader.stops()).toEqual(before);
  await unmount();
});
