/*
 * Tests of the card that confirms remembered facts: its typing animation, its link to the family
 * memory and its undo. The animation depends on reduced motion being off and on the entry being
 * new by the page's clock, so tests that need it set the media before the chat opens. The page and
 * the service have separate clocks: the first decides whether a card is animated, the second
 * whether an undo is still accepted.
 */
import { flashOf } from '../joining/phones';
import { MONDAY } from '../people';
import { expect, LOST, REFUSED, test } from './room';

const UNDO = 'Отменить — не запоминать';
const OPEN_MEMORY = 'Открыть «Что Тамиро знает о семье»';
const FACTS = 'Запомни: Лиза не ест рыбу; запасные ключи лежат у соседки; кот боится пылесоса';

test('new facts appear with a typing animation, and link to the family memory', async ({
  room,
  page,
}) => {
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  // A fixed clock keeps the entry new, however slow the machine is.
  await page.clock.setFixedTime(MONDAY);
  await room.open();
  // The watches start before the message is sent and are awaited after it, because these texts
  // show only briefly and could be gone by the time say returns.
  const writing = Promise.all(['записывает', 'Записываю…', '✎'].map((one) => flashOf(page, one)));
  const card = await room.say(FACTS);
  await writing;
  await expect(card).toContainText('Учту в записях и ответах');
  await expect(card.getByLabel('Елизавета: Лиза не ест рыбу')).toContainText('ЕЛИЗАВЕТА');
  await expect(page.getByText('записывает')).toHaveCount(0);

  await room.button(OPEN_MEMORY).press('Enter');
  await expect(page).toHaveURL('/memory');
});

test('the typing animation doesn’t repeat when the facts scroll back into view', async ({
  room,
  service,
  page,
}) => {
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  await service.giveChat({ history: 30 });
  const card = room.entry(await room.api.ask(FACTS));
  // The entry still counts as new by this clock, so only the card's earlier showing can keep the
  // animation from running again.
  await page.clock.setFixedTime(MONDAY);
  await room.open();
  await card.getByRole('button', { name: OPEN_MEMORY }).waitFor();

  await room.list.hover();
  // The short inner timeout makes toPass turn the wheel again soon, instead of waiting at a place
  // from which the card is still in reach.
  await expect(async () => {
    await page.mouse.wheel(0, -3000);
    await expect(card).toHaveCount(0, { timeout: 500 });
  }).toPass();
  await expect(async () => {
    await page.mouse.wheel(0, 3000);
    await card.waitFor({ timeout: 500 });
  }).toPass();
  // The text is read once, without retries. A waiting assertion would also pass if the animation
  // ran again and finished.
  expect(await card.textContent()).toContain('Кот боится пылесоса');
});

test('the undo works during the typing animation, and ends it', async ({ room, page }) => {
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  await room.open();
  // Twenty long facts keep the animation running long enough for the undo to be pressed in the
  // middle of it.
  const facts = Array.from(
    { length: 20 },
    (_, at) => `длинное и подробное сведение о семье № ${at}`,
  );
  const card = await room.say(`Запомни: ${facts.join('; ')}`);
  await expect(card).toContainText('Записываю…');
  // The link appears only when the writing has ended, so its absence proves that the undo is
  // pressed during the animation.
  await expect(room.button(OPEN_MEMORY)).toHaveCount(0);
  await room.button(UNDO).press('Enter');
  // The card names the first fact and counts the others: 1 + 19 = 20.
  await expect(card).toHaveText('Не запоминаю: Длинное и подробное сведение о семье № 0 и ещё 19');
  await expect(page.getByText('записывает')).toHaveCount(0);
  // Twenty kept facts alone would exceed this number, so the undo has removed them from the
  // service as well as from the card.
  expect((await room.api.call('GET /memory')).items).toHaveLength(5);
});

test('an undo handles an error, a lost response, a later change and an expired deadline', async ({
  room,
  service,
  page,
}) => {
  const lost = await room.api.ask('Запомни: кот боится пылесоса');
  const changed = await room.api.ask('Запомни: ключи у соседки');
  // Forgetting the keys changes the memory after the fact was saved, which is what makes the later
  // undo of that entry impossible.
  await room.api.ask('Забудь про ключи');
  const late = await room.api.ask('Запомни: Лиза не ест рыбу');
  await page.clock.setSystemTime('2025-03-03T07:00:00.000Z');
  await room.open();
  const undo = (one: { id: string }) => room.entry(one).getByRole('button', { name: UNDO });

  // An entry that is an hour old shows its text at once, without the animation.
  await undo(late).waitFor();
  // Read once on purpose, since a retrying check would wait until a running animation had written
  // the text.
  expect(await room.entry(late).textContent()).toContain('Запомнил');

  await service.spoil(REFUSED);
  await undo(lost).press('Enter');
  await expect(room.entry(lost).getByRole('alert')).toHaveText(REFUSED.message);
  await service.spoil(LOST);
  await undo(lost).press('Enter');
  await expect(room.entry(lost)).toHaveText('Не запоминаю: Кот боится пылесоса');

  await undo(changed).press('Enter');
  await expect(room.entry(changed)).toContainText('Уже не отменить — память меняли в приложении.');

  // The service's clock moves last, because the passed deadline would otherwise also refuse the
  // undos tested above.
  await service.moveClock('2025-03-04T07:00:00.000Z');
  await undo(late).press('Enter');
  await expect(room.entry(late)).toContainText('Уже не отменить: прошли сутки.');
  await expect(room.entry(late).getByRole('button')).toHaveText('Что я помню');
});
