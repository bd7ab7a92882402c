/*
 * Checks the wording of the invitations and, above all, the two links inside them. The first test
 * compares a whole personal message word for word. The others cut the links out with `linksOf` and
 * compare the bot's `start` value with the web app's query, since the two may carry different
 * amounts of information for the same invitation.
 */
import { decodeInviteAlias } from '@/contracts/inviteAlias';
import { childInviteMessage, personalInviteMessage } from './inviteMessages';

const personal = { inviterName: 'Аня', code: 'SEMYA2', role: null, name: '' };

/**
 * The pattern for `query` is anchored to the end of the message, so it finds the join link only
 * while that link comes last. A missing link gives undefined.
 */
const linksOf = (message: string) => ({
  start: message.match(/\?start=(\S+)/)?.[1],
  query: message.match(/\/join\?(\S+)$/)?.[1],
});

test('the message addresses the person by name and ends with both links', () => {
  expect(personalInviteMessage({ ...personal, name: 'Люся' })).toBe(
    `Люся, Аня зовёт тебя в Тамиро — семейный календарь: пишешь в чат, он сам ставит события и напоминает.

В Telegram — открой бота и нажми «Начать»:
https://t.me/tamiro_family_bot?start=SEMYA2

В приложении — код подставится сам:
https://app.tamiro.example/join?code=SEMYA2`,
  );
});

// A role wins over an alias, so the first case has no `a` parameter. Quotes and spaces alone clean
// to nothing, which leaves the plain code. In the last case the bot gets the bare code while the
// web app still gets the whole word.
test.each([
  { alias: 'бабушка', role: 'grandma' as const, start: 'SEMYA2_grandma', query: '&r=grandma' },
  { alias: ' «» ', start: 'SEMYA2', query: '' },
  // 39 bytes: too long for the bot's link.
  { alias: '我'.repeat(13), start: 'SEMYA2', query: `&a=${'%E6%88%91'.repeat(13)}` },
])('«$alias» with role $role', ({ alias, role = null, start, query }) => {
  const links = linksOf(personalInviteMessage({ ...personal, role, alias }));
  expect(links).toEqual({ start, query: `code=SEMYA2${query}` });
});

// The text before the heart has 15 UTF-16 units and the heart takes two, the 16th and 17th, so it
// is dropped whole and 15 remain.
test('both links carry the alias, shortened without splitting an emoji', () => {
  // The limit of 16 falls into the middle of the heart.
  const { start, query } = linksOf(
    personalInviteMessage({ ...personal, alias: 'тётя из Сызрани💛' }),
  );
  expect(decodeInviteAlias(start?.split('_a')[1] ?? '')).toBe('тётя из Сызрани');
  expect(new URLSearchParams(query).get('a')).toBe('тётя из Сызрани');
});

test("a child's message explains how to join and carries the code without an alias", () => {
  const message = childInviteMessage('SEMYA2');
  expect(message).toContain('нажми «Мне ещё нет 18»');
  expect(linksOf(message)).toEqual({ start: 'SEMYA2', query: 'code=SEMYA2' });
});
