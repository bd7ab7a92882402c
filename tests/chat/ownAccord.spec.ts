/*
 * Tests of the cards whose tasks and questions are settled by a tick or a button: the digest, the
 * evening plan and the requests put to two adults. The page may show a result before the service
 * confirms it, so the tests compare what is on screen with the task as the service holds it, read
 * through taskOf. Faults and held answers are set before the click they belong to, which separates
 * the optimistic state from the final one.
 */
import { DEMO_SECOND_ACCOUNT } from '../../service/demo/demoFamily';
import { holdAnswers } from '../holdAnswers';
import { FAMILY } from '../people';
import { raiseRequests } from './requests';
import { ACTIONS, anotherRoom, expect, LOST, REFUSED, type Room, test } from './room';

/**
 * Reads the tasks afresh on each call, so it can be polled until a change has arrived. The first
 * task with the title wins, and without a match the result is undefined.
 */
async function taskOf({ api }: Room, title: string) {
  const { tasks } = await api.call(`GET ${FAMILY}/tasks`);
  return tasks.find((task: { title: string }) => task.title === title);
}

test('a tick in the digest is optimistic, rolled back on an error, and follows the service', async ({
  room,
  service,
}) => {
  const { page } = room;
  // A string name matches part of the accessible name, so the same locator finds the box both
  // before and after a tick changes its label. With several digests in the chat, first() picks the
  // upper one.
  const box = (name: string) => page.getByRole('checkbox', { name }).first();
  const [club, homework] = [box('Оплатить кружок'), box('Сделать уроки')];
  await room.open();
  const digest = await room.say('Сводка');

  await service.spoil(REFUSED);
  const release = await holdAnswers(page, ACTIONS);
  await club.dblclick();
  // The answer is still held here, so the tick can only come from the page itself.
  await expect(club).toBeChecked();
  release();
  await expect(digest.getByRole('alert')).toHaveText(REFUSED.message);
  await expect(club).not.toBeChecked();

  await service.spoil(LOST);
  await club.click();
  // The refused action and this one make two, so the double click above sent just one.
  await expect.poll(room.actions).toHaveLength(2);
  await expect(homework).toBeEnabled();
  await expect(club).toHaveAccessibleName('Вернуть в открытые: Оплатить кружок');
  await expect(digest.getByRole('alert')).toHaveCount(0);

  // Reopened here, then completed on another phone: the old optimistic update must not return.
  await club.click();
  // The service has to have reopened the task before it is completed elsewhere, or the two changes
  // could arrive in the wrong order.
  await expect.poll(async () => (await taskOf(room, 'Оплатить кружок')).completedAt).toBeNull();
  await homework.click();
  await expect(homework).toBeEnabled();
  const { id } = await taskOf(room, 'Оплатить кружок');
  // The digest is the newest entry at this point, so its id is the one that the other phone's
  // action needs.
  const message = (await room.api.history()).at(-1);
  await room.api.act(message?.id ?? '', { action: 'check', eventId: id, done: true });
  await expect(club).toBeChecked();

  // A newer digest disables this one.
  await room.api.ask('Сводка');
  await expect(digest.getByRole('checkbox', { disabled: true })).toHaveCount(3);
  await (await room.lastAnswer()).getByRole('button', { name: 'Оплатить кружок' }).click();
  await expect(page).toHaveURL(`/today/${id}`);
});

test('a second tick doesn’t wait for the first, which fails by name', async ({ room, service }) => {
  const { page } = room;
  const box = (name: string) => page.getByRole('checkbox', { name }).first();
  await room.open();
  await room.say('Сводка');
  // The fault falls on the first action only, so the second tick succeeds although both answers
  // are held together.
  await service.spoil(REFUSED);
  const release = await holdAnswers(page, ACTIONS);
  await box('Оплатить кружок').click();
  await box('Сделать уроки').click();
  await expect(box('Сделать уроки')).toBeChecked();
  release();
  // With two ticks under way, the message has to say which of them failed.
  await expect(page.getByText('Отметка «Оплатить кружок» не сохранилась')).toBeVisible();
  await expect(box('Оплатить кружок')).not.toBeChecked();
  await expect.poll(async () => (await taskOf(room, 'Сделать уроки')).completedAt).toBeTruthy();
  // Rolling back the first tick must not take the second one with it.
  await expect(box('Сделать уроки')).toBeChecked();
});

test('a task ticked in Lists is ticked in the digest, even offline, and one tap reopens it', async ({
  room,
  service,
}) => {
  const { page } = room;
  await room.open();
  const digest = await room.say('Сводка');
  await page.goto('/lists?tab=tasks');
  await page.getByRole('checkbox', { name: 'Оплатить кружок' }).click();
  await expect.poll(async () => (await taskOf(room, 'Оплатить кружок')).completedAt).toBeTruthy();
  const { completedAt } = await taskOf(room, 'Оплатить кружок');
  // The whole storage is searched for the completion time. The service may stop only after that
  // time has been saved, because the chat then has to show the tick from storage alone.
  const saved = () => page.evaluate(() => JSON.stringify(localStorage));
  await expect.poll(saved).toContain(completedAt);

  await service.stop();
  await page.goto('/chat');
  const club = digest.getByRole('checkbox', { name: 'Оплатить кружок' });
  await expect(club).toBeChecked();
  await service.start();
  // A single click has to send the reopening. If the digest still took the task for open, it would
  // complete it again.
  await club.click();
  await expect.poll(async () => (await taskOf(room, 'Оплатить кружок')).completedAt).toBeNull();
  await expect(club).not.toBeChecked();
});

test('a pressed button of the evening plan disappears, the others stay', async ({ room }) => {
  await room.open();
  const plan = await room.say('План на завтра');
  // The list is still scrolling to its end, and a click on a moving button would miss.
  await expect(plan).toBeInViewport({ ratio: 0.99 });
  await room.button('Готово: Оплатить кружок').dblclick();
  // The list of patterns also fixes the number of buttons, so exactly these two remain.
  await expect(plan.getByRole('button', { name: 'Готово' })).toHaveText([/заказ/, /уроки/]);
  expect((await taskOf(room, 'Оплатить кружок')).completedAt).not.toBeNull();
  // The double click leads to one action, since the button is gone after the first press.
  await expect.poll(() => room.actions()).toEqual([{ action: 'tap', recordIndex: 1 }]);
});

test("two adults are asked, and one's answer closes the question for both", async ({
  room,
  service,
  browser,
}) => {
  const his = await anotherRoom(browser, service, DEMO_SECOND_ACCOUNT);
  // Both chats are open before the requests are raised, so the questions have to appear in them
  // without a reload.
  await Promise.all([room.open(), his.open()]);
  await raiseRequests(room, service);

  await service.spoil(REFUSED);
  await room.press('Выдать');
  await expect(room.list.getByRole('alert')).toHaveText(REFUSED.message);
  await service.spoil(LOST);
  await room.press('Выдать');
  // Each adult settles a different question, so both lists must end up with one result that came
  // from the other person.
  await his.press('Не впускать');

  for (const { list } of [room, his]) {
    await expect(list).toContainText('Приз выдан.');
    await expect(list).toContainText('Не впустили.');
    // The last alternative is a fragment that matches the refusal button «Не впускать» along with
    // other forms of the same verb.
    await expect(list.getByRole('button', { name: /Выдать|Не сейчас|пус/ })).toHaveCount(0);
    await expect(list.getByRole('alert')).toHaveCount(0);
  }
});
