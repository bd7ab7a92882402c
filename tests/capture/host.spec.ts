/*
 * Drives the input line on /today through a real page: keeping and erasing drafts, double taps,
 * focus, expired sessions. The `line` fixture signs in before the hook below navigates, so the
 * tests start with the dock ready. They act through `line` and check what the DOM then shows,
 * while `service` is used to make requests fail.
 */
import type { Page } from '@playwright/test';
import { DEMO_ACCOUNT } from '../../service/demo/demoFamily';
import { stopTime } from '../stopTime';
import { EVENTS, expect, test } from './line';

test.beforeEach(async ({ page, line }) => {
  await page.goto('/today');
  await line.button('Спроси Тамиро').waitFor();
});

/**
 * Gives null when the focused element has no aria-label, and also when focus has left for the
 * browser and rests on the body.
 */
const focused = (page: Page) => page.evaluate(() => document.activeElement?.ariaLabel);

test('the draft of a closed input line is kept on every tab until it is erased', async ({
  page,
  line,
}) => {
  await line.open('завтра в 10 врач');
  await expect(line.button('Стереть черновик')).toHaveCount(0);
  await line.press('Событие, сменить тип', 'Изменить');
  await page.getByRole('textbox', { name: 'Заметка' }).fill('Взять полис');
  await line.button('Закрыть').click({ position: { x: 5, y: 5 } });
  await page.getByRole('tab', { name: 'Списки' }).click();

  await line.open();
  await expect(line.field).toHaveValue('завтра в 10 врач');
  // The same kind of phrase gives СОБЫТИЕ further down, so ЗАДАЧА here proves that the switched
  // kind was kept and not worked out again from the text.
  await expect(line.ticket).toContainText('ЗАДАЧА');
  await expect(page.getByRole('textbox', { name: 'Заметка' })).toHaveValue('Взять полис');

  await line.press('Стереть черновик');
  await expect(page.getByText('Напиши как другу')).toBeVisible();
  // Types into whatever has focus, so this fails unless erasing leaves the focus in the field.
  await page.keyboard.type('завтра в 11 стрижка');
  await expect(line.ticket).toContainText('СОБЫТИЕ');
  await expect(line.button('Изменить')).toBeVisible();
  await expect(line.button('Стереть черновик')).toHaveCount(0);
});

test.describe('in motion', () => {
  test.use({ reducedMotion: 'no-preference' });

  test('opening the input line doesn’t scroll the page', async ({ page, line }) => {
    // A handle keeps pointing at the live array in the page; `evaluate` would return a copy taken
    // before the line opens.
    const scrolled = await page.evaluateHandle(() => {
      const seen: unknown[] = [];
      // Scroll events of inner elements don't bubble, so only a capturing listener on the window
      // hears them.
      addEventListener('scroll', ({ target }) => seen.push(target), true);
      return seen;
    });
    await line.open('врач');
    // A trial click presses nothing but waits until the ticket stands still, so scrolling during
    // the animation is counted.
    await line.ticket.click({ trial: true });
    await expect(line.field).toBeFocused();
    expect(await scrolled.evaluate(({ length }) => length)).toBe(0);
  });
});

test('a double tap on the dock opens the line and nothing else', async ({ page, line }) => {
  // With a draft, «Стереть черновик» appears right under the finger.
  await line.open('врач');
  await line.close();
  await stopTime(page);
  await line.button('Спроси Тамиро').dblclick({ position: { x: 200, y: 20 } });
  await expect(line.field).toBeFocused();
  // Runs the timers due within a second, so a late effect of the second tap shows before the draft
  // is checked.
  await page.clock.runFor(1000);
  await expect(line.field).toHaveValue('врач');
});

test('keyboard and screen reader stay in the input line; Escape closes one layer at a time', async ({
  page,
  line,
}) => {
  await line.button('Спроси Тамиро').press('Enter');
  await expect(line.field).toBeFocused();
  await expect(page.getByRole('tab')).toHaveCount(0);

  for (const key of ['Tab', 'Shift+Tab']) {
    const reached = new Set();
    // Six presses exceed the four expected labels, and the set swallows repeats, so the focus has
    // room to leave the page and come back.
    for (let presses = 0; presses < 6; presses++) {
      await page.keyboard.press(key);
      reached.add(await focused(page));
    }
    // After the last element the focus leaves the page for the browser's own controls.
    reached.delete(null);
    expect(reached).toEqual(new Set(['Напиши или спроси…', 'Голос', 'Фото', 'Закрыть']));
  }

  await line.field.fill('завтра в 10 врач');
  await line.press('Изменить', /^Повтор/);
  const sheet = page.getByRole('dialog', { name: 'Повтор' });
  await sheet.waitFor();
  await page.keyboard.press('Escape');
  // The first Escape may take away the sheet alone; the line goes with the second one, inside
  // `close`.
  await expect(sheet).toHaveCount(0);
  await expect(line.field).toBeVisible();

  await line.close();
  await expect(line.button('Спроси Тамиро')).toBeFocused();
  await expect(page.getByRole('tab')).toHaveCount(4);
});

test('a record refused because the session expired is still a draft after signing in', async ({
  page,
  line,
  service,
}) => {
  await service.spoil({ path: EVENTS, method: 'POST', status: 401 });
  await service.spoil({ path: '/auth/me', status: 401 });
  await line.open('завтра в 10 врач');
  await line.press('Добавить');
  await expect(page.getByText('Сессия истекла, войди заново')).toBeVisible();
  await line.press('Войти');
  await page.getByRole('textbox', { name: 'Почта' }).fill(DEMO_ACCOUNT.email);
  await page.keyboard.press('Enter');
  await page.getByRole('textbox', { name: 'Пароль' }).fill(DEMO_ACCOUNT.password);
  await page.keyboard.press('Enter');
  await line.open();
  await expect(line.field).toHaveValue('завтра в 10 врач');
});

test('Тамиро in the dock leads to the chat', async ({ page, line }) => {
  await line.press('Чат с Тамиро');
  await expect(page).toHaveURL('/chat');
  await expect(page.getByRole('textbox', { name: 'Сообщение для Тамиро' })).toBeVisible();
  await line.press('Назад');
  await expect(page).toHaveURL('/today');
});
