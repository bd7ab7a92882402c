/*
 * Checks the order of precedence in `headerState` by starting with every state at once and ending
 * them one by one.
 */
import { expect, test } from 'vitest';
import { type Doings, headerState } from './headerState';

test('the header shows the most urgent of several states', () => {
  let doings: Doings = {
    offline: 'нет связи',
    writing: true,
    sending: true,
    thinking: { label: 'Смотрю фото', steps: [] },
    waiting: true,
  };
  // The changes add up. The first ends nothing, and each later one ends the state that was just
  // shown, so that the next in rank appears.
  const endings = [
    {},
    { offline: null },
    { writing: false },
    { sending: false },
    { thinking: null },
    { waiting: false },
  ];

  const told = endings.map((ending) => {
    doings = { ...doings, ...ending };
    return headerState(doings);
  });

  expect(told).toEqual([
    { mood: 'idle', status: 'нет связи' },
    { mood: 'busy', status: 'записывает' },
    { mood: 'busy', status: 'отправляю' },
    { mood: 'busy', status: 'смотрю фото' },
    { mood: 'waiting', status: 'ждёт твоего ответа' },
    { mood: 'idle', status: '' },
  ]);
});
