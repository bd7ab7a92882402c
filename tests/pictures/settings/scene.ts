import type { Page } from '@playwright/test';
import { foundFamily } from '../../../service/testing/foundFamily';
import type { FamilyService } from '../../familyService';
import { keepSession, signInAs } from '../../people';
import { SELF, type Settings, settingsOn } from '../../settings/settings';
import type { Picture } from '../picture';

/** Ольга is alone in her family, and has a long name and an unconfirmed e-mail address. */
export async function signInAsOlga(page: Page, { client }: FamilyService) {
  const { token, call } = await foundFamily(client);
  const email = 'olga.vyacheslavovna.preobrazhenskaya@pochta.example';
  await call('POST /auth/email/change', { email });
  await call(`PATCH ${SELF}`, { displayName: 'Ольга Вячеславовна Преображенская-Орлова' });
  await keepSession(page, token);
}

type Scene = {
  first?: (service: FamilyService) => Promise<unknown>;
  next?: (settings: Settings, service: FamilyService) => Promise<unknown>;
};

/** One of Анна's settings screens. `next` leads to what the screenshot shows. */
export const settingsScene = (
  name: string,
  route: string,
  { first, next }: Scene = {},
): Picture => ({
  name: `settings: ${name}`,
  route,
  async before(page, service) {
    await first?.(service);
    await signInAs('Анна', page, service);
  },
  async after(page, service) {
    const settings = settingsOn(page);
    await settings.button('Назад').waitFor();
    await next?.(settings, service);
  },
});
