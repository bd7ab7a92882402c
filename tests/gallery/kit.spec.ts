/*
 * Exercises the gallery's shared controls: the delete button, chips, text fields, confirmations
 * and setting rows. Each scenario opens its own section, and finds controls by role and accessible
 * name, so a changed name breaks the test as much as changed behaviour. The delete button depends
 * on time, so its scenarios share a setup that leaves it armed under a controlled clock.
 */
import { expect, type Page, test } from '@playwright/test';
import { stopTime } from '../stopTime';

test.describe('the delete button', () => {
  // Without `exact`, this would also match the armed button, since «Точно удалить приз» contains
  // the same words.
  const resting = (page: Page) => page.getByRole('button', { name: 'Удалить приз', exact: true });
  const armed = (page: Page) => page.getByRole('button', { name: 'Точно удалить приз' });

  test.beforeEach(async ({ page }) => {
    // The clock has to be installed before the page loads, so that the page's timers use it. It is
    // stopped only after the button has appeared.
    await page.clock.install();
    await page.goto('/?section=sheetKit');
    await expect(resting(page)).toBeVisible();
    await stopTime(page);
    // Both halves of a double tap count as the first press.
    await resting(page).dblclick();
    await expect(armed(page)).toHaveText('Удалить?');
  });

  test('deletes once at the second press, then asks for confirmation again', async ({ page }) => {
    // A press too soon after the double tap could count as part of it, so 800 ms pass first.
    await page.clock.runFor(800);
    await armed(page).click();
    await expect(page.getByText('Удалено: 1')).toBeVisible();
    await page.clock.runFor(800);
    // After the deletion this press only arms the button, so the counter stays at 1.
    await resting(page).click();
    await expect(armed(page)).toBeVisible();
    await expect(page.getByText('Удалено: 1')).toBeVisible();
  });

  test('returns to its first state after five seconds', async ({ page }) => {
    // The two steps enclose the limit: still armed after 4900 ms, back at rest after 4900 + 200 =
    // 5100 ms.
    await page.clock.runFor(4900);
    await expect(armed(page)).toBeVisible();
    await page.clock.runFor(200);
    await expect(resting(page)).toBeVisible();
    await expect(page.getByText('Удалено: 0')).toBeVisible();
  });
});

test('a chip is a switch with a constant name, and its text shows the state', async ({ page }) => {
  await page.goto('/?section=sheetKit');
  const repeat = page.getByRole('switch', { name: 'Каждую неделю' });
  await expect(repeat).toHaveAttribute('aria-checked', 'false');
  await repeat.click();
  await expect(repeat).toHaveAttribute('aria-checked', 'true');

  const onlyMe = page.getByRole('switch', { name: 'Только я' }).first();
  // The name «Только я» finds the chip in both states, although its text reads «Видно семье» while
  // it is off.
  await expect(onlyMe).toHaveText('Видно семье');
  await onlyMe.focus();
  await page.keyboard.press('Space');
  await expect(onlyMe).toHaveText('Только я');
  await expect(onlyMe).toHaveAttribute('aria-checked', 'true');
});

test('a title starts with a capital letter and has at most 200 characters', async ({ page }) => {
  await page.goto('/?section=sheetKit');
  const titleInput = page.getByLabel('Заголовок');
  // Typing key by key runs the field's input handling for each letter. The comment field below
  // gets the same keys and must leave them alone.
  await titleInput.pressSequentially('ёлка');
  await expect(titleInput).toHaveValue('Ёлка');
  await expect(titleInput).toHaveAttribute('maxlength', '200');

  const comment = page.getByLabel('Комментарий');
  await comment.pressSequentially('ёлка');
  await expect(comment).toHaveValue('ёлка');
});

test('a confirmation closes before its action runs', async ({ page }) => {
  await page.goto('/?section=settings');
  const row = page.getByRole('button', { name: 'Удалить аккаунт. Вместе со всеми записями' });
  const dialog = page.getByRole('dialog', { name: 'Удалить аккаунт?' });

  await row.click();
  await dialog.getByRole('button', { name: 'Отмена' }).click();
  await expect(dialog).toHaveCount(0);
  await expect(page.getByText('Итог: ничего')).toBeVisible();

  await row.click();
  // The link inside the dialog closes it as well, so the row has to be pressed again before
  // deleting.
  await dialog.getByRole('link', { name: 'Сначала скачать мои данные' }).click();
  await expect(dialog).toHaveCount(0);
  await row.click();
  await dialog.getByRole('button', { name: 'Удалить' }).click();
  await expect(dialog).toHaveCount(0);
  // The cancelled attempt has left no trace, and the two actions are listed in the order they ran.
  await expect(page.getByText('Итог: скачано, удалено')).toBeVisible();
});

test('a press anywhere on the row toggles the setting', async ({ page }) => {
  await page.goto('/?section=settings');
  const digest = page.getByRole('switch', { name: 'Утренняя сводка' });
  await digest.click({ position: { x: 60, y: 20 } });
  await expect(digest).toHaveAttribute('aria-checked', 'false');
  // The click has left the focus on the switch, so Space reaches it and turns it back on.
  await page.keyboard.press('Space');
  await expect(digest).toHaveAttribute('aria-checked', 'true');
});

test('a push switch that fails shows a readable error, whether it was off or on', async ({
  page,
}) => {
  await page.goto('/?section=push');
  // `disabled: false` makes the click wait for a switch that can be pressed. Several switches
  // share this name, and the state passed to `and` picks one.
  const push = page.getByRole('switch', { name: 'Push-уведомления устройства', disabled: false });
  for (const isOn of [false, true]) {
    await push.and(page.getByRole('switch', { checked: isOn })).click();
    const text = 'Не удалось изменить, попробуй ещё раз';
    // The first error stays on the page, so after the second failure there are two alerts. A
    // single string demands exactly one.
    await expect(page.getByRole('alert')).toHaveText(isOn ? [text, text] : text);
  }
});

test('a field keeps its text when a row above it disappears and reappears', async ({ page }) => {
  await page.goto('/?section=settings');
  const name = page.getByLabel('Твоё имя');
  await name.fill('Верочка');
  // The first click hides «Тихие часы», the second brings it back. A field recreated on either
  // change would lose the typed name.
  for (const rows of [0, 1]) {
    await page.getByRole('switch', { name: 'Утренняя сводка' }).click();
    await expect(page.getByRole('button', { name: 'Тихие часы' })).toHaveCount(rows);
    await expect(name).toHaveValue('Верочка');
  }
});

test('turning on reduced motion keeps the typed text', async ({ page }) => {
  await page.goto('/?section=settings');
  const name = page.getByLabel('Твоё имя');
  await name.fill('Верочка');
  await page.getByRole('button', { name: 'Меньше движения' }).click();
  await expect(name).toHaveValue('Верочка');
});

test('a chip 40 px high has a touch target of 44 px', async ({ page }) => {
  await page.goto('/?section=sheetKit');
  const chip = page.getByRole('switch', { name: 'Каждую неделю' });
  // A trial click presses nothing, but scrolls to the chip and waits until it stops moving, so the
  // box measured next is still right.
  await chip.click({ trial: true });
  const { x = 0, y = 0 } = (await chip.boundingBox()) ?? {};
  // The target exceeds the chip by (44 − 40) / 2 = 2 px above and below, so a point 1.5 px above
  // the edge must still hit it.
  await page.mouse.click(x + 60, y - 1.5);
  await expect(chip).toBeChecked();
});
