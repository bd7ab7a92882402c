/*
 * Covers connecting Telegram, turning off the copies of reminders and disconnecting, including
 * refusals at each of the last two. The tests either connect through the sheet, with the command
 * it shows, or start from an account that linkAnna has linked.
 */
import { expect, test } from '../fixtures';
import { holdAnswers } from '../holdAnswers';
import { returnToApp } from '../joining/phones';
import { changesOf, linkAnna, REFUSED, SELF, settingsOn } from './settings';

const SCREEN = '/settings/messengers';
const LINK = 'Подключить Telegram';
const UNLINK = 'Отключить Telegram';

test('a link opens the sheet at once, and the screen updates once Telegram is connected', async ({
  signedInPage: page,
  service,
}) => {
  const { sheet, button } = settingsOn(page);
  // Just connect=1 opens the sheet. The button is awaited first, so the missing sheet is checked
  // on a screen that has loaded.
  await page.goto(`${SCREEN}?connect=true`);
  await expect(button(LINK)).toBeVisible();
  await expect(sheet(LINK)).toHaveCount(0);

  await page.goto(`${SCREEN}?connect=1`);
  const command = await sheet(LINK)
    .getByLabel(/^Команда подключения/)
    .innerText();
  // The sheet shows the whole command; the service takes what follows '/start '.
  await service.linkTelegram(command.replace('/start ', ''));
  await returnToApp(page);
  await expect(sheet(LINK)).toHaveCount(0);
  await expect(button(UNLINK)).toBeVisible();

  // The address may still ask for the sheet after a reload, but an account that is connected must
  // not get it.
  await page.reload();
  await expect(button(UNLINK)).toBeVisible();
  await expect(sheet(LINK)).toHaveCount(0);
});

test('copies of reminders can be turned off, and Telegram can be disconnected', async ({
  signedInPage: page,
  service,
}) => {
  await linkAnna(service);
  await page.goto(SCREEN);
  const { toggle, choose, button } = settingsOn(page);
  const doubled = toggle('Дублировать напоминания в Telegram');
  await expect(doubled).toBeChecked();

  await service.spoil(REFUSED);
  await doubled.click();
  await expect(page.getByRole('alert')).toHaveText(REFUSED.message);
  await expect(doubled).toBeChecked();
  await doubled.click();
  await expect(doubled).not.toBeChecked();
  const off = { notifyMessenger: false, notifyTelegram: false };
  // The bodies are equal because the first was refused and the second repeated it. Each one turns
  // off both fields.
  await expect.poll(() => changesOf(service)).toEqual([off, off]);

  const binding = `${SELF}/binding`;
  await service.spoil({ path: binding, status: 503, message: 'Бот отдыхает' });
  await choose(UNLINK, `${UNLINK}?`, 'Отключить');
  await expect(page.getByRole('alert')).toHaveText('Бот отдыхает');
  await choose(UNLINK, `${UNLINK}?`, 'Отключить');
  await expect(button(LINK)).toBeVisible();
  await expect.poll(() => service.requests(binding)).toHaveLength(2);
});

test('a failed disconnection is reported even after leaving the screen', async ({
  signedInPage: page,
  service,
}) => {
  await linkAnna(service);
  await page.goto(SCREEN);
  const { choose, back } = settingsOn(page);
  await service.spoil({
    path: `${SELF}/binding`,
    status: 503,
    message: 'Бот отдыхает',
  });
  // The answer is held until the screen has been left, so the failure arrives when there is no
  // sheet or row to show it.
  const release = await holdAnswers(page, `${SELF}/binding`, 'DELETE');
  await choose(UNLINK, `${UNLINK}?`, 'Отключить');
  await back();
  release();
  await expect(page.getByText('Telegram не отключился. Бот отдыхает')).toBeVisible();
});
