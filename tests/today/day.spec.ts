/*
 * Checks the Today tab as an adult sees it, at fixed moments of March 2025. Records are put into
 * the service, the session is opened at a chosen time, and the rendered names are compared with
 * that time, so a change in the seeded day or in the hour changes the expected strings. The last
 * part turns each row of HOURS into a test of its own.
 */
import { EVENTS } from '../capture/line';
import { expect, test } from '../fixtures';
import { sectionTab } from '../named';
import { FAMILY, keepSession, signInAt } from '../people';
import { HOMEWORK, march } from '../records';
import { ADDRESS, busyMonday, todayOn } from './day';
import { HOURS } from './hours';
import { quietMonday } from './speech';

test('a busy day has the right accessible names and order, and its rows open their records', async ({
  page,
  service,
}) => {
  await signInAt(page, service, march(3, 12));
  await busyMonday(service);
  await page.goto(ADDRESS);
  const today = todayOn(page);
  // Two products are spelled out and +3 stands for the rest, which agrees with 'Купить: 5' in the
  // snapshot.
  await expect(today.purchases).toContainText('Молоко 2 лХлеб+3');
  // At noon the dentist at 13:00 is one hour away. The two overdue chores are the parcel from 2
  // March and the payment due at 11:00; the flowers at 19:00 are not late yet.
  await expect(page.getByTestId('blocks')).toMatchAriaSnapshot(`
    - 'button "дальше · через 1 ч: Стоматолог, 13:00, Лесная, 12, Анна, Лёва"'
    - heading "ДАЛЬШЕ СЕГОДНЯ"
    - button "Родительское собрание в школе искусств, 17:00, накладка, Анна, Константин Александрович"
    - button "Бассейн, 17:00, накладка, СК «Дельфин», Лёва, Анна, повторяется"
    - button "Полить цветы, 19:00, Лёва"
    - button "Подарок Косте, 20:00, Анна, личное"
    - heading "В ТЕЧЕНИЕ ДНЯ"
    - button "Каникулы, Весь день, Дача, Лёва, Елизавета"
    - 'button "Дела сегодня: 0 из 2, просрочено 2"'
    - 'button "Купить: 5"'
    - heading "ЗАВТРА, ВТОРНИК"
    - button "Каникулы, Весь день, Дача, Лёва, Елизавета"
    - button "Утренник, 09:00, Елизавета, Анна, Константин Александрович, Лёва"
    - button "Поезд, 22:00, Константин Александрович"
  `);

  await today.button(/: Стоматолог/).click();
  await expect(page.getByRole('heading', { name: 'Стоматолог' })).toBeVisible();
  await page.goBack();
  await today.purchases.click();
  await expect(sectionTab(page, 'Покупки')).toHaveAttribute('aria-selected', 'true');
  await page.goBack();
  await today.tasks.click();
  await expect(sectionTab(page, 'Задачи')).toHaveAttribute('aria-selected', 'true');
});

test('records that failed to load can be refetched, and the other blocks stay', async ({
  page,
  service,
}) => {
  await signInAt(page, service, march(3, 12));
  await busyMonday(service);
  await service.spoil({ path: EVENTS, status: 500, message: 'Что-то сломалось' });
  await page.goto(ADDRESS);
  const today = todayOn(page);
  await expect(page.getByTestId('blocks')).toContainText('Что-то сломалось');
  await expect(today.tasks).toHaveAccessibleName(/^Дела сегодня: 0 из 2/);
  // Nothing lifts the failure before this click, so the test counts on it having ended with the
  // first load.
  await today.button('Повторить').click();
  await expect(today.button(/: Стоматолог/)).toBeVisible();
});

test('a chore that a child has reported is overdue only if an adult declines the report', async ({
  page,
  service,
}) => {
  const { anna, leva, ids } = await quietMonday(service, [{ ...HOMEWORK, startsAt: march(3, 18) }]);
  await leva.call(`PATCH ${FAMILY}/events/${ids[0]}`, { done: true });
  await keepSession(page, anna.token, march(3, 21));
  await page.goto(ADDRESS);
  const today = todayOn(page);
  // It is 21:00, three hours past the due time, yet the card says 'сегодня' because the report
  // still awaits an answer. The next check compares the whole name, so a 'просрочено' suffix would
  // fail it.
  await expect(today.button('сегодня: Сделать уроки, 18:00, Лёва, 2 звезды')).toBeVisible();
  await expect(today.tasks).toHaveAccessibleName('Дела сегодня: 0 из 1');
  await expect(today.tasks).toContainText('На проверке');

  await today.button('Вернуть').click();
  await today.button('просрочено: Сделать уроки, 18:00, Лёва, 2 звезды').click();
  await expect(page.getByText('Сегодня · просрочено')).toBeVisible();
  await page.goBack();
  await expect(today.tasks).toHaveAccessibleName('Дела сегодня: 0 из 1, просрочено 1');
});

for (const { name, now, prepare, focus, tasks } of HOURS) {
  test(`${name}: ${focus || 'nothing to do'}`, async ({ page, service }) => {
    await prepare(service);
    await signInAt(page, service, now);
    await page.goto(ADDRESS);
    const today = todayOn(page);
    // The string must equal the whole text of the block, so an unexpected overdue count fails too.
    await expect(today.tasks).toHaveText(tasks);
    if (focus) await expect(today.button(focus)).toBeVisible();
    else await expect(page.getByText('Планов нет')).toBeVisible();
  });
}
