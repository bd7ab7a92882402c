/*
 * Checks which issue wins when several apply, and the wording of the length hint.
 */
import { newPasswordHint, passwordChangeIssue } from './passwordChange';

// In the third row the passwords are equal but have 6 characters, so the length is reported before
// the sameness.
test.each([
  ['', '', '', 'empty-current'],
  ['', 'новый пароль', 'другой', 'empty-current'],
  ['старый', 'старый', 'старый', 'too-short'],
  ['старый пароль', 'старый пароль', 'другой', 'same'],
  ['старый пароль', 'новый пароль', 'новый парол', 'mismatch'],
  // A space may be part of a password.
  ['новый пароль', 'новый пароль ', 'новый пароль ', null],
])('«%s» to «%s», repeated as «%s»: %s', (current, next, confirm, issue) => {
  expect(passwordChangeIssue({ current, next, confirm })).toBe(issue);
});

// «пять5» has 5 characters of 8, so 3 are missing. In «восемь 8» the space counts as the seventh.
test.each([
  ['', 'Минимум 8 символов'],
  ['пять5', 'Ещё 3 символа'],
  ['восемь 8', null],
])('the hint under «%s»: %s', (next, hint) => {
  expect(newPasswordHint(next)).toBe(hint);
});
