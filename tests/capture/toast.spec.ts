/*
 * Drives the toast that follows a message sent from the input line: what it announces, how a card
 * is added from it, and how it goes away. The extended `line` fixture sets the thinking time to 0
 * and opens /today before a test receives the line, so a test that needs a pending answer calls
 * `thinkFor` again with NEVER_MS. Tests of late responses hold the replies to card actions, change
 * something meanwhile, then release them. `rejectElsewhere` changes a card without going through
 * the page.
 */
import type { Page } from '@playwright/test';
import type { ChatEntry } from '@/contracts/chat/entries';
import type { FamilyService } from '../familyService';
import { holdAnswers } from '../holdAnswers';
import { test as capture, expect } from './line';
import { ACTIONS, NEVER_MS, say, thinkFor } from './talk';

// «Как…» makes the input line treat them as questions, but Тамиро finds a record in each.
const POOL = 'Как обычно, бассейн с мамой завтра в 18:30';
const CHOIR = 'Как обычно, хор с мамой в пятницу в 17';
/**
 * The title is the phrase without its day and time. `rejectElsewhere` compares it with the
 * record's title exactly, so it has to change together with POOL.
 */
const POOL_CARD = 'Как обычно, бассейн с мамой';
const CHOIR_CARD = 'Как обычно, хор с мамой';

const toastOn = (page: Page) => page.getByTestId('capture-toast');

/** The words show for 1.5 seconds. `expect` polls too seldom to be sure of seeing them. */
const sayingAdded = (page: Page, title: string) =>
  toastOn(page)
    .filter({ hasText: new RegExp(`^${title}Добавил\\sв\\sкалендарь$`) })
    .waitFor();

/** Анна declines a card on another phone. */
async function rejectElsewhere({ client }: FamilyService, title: string) {
  // This goes through the service's own client, so replies held on the page don't delay it: tests
  // await it before they call `release`.
  const token = await client.signIn();
  const { body } = await client.send('GET /chat/messages', { token });
  const card = (body.entries as ChatEntry[]).find(
    (entry) =>
      entry.kind === 'assistant' &&
      entry.type === 'card' &&
      entry.payload.records[0]?.title === title,
  );
  await client.send(`POST /chat/deliveries/${card?.id}/action`, {
    token,
    body: { action: 'reject' },
  });
}

const test = capture.extend({
  // Keeps the name `line`, so tests take it as before but find the app already open. The thinking
  // time is set first, before any message can be sent.
  line: async ({ line, page, service }, use) => {
    await thinkFor(service, 0);
    await page.goto('/today');
    await use(line);
  },
});
test.use({ reducedMotion: 'no-preference' });

test('an answer is announced, and «Открыть» leads to the chat', async ({ page, line }) => {
  await say(line, 'что у нас завтра?');
  // The heading and the line below it are joined without a space, because text is read across
  // elements.
  await expect(toastOn(page)).toContainText('Ответ готовПодробности — в чате');
  await expect(line.button('Добавить')).toHaveCount(0);
  await line.press('Открыть');
  await expect(page).toHaveURL('/chat');
  await expect(
    page.getByTestId('chat-list').getByText('что у нас завтра?', { exact: true }),
  ).toBeInViewport();
});

test('a double tap after a failed request adds the card once', async ({ page, line, service }) => {
  // The fault is tied to ACTIONS, so the message itself still gets its answer and the first tap on
  // «Добавить» meets the 500.
  await service.spoil({ path: ACTIONS, status: 500 });
  await say(line, POOL);
  await expect(toastOn(page)).toContainText(`${POOL_CARD}Событие · завтра, 18:30`);
  // Waiting starts before the tap; a quick response could otherwise pass unnoticed.
  const refused = page.waitForResponse((answer) => answer.status() === 500);
  await line.press('Добавить');
  await refused;
  // Created after the 500 has arrived, so it can't match the refused request.
  const confirmed = page.waitForResponse(`**${ACTIONS}`);
  await line.button('Добавить').dblclick();

  // Comes before the request is examined, since the words may be gone by then.
  await sayingAdded(page, POOL_CARD);
  expect((await confirmed).request().postDataJSON()).toEqual({ action: 'confirm' });
  await expect(toastOn(page)).toHaveCount(0);
  // Neither tap of the double click may lead to the chat.
  await expect(page).toHaveURL('/today');
});

test('an error is shown if adding a card fails after its toast was closed', async ({
  page,
  line,
  service,
}) => {
  await say(line, POOL);
  await service.spoil({ path: ACTIONS, status: 503, message: 'Занято' });
  // The 503 has to reach the page after the toast is closed, so that the error has no toast to
  // appear in.
  const release = await holdAnswers(page, ACTIONS);
  await line.press('Добавить');
  await line.press('Закрыть');
  await expect(toastOn(page)).toHaveCount(0);
  release();
  await expect(page.getByRole('alert')).toHaveText('Карточка не добавлена. Занято');
});

test('adding a card that was declined on another phone leads to the chat', async ({
  page,
  line,
  service,
}) => {
  await say(line, POOL);
  const release = await holdAnswers(page, ACTIONS);
  await line.press('Добавить');
  // The decline completes while the page's confirmation is still held, so the confirmation finds a
  // card that is no longer open.
  await rejectElsewhere(service, POOL_CARD);
  release();
  await expect(page).toHaveURL('/chat');
});

test('after two messages in a row the toast shows the answer to the second', async ({
  page,
  line,
  service,
}) => {
  // Replaces the fixture's 0, so the first message is still unanswered when the second is sent.
  await thinkFor(service, NEVER_MS);
  await say(line, POOL);
  await say(line, CHOIR);
  await expect(toastOn(page)).toHaveText('Тамиро разбирает');
  // After a restart the service answers both at once, in their order.
  await service.stop();
  await service.start();
  await expect(toastOn(page)).toContainText(CHOIR_CARD);
});

test('the late response to a confirmation doesn’t change a newer toast', async ({
  page,
  line,
  service,
}) => {
  await say(line, POOL);
  const release = await holdAnswers(page, ACTIONS);
  await line.press('Добавить');
  // A disabled button shows that the confirmation is pending before the next message replaces the
  // toast.
  await expect(line.button('Добавить')).toBeDisabled();
  await say(line, CHOIR);
  await expect(toastOn(page)).toContainText(CHOIR_CARD);

  await rejectElsewhere(service, POOL_CARD);
  const answered = page.waitForResponse(`**${ACTIONS}`);
  release();
  // `expired` is the outcome that leads to the chat when the card is still in the toast. Here the
  // toast already belongs to the choir card, so the page must stay on /today and the new button
  // must still work.
  expect(await (await answered).json()).toEqual({ result: 'expired' });
  await line.press('Добавить');
  await sayingAdded(page, CHOIR_CARD);
  await expect(page).toHaveURL('/today');
});

test('without an answer the toast points to the chat after 30 s, then disappears', async ({
  page,
  line,
  service,
}) => {
  await thinkFor(service, NEVER_MS);
  await say(line, POOL);
  await expect(toastOn(page)).toHaveText('Тамиро разбирает');
  // Moves the page's clock, so timers that are due fire without a real wait of 30 seconds.
  await page.clock.fastForward(30_000);
  await expect(toastOn(page)).toHaveText('Ещё разбираюОтвет появится в чатеОткрыть');
  await page.clock.fastForward(7000);
  await expect(toastOn(page)).toHaveCount(0, { timeout: 3000 });
});

test('offline the toast says that the message is queued, and disappears by itself', async ({
  page,
  line,
  service,
}) => {
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await line.open('что у нас завтра?');
  await service.stop();
  await line.press('Отправить');
  await expect(toastOn(page)).toContainText('Нет связиОтправлю, когда появится');
  await expect(line.button('Открыть чат')).toBeVisible();
  const banner = line.button(/Проверить связь$/);
  // The banner gives way to the toast, and takes its turn once the toast has gone.
  await expect(banner).toHaveCount(0);
  await page.clock.fastForward(7000);
  await expect(toastOn(page)).toHaveCount(0, { timeout: 3000 });
  await expect(banner).toBeVisible();
});

test('a swipe down closes the toast', async ({ page, line, service }) => {
  await thinkFor(service, NEVER_MS);
  await say(line, POOL);
  // Hovering puts the pointer on the middle of the toast, so pressing the mouse button starts the
  // drag there. The move is split into 8 steps to give the page a series of pointer events.
  await toastOn(page).hover();
  const { x = 0, y = 0 } = (await toastOn(page).boundingBox()) ?? {};
  await page.mouse.down();
  await page.mouse.move(x + 179, y + 120, { steps: 8 });
  await page.mouse.up();
  await expect(toastOn(page)).toHaveCount(0);
  // The gesture must not end up opening the input line.
  await expect(line.field).toHaveCount(0);
});
