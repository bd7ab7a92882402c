/*
 * Checks what the simulated screen reader would read on small screens, without sending it any
 * event. Each row is rendered, `stopsOf` collects its stops in the order of the swipes, and
 * `sayStop` turns each into the words that are compared with the row.
 */
import { expect, test } from '@jest/globals';
import { render } from '@testing-library/react-native/pure';
import type { ReactNode } from 'react';
// biome-ignore lint/plugin: This tests React Native's own component.
import { Modal, Pressable, Text, TextInput, View } from 'react-native';
import { sayStop, stopsOf } from './stops';

/**
 * Only its presence matters: a `Text` within a text becomes a stop of its own when it has
 * `onPress`.
 */
const press = () => {};
/**
 * Two texts show both outcomes: on their own they are two stops, and inside a control without a
 * label they are joined by a comma into one.
 */
const milk = (
  <>
    <Text>Молоко</Text>
    <Text>2 л</Text>
  </>
);
/**
 * None has a label, so the menu keeps a step only by its name and only for a slider. `unnamed` is
 * dropped even there, and the button loses all three.
 */
const steps = [{ name: 'increment' }, { name: 'decrement' }, { name: 'unnamed' }];

/**
 * The expected strings follow the order of `sayStop`: words, role, states, hint, actions. The
 * checkbox, for example, takes «Молоко, 2 л» from its texts, then adds «флажок», «не отмечено» for
 * `aria-checked={false}`, and «Отметит» from the hint. The button inside it can get the focus
 * itself, so its label is left out of those words and follows as the next stop.
 */
const SCREENS: { what: string; screen: ReactNode; stops: string[] }[] = [
  { what: 'texts, one after the other', screen: milk, stops: ['Молоко', '2 л'] },
  {
    what: 'a control reads what it holds',
    screen: <Pressable>{milk}</Pressable>,
    stops: ['Молоко, 2 л'],
  },
  {
    what: 'a label takes its place',
    screen: (
      <Pressable role="button" aria-label="Купить" aria-disabled>
        {milk}
      </Pressable>
    ),
    stops: ['Купить, кнопка, недоступно'],
  },
  {
    what: 'a control within another is a stop of its own',
    screen: (
      <Pressable role="checkbox" aria-checked={false} accessibilityHint="Отметит">
        {milk}
        <Pressable role="button" aria-label="Изменить" />
      </Pressable>
    ),
    stops: ['Молоко, 2 л, флажок, не отмечено, Отметит', 'Изменить, кнопка'],
  },
  {
    what: 'a slider has steps, and no other control',
    screen: (
      <>
        <View accessible role="slider" aria-valuetext="14" accessibilityActions={steps} />
        <View accessible role="button" aria-valuetext="15" accessibilityActions={steps} />
      </>
    ),
    stops: ['14, ползунок; действия: increment, decrement', '15, кнопка'],
  },
  {
    what: 'a label on a view that is no stop is read beside its texts',
    screen: (
      <View aria-label="Покупки" collapsable={false}>
        {milk}
      </View>
    ),
    stops: ['Покупки', 'Молоко', '2 л'],
  },
  {
    what: 'and is lost with a view that Android never makes',
    screen: <View aria-label="Покупки">{milk}</View>,
    stops: ['Молоко', '2 л'],
  },
  {
    what: 'a field says what is in it, or else its label',
    screen: (
      <>
        <TextInput value="" aria-label="Название" placeholder="Хлеб" />
        <TextInput value="Молоко" aria-label="Название" />
      </>
    ),
    stops: ['Название, поле ввода', 'Молоко, поле ввода'],
  },
  {
    what: 'words that can be pressed come after their text',
    screen: (
      <Text>
        Согласен с <Text onPress={press}>правилами</Text>
      </Text>
    ),
    stops: ['Согласен с правилами', 'правилами, ссылка'],
  },
  {
    what: 'a picture without a name',
    screen: <Pressable role="button" />,
    stops: ['без названия, кнопка'],
  },
  {
    what: 'nothing that is hidden',
    screen: (
      <>
        <Text aria-hidden>1</Text>
        <Text importantForAccessibility="no">2</Text>
        <View style={{ opacity: 0 }}>{milk}</View>
        <View style={{ display: 'none' }}>
          <Pressable role="button" aria-label="3" />
        </View>
        <Modal visible={false}>{milk}</Modal>
      </>
    ),
    stops: [],
  },
];

test.each(SCREENS)('$what', async ({ screen, stops }) => {
  // The outer view gives rows with several elements a common parent. It has neither a label nor a
  // way to get the focus, so it adds no stop.
  const { container, unmount } = await render(<View>{screen}</View>);
  expect(stopsOf(container).map(sayStop)).toEqual(stops);
  await unmount();
});
