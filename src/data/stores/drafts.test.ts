/*
 * Follows one draft through unmounting, an expired session and the next sign-in. Drafts live in a
 * module-level map that outlasts a test, so both tests begin with `dropOtherDrafts`, which empties
 * it because nobody is marked absent by then.
 */
import { QueryClient } from '@tanstack/react-query';
import { openScreen } from '../testing/openScreen';
import { dropOtherDrafts, keepDraftsOf, useDraft } from './drafts';

const openForm = () => openScreen(new QueryClient(), () => useDraft('form', ''));
const written = () => {
  const form = openForm();
  const [text] = form.now;
  form.leave();
  return text;
};

test('a draft is kept when its form unmounts, and the old form can still change it', async () => {
  dropOtherDrafts('anna');
  const form = openForm();
  const [, write] = form.now;
  write('молоко');
  write((before) => `${before}, хлеб`);
  form.leave();
  const next = openForm();
  expect(next.now[0]).toBe('молоко, хлеб');
  write('');
  await vi.waitFor(() => expect(next.now[0]).toBe(''));
});

test.each([
  ['goes on writing after the session has ended by itself', 'anna', 'anna', 'хлеб'],
  ['finds nothing after signing out', null, 'anna', ''],
  ['finds nothing of another member’s', 'anna', 'oleg', ''],
])('a member who signs in %s', (_, absent, next, expected) => {
  dropOtherDrafts('anna');
  const form = openForm();
  const [, write] = form.now;
  write('молоко');
  // Null stands for signing out: nobody is marked as absent, so even the same member's next
  // sign-in clears the drafts.
  if (absent) keepDraftsOf(absent);
  // The form is still mounted for a moment.
  write('хлеб');
  form.leave();
  dropOtherDrafts(next);
  expect(written()).toBe(expected);
  // The old form still holds its own store. After a clear, a new form gets another store and
  // doesn't see this write.
  write('поздно');
  expect(written()).toBe(absent === next ? 'поздно' : '');
});
