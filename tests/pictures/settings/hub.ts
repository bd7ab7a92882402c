import type { Page } from '@playwright/test';
import type { FamilyService } from '../../familyService';
import { keepSession } from '../../house';
import { signInAs } from '../../lists/chores';
import type { Picture } from '../picture';

/** Her address isn't confirmed yet. */
async function foundFamily(page: Page, { client }: FamilyService) {
  const { body } = await client.send('POST /auth/register', {
    body: {
      familyName: 'Ковалёвы',
      displayName: 'Максимилиана Вячеславовна Преображенская',
      email: 'max@pochta.example',
      password: 'parol-very',
      consentGranted: true,
      requestKey: 'a'.repeat(32),
    },
  });
  await keepSession(page, body.token);
}

const route = '/settings';

export const hubPictures: Picture[] = [
  {
    name: 'settings: hub',
    route,
    before: (page, service) => signInAs('Анна', page, service),
  },
  { name: 'settings: hub, address to be confirmed', route, before: foundFamily },
];
