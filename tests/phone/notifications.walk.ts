import { expect, test } from '@jest/globals';
import { notifications } from './device/notifications';
import { family } from './family';
import { openApp } from './openApp';

test('a notification starts the app and leads to its place', async () => {
  await family.signIn();
  notifications.press({ tag: 'evening', url: '/lists' });
  const app = await openApp();
  await app.see('Новая задача');
  expect(app.path()).toBe('/lists');
});
