/*
 * Describes screenshots of the account settings: the address, the change of the password and the
 * ways out, with the help page at the end. `before` decides whose account is open, because Анна,
 * the child Лёва and Ольга with her unconfirmed address see different things. `after` then makes
 * the taps that lead to the state in the picture.
 */
import type { Page } from '@playwright/test';
import { DEMO_ACCOUNT } from '../../../service/demo/demoFamily';
import type { FamilyService } from '../../familyService';
import { signInAs } from '../../people';
import type { Picture } from '../picture';
import { signInAsOlga } from './scene';

const route = '/settings/account';

const asAnna = (page: Page, service: FamilyService) => signInAs('Анна', page, service);
const asChild = (page: Page, service: FamilyService) => signInAs('Лёва', page, service);

/**
 * Patterns can be tied to both ends of a label: /^Выйти$/ leaves out the button that begins with
 * «Выйти на всех», which a plain string would match too.
 */
const press = (name: RegExp) => (page: Page) => page.getByRole('button', { name }).click();

/**
 * The new password is fixed, and the arguments choose the outcome. A `confirm` of «новый парол»
 * differs by one letter and is a mismatch, a wrong `current` is refused, and two right values
 * change the password.
 */
const changePassword = (current: string, confirm: string) => async (page: Page) => {
  await press(/^Сменить пароль/)(page);
  // The fields are looked up inside the dialog, so nothing on the page behind it can be filled in
  // by mistake.
  const sheet = page.getByRole('dialog');
  await sheet.getByRole('textbox', { name: 'Текущий пароль' }).fill(current);
  await sheet.getByRole('textbox', { name: 'Новый пароль' }).fill('новый пароль');
  await sheet.getByRole('textbox', { name: 'Повтор нового пароля' }).fill(confirm);
  await page.keyboard.press('Enter');
};

export const accountPictures: Picture[] = [
  { name: 'settings: account', route, before: asAnna },
  { name: 'settings: account without an address', route, before: asChild },
  {
    name: 'settings: account whose address is to be confirmed',
    route,
    before: signInAsOlga,
    after: press(/^Отправить письмо/),
  },
  { name: 'password: new', route, before: asAnna, after: press(/^Сменить пароль/) },
  {
    name: 'password: mistyped',
    route,
    before: asAnna,
    after: changePassword(DEMO_ACCOUNT.password, 'новый парол'),
  },
  {
    name: 'password: refused',
    route,
    before: asAnna,
    after: changePassword('старый пароль', 'новый пароль'),
  },
  {
    name: 'password: changed',
    route,
    before: asAnna,
    after: changePassword(DEMO_ACCOUNT.password, 'новый пароль'),
  },
  { name: 'ways out: a child signs out', route, before: asChild, after: press(/^Выйти$/) },
  { name: 'ways out: everywhere', route, before: asAnna, after: press(/^Выйти на всех/) },
  { name: 'ways out: for good', route, before: asAnna, after: press(/^Удалить аккаунт/) },
  { name: 'settings: help', route: '/settings/help', before: asAnna },
];
