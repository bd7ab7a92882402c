/*
 * Checks how a family's own word for a person is typed and taken in the gallery's aliases section.
 * One button both opens the field and takes its text, so the scenarios tell apart a deliberate
 * second press, a double tap and a press on a suggestion.
 */
import { expect, test } from '@playwright/test';

for (const press of ['click', 'tap'] as const) {
  test(`«Своё — впишу» opens the field, and a second ${press} takes the word`, async ({ page }) => {
    await page.goto('/?section=aliases');
    const write = page.getByRole('button', { name: 'Своё — впишу' }).first();
    const field = page.getByRole('textbox', { name: 'Как называют в семье' });

    await write[press]();
    await expect(field).toBeFocused();
    // The leading spaces are dropped and the word is cut: 14 characters remain, «Тётя Люся из С».
    await field.fill('  Тётя Люся из Самары');
    await write[press]();
    await expect(field).toBeHidden();
    await expect(page.getByRole('button', { name: 'Убрать «Тётя Люся из С»' })).toBeVisible();

    // The field opens empty after a word was taken.
    await write[press]();
    await expect(field).toHaveValue('');
  });
}

test('a double tap on «Своё — впишу» leaves the field open', async ({ page }) => {
  await page.goto('/?section=aliases');
  // If the second half counted as a press of its own, it would close the field again.
  await page.getByRole('button', { name: 'Своё — впишу' }).first().dblclick();
  await expect(page.getByRole('textbox', { name: 'Как называют в семье' })).toBeFocused();
});

test('tapping a suggestion while typing adds both the typed word and the suggestion', async ({
  page,
}) => {
  await page.goto('/?section=aliases');
  const father = page.getByRole('checkbox', { name: 'Папа' }).first();

  await page.getByRole('button', { name: 'Своё — впишу' }).first().click();
  await page.getByRole('textbox', { name: 'Как называют в семье' }).fill('папуля');
  // The open field loses focus to the suggestion here, and its word must still be taken.
  await father.click();

  await expect(father).toBeChecked();
  await expect(page.getByRole('button', { name: 'Убрать «папуля»' })).toBeVisible();
});
