/*
 * Pins down the rules of the create-family steps: when a step is complete, how many cells light up
 * and in what colour, and how the last button is titled. Each case starts from empty answers and
 * fills in what it needs.
 */
import { type Answers, createTitle, creationYear, isAnswered, type Step } from './creation';

const nothing: Answers = {
  family: '',
  name: '',
  aliases: [],
  colorKey: 0,
  email: '',
  password: '',
  consented: false,
};

test.each<[Step, Partial<Answers>, boolean]>([
  ['family', { family: '   ' }, false],
  ['family', { family: ' Мы ' }, true],
  ['aliases', {}, true],
  ['email', { email: 'vera' }, false],
  ['email', { email: ' Vera@Mail.example ' }, true],
  ['password', { password: '12345678' }, false],
  ['password', { password: '1234567', consented: true }, false],
  ['password', { password: '12345678', consented: true }, true],
])('the step %s with the answers %o is complete: %s', (step, answers, isComplete) => {
  expect(isAnswered(step, { ...nothing, ...answers })).toBe(isComplete);
});

test('each answer lights more cells, and the consent lights them all', () => {
  const answers = { ...nothing, family: 'Мы', name: 'Вера', colorKey: 1 };
  // 6 cells for the family and 10 for the name. The colour already differs from the default, but
  // it isn't used before its step.
  expect(creationYear('name', answers)).toEqual({ lit: 16, tint: '#FFFFFF' });
  // The aliases are left empty, yet having passed their step adds 14: 6 + 10 + 14 = 30.
  expect(creationYear('color', answers)).toEqual({ lit: 30, tint: '#397F94' });
  expect(creationYear('password', { ...answers, consented: true }).lit).toBeGreaterThanOrEqual(96);
});

// The second name has exactly 18 characters and stays whole. The third is longer, so it is cut to
// 17 and the ellipsis takes the 18th place.
test.each([
  [' Дом ', 'Создать «Дом»'],
  ['Семья Ковалёвых 18', 'Создать «Семья Ковалёвых 18»'],
  ['Семья Ковалёвых-Заозёрных', 'Создать «Семья Ковалёвых-З…»'],
])('the create button for the family name «%s»', (family, title) => {
  expect(createTitle(family)).toBe(title);
});
