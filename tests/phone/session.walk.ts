/*
 * Downloads the member's data in the app, signs out, and checks on the real disk that the file is
 * gone.
 */
import { existsSync } from 'node:fs';
import { expect, test } from '@jest/globals';
import { onDisk, pathOf } from './device/files';
import { phone } from './device/phone';
import { family } from './family';
import { openApp } from './openApp';
import { signOut } from './signing';

test('signing out deletes the archive that the member has downloaded', async () => {
  await family.signIn();
  const app = await openApp();
  await app.press('Я и настройки');
  await app.press('Приватность и данные');
  await app.press(/^Скачать данные/);
  const archive = await app.waitFor('the archive', () => phone.nativeCallsOf('shareFile')[0]?.[1]);
  const file = onDisk(pathOf(String(archive)));
  // Without this check, a file that was never written would pass as deleted at the end.
  expect(existsSync(file)).toBe(true);

  // `signOut` starts from Today, two screens back.
  await app.back();
  await app.back();
  await signOut(app);
  await app.waitFor('the archive to be gone', () => !existsSync(file));
});
