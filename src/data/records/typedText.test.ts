/*
 * Tests `typeIn` and `commit` on a real store, with a `send` that stays pending until the test
 * answers it. So a test decides what is typed or committed while a request is under way. `sent`
 * records what went out, and `typed` shows what is left in the field.
 */
import { createStore } from '../stores/createStore';
import { commit, type Typed, typeIn } from './typedText';

function openField() {
  const field = createStore<Typed | null>(null);
  const sent: string[] = [];
  const answers: ((isTaken: boolean) => void)[] = [];
  const send = ({ text }: { text: string }) =>
    new Promise<boolean>((answer) => {
      sent.push(text);
      answers.push(answer);
    });
  return {
    sent,
    // The stored text counts only for the first keystroke: `typeIn` keeps the `over` that the
    // field already has.
    type: (text: string) => typeIn(field, text, 'Чай'),
    commit: (stored = 'Чай') => commit(field, stored, send),
    typed: () => field.get()?.text,
    answer: async (isTaken: boolean) => {
      // Answers the oldest open request first.
      answers.shift()?.(isTaken);
      // Gives `commit` its turn to handle the answer before the test looks at the field.
      await Promise.resolve();
    },
  };
}

test.each([
  ['untouched', []],
  ['typed in and put back', ['Чайн', 'Чай ']],
])('a field %s leaves another member’s newer text alone', async (_name, keystrokes) => {
  const field = openField();
  for (const text of keystrokes) field.type(text);
  expect(await field.commit('Какао')).toBe(true);
  expect(field.sent).toEqual([]);
  expect(field.typed()).toBeUndefined();
});

test('return and blur send the text once, and both get the result', async () => {
  const field = openField();
  field.type('Кофе ');
  // The second call finds «Кофе» as the last sent text with its `answer` still open, so it returns
  // that promise instead of sending.
  const both = Promise.all([field.commit(), field.commit('Кофе')]);
  await field.answer(false);
  expect(await both).toEqual([false, false]);
  expect(field.sent).toEqual(['Кофе']);
});

test('a refused text stays in the field and is sent again, an accepted one is not', async () => {
  const field = openField();
  field.type('Кофе');
  void field.commit();
  await field.answer(false);
  expect(field.typed()).toBe('Кофе');

  void field.commit();
  await field.answer(true);
  await field.commit('Какао');
  expect(field.sent).toEqual(['Кофе', 'Кофе']);
});

test.each(['before', 'after'])('old text typed again %s the response is sent', async (when) => {
  const field = openField();
  field.type('Кофе');
  void field.commit();
  // `over` is now «Чай», «Кофе». The text is compared with the last one sent, «Кофе», so «Чай»
  // counts as new although the edit began with it.
  field.type('Чай');
  if (when === 'after') await field.answer(true);
  void field.commit('Кофе');
  expect(field.sent).toEqual(['Кофе', 'Чай']);
  expect(field.typed()).toBe('Чай');
});

test('only its own confirmation removes a text: not one of the edit before, nor a failure', async () => {
  const field = openField();
  field.type('Кофе');
  void field.commit();
  field.type('Кофе и чай');
  await field.answer(true);
  expect(field.typed()).toBe('Кофе и чай');

  void field.commit('Кофе');
  await field.answer(false);
  void field.commit('Кофе');
  await field.answer(true);
  expect(field.typed()).toBeUndefined();
  expect(field.sent).toEqual(['Кофе', 'Кофе и чай', 'Кофе и чай']);
});
