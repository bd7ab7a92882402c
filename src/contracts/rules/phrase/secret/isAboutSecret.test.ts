/*
 * Checks reminders against one fixed list of three secret titles.
 */
import { isAboutSecret } from './isAboutSecret';

// «Позвонить Косте» matches by the name alone, which is not enough; «Лизу» is in no secret, so
// «врачу» cannot decide.
test.each([
  ['Про подарок Косте', true],
  ['О подарке', true],
  ['Купить удочку', true],
  ['Подарок Косте', true],
  ['Позвонить Косте', false],
  ['Позвонить врачу', true],
  ['Записать Лизу к врачу', false],
  ['Про подарок учительнице', false],
  ['Позвонить', false],
])('the reminder «%s» is about a secret: %s', (title, isSecret) => {
  expect(isAboutSecret(title, ['Подарок Косте', 'Удочка', 'Врач'])).toBe(isSecret);
});
