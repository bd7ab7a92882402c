/*
 * Goes through the member's questions in the order the app asks them, and expects the page to be
 * at the name already.
 */
import type { Page } from '@playwright/test';

/** Answers the questions about the family's first member, up to the last button. */
export async function introduceVera(page: Page, email = 'vera@pochta.example') {
  const field = (name: string) => page.getByRole('textbox', { name });
  const next = () => page.getByRole('button', { name: 'Дальше' }).click();
  await field('Имя').fill('Вера');
  await next();
  await page.getByRole('checkbox', { name: 'Мама' }).click();
  await next();
  await page.getByRole('radio', { name: 'Цвет 4' }).click();
  await next();
  await field('Почта').fill(email);
  await next();
  // `creation.spec.ts` looks for this same password after going back, so the two must change
  // together.
  await field('Пароль').fill('parol-very');
  await page.getByRole('checkbox', { name: /18 лет/ }).click();
}
