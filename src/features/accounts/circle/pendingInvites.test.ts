/*
 * Checks which invites stillPending leaves over once certain members have joined. Invites and
 * members are built by small helpers; a member's name in the test is one of their aliases.
 */
import { type PendingInvite, stillPending } from './pendingInvites';

const adult = (id: string, ...aliases: string[]) => ({ id, role: 'ADULT' as const, aliases });
const invite = (key: string, alias = '', knownIds?: string[]): PendingInvite => ({
  key,
  label: key,
  alias,
  knownIds,
});

/**
 * Lower case here and «Мама» in the member below: the match must ignore case.
 */
const toMom = invite('to mom', 'мама');
const toAnyone = invite('to anyone');

test.each([
  { who: 'nobody', members: [], waiting: [toAnyone, toMom] },
  { who: 'mom, whom the later invite names', members: [adult('1', 'Мама')], waiting: [toAnyone] },
  { who: 'somebody without a word', members: [adult('1', 'тётя')], waiting: [toMom] },
  { who: 'both', members: [adult('1'), adult('2', 'мама')], waiting: [] },
  {
    who: 'a child',
    members: [{ ...adult('1', 'мама'), role: 'CHILD' as const }],
    waiting: [toAnyone, toMom],
  },
])('invites still pending after $who joined', ({ members, waiting }) => {
  // toAnyone comes first in the list, yet mom must settle toMom. This fails if unnamed invites may
  // claim a member before the aliases are compared.
  expect(stillPending([toAnyone, toMom], members)).toEqual(waiting);
});

test('a member who joined before the invite does not fulfil it', () => {
  const invited = [invite('new', 'мама', ['1'])];
  expect(stillPending(invited, [adult('1', 'мама')])).toEqual(invited);
});
