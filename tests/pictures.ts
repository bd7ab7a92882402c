import type { Page } from '@playwright/test';
import { DEMO_ACCOUNT } from '../service/demoFamily';
import type { FamilyService } from './familyService';
import { keepSession } from './house';

export type Picture = {
  name: string;
  route: string;
  /** Puts the service and the browser in order before the screen opens: a member, a fault. */
  before?: (page: Page, service: FamilyService) => Promise<unknown>;
  /** Leads to what the picture shows: a tap, a text. */
  after?: (page: Page, service: FamilyService) => Promise<unknown>;
};

/** Every screen that `npm run pictures` photographs, in the order in which a person meets them. */
export const pictures: Picture[] = [
  { name: 'start', route: '/' },
  { name: 'sign in: address', route: '/login' },
  { name: 'sign in: wrong password', route: '/login', after: mistypePassword },
  {
    name: 'sign in: forgotten password',
    route: '/login',
    after: async (page) => {
      await mistypePassword(page);
      await page.getByRole('button', { name: 'Не помню пароль' }).click();
    },
  },
  { name: 'forgotten password', route: '/forgot-password' },
  { name: 'new password', route: `/reset?token=${'a'.repeat(43)}`, before: trustResetLinks },
  { name: 'new password: spent link', route: `/reset?token=${'a'.repeat(43)}` },
  { name: 'address: dead link', route: '/verify' },
  { name: 'messenger link: another member', route: '/enter?token=any', before: signIn },
  {
    name: 'Telegram',
    route: '/joined',
    before: signIn,
    after: (page) => page.getByRole('button', { name: /Связать/ }).click(),
  },
];

async function mistypePassword(page: Page) {
  await page.getByRole('textbox', { name: 'Почта' }).fill(DEMO_ACCOUNT.email);
  await page.keyboard.press('Enter');
  await page.getByRole('textbox', { name: 'Пароль' }).fill('wrong-password');
  await page.keyboard.press('Enter');
  await page.getByRole('alert').waitFor();
}

/** The check of the link can't be reached, so its form shows. */
function trustResetLinks(_page: Page, service: FamilyService) {
  return service.spoil({ path: '/auth/password/reset-check', status: 500 });
}

async function signIn(page: Page, service: FamilyService) {
  await keepSession(page, await service.client.signIn());
}
