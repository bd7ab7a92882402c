/*
 * Follows the ways out of the story: the two links, the creation of a family, a restart halfway,
 * and a sign-in elsewhere. Unlike the animation tests, these don't ask for motion or hold the
 * clock; they wait for addresses and visible elements. `page.goto('/')` stands for a new start of
 * the app, while «Назад» and `goBack` move within the same visit, and many checks depend on that
 * difference.
 */
import type { Page } from '@playwright/test';
import { DEMO_ACCOUNT } from '../../service/demo/demoFamily';
import { introduceVera } from '../accounts/newcomer';
import { SEND } from '../capture/devices';
import { expect, test } from '../fixtures';
import { storyOn } from './story';

for (const { press, address } of [
  { press: 'Войти', address: '/login' },
  { press: 'У меня есть код', address: '/invite' },
]) {
  test(`«${press}» leaves the story and returns to it, but not on the next start`, async ({
    page,
  }) => {
    const story = storyOn(page);
    await page.goto('/');
    await expect(story.create).toBeVisible();

    // A story that was closed without a choice opens again.
    await page.goto('/');
    // A double click must count as one step: a single «Назад» has to lead back to the story.
    await page.getByRole('button', { name: press }).dblclick();
    await expect(page).toHaveURL(address);
    await story.press('Назад');
    await expect(page).toHaveURL('/onboarding');
    await expect(story.create).toBeVisible();
    await story.press(press);
    await expect(page).toHaveURL(address);
    await page.goBack();
    await expect(page).toHaveURL('/onboarding');

    // A choice has been made by now, so this start goes to `/join` instead of the story.
    await page.goto('/');
    await expect(page).toHaveURL('/join');
  });
}

test('each link can be tapped anywhere in its half of the row', async ({ page }) => {
  const login = page.getByRole('button', { name: 'Войти' });
  await page.goto('/');
  await expect(storyOn(page).create).toBeVisible();
  const words = await login.getByText('Войти').boundingBox();
  // Only the height comes from the words. The fixed x of 350 doesn't depend on where the text is
  // drawn, so the button itself has to reach that far.
  await page.touchscreen.tap(350, (words?.y ?? 0) + 10);
  await expect(page).toHaveURL('/login');
});

test('the family name can be changed after going back from the next step', async ({ page }) => {
  const story = storyOn(page);
  await page.goto('/');
  await story.create.dblclick();
  // Spaces alone are no phrase, so the button for having nothing to say is still offered.
  await story.phrase.fill('  ');
  await story.press('Пока нечего');

  await expect(page.getByRole('button', { name: 'Дальше' })).toBeDisabled();
  // Enter in an empty field must not go on; the same field is filled in right after it.
  await story.family.press('Enter');
  await story.family.fill('Дом');
  await page.getByRole('button', { name: 'Дальше' }).dblclick();
  await expect(page.getByRole('textbox', { name: 'Имя' })).toBeFocused();

  await page.goBack();
  await expect(page).toHaveURL('/onboarding');
  await expect(story.family).toHaveValue('Дом');
  await story.family.fill('Наш дом');
  await story.family.press('Enter');
  // The new name has to survive a second round trip, and one more «Назад» closes the sheet without
  // leaving `/onboarding`.
  await story.press('Назад');
  await expect(story.family).toHaveValue('Наш дом');
  await story.press('Назад');
  await expect(page).toHaveURL('/onboarding');
});

test('a second tap on «Создать семью» doesn’t skip what Тамиро should remember', async ({
  page,
}) => {
  const story = storyOn(page);
  await page.goto('/');
  // Not by a tap: a second one within 0.8 s is ignored on any screen.
  await story.create.press('Enter');
  const nothing = page.getByRole('button', { name: 'Пока нечего' });
  // `force` skips Playwright's wait for a steady, uncovered button, so this click comes as early
  // as a hasty second tap. It must have no effect, while the ordinary click below goes on to the
  // family name.
  await nothing.click({ force: true });
  await expect(story.phrase).toBeVisible();
  await nothing.click();
  await expect(story.family).toBeVisible();
});

/** Creates a family on a phone that closes the app during the confirmation. */
async function restartAfterGiving(page: Page, phrase: string) {
  // The returned story also works after the restart, because its locators look for their elements
  // anew at each use.
  const story = storyOn(page);
  await page.goto('/');
  await story.create.click();
  await story.phrase.fill(phrase);
  await story.press('Отдать Тамиро');
  await story.family.fill('Дом');
  await story.press('Дальше');
  await introduceVera(page);
  await story.press('Создать «Дом»');
  await expect(page).toHaveURL('/family-ready');
  await page.goto('/');
  return story;
}

test('after a restart during the e-mail confirmation, the first phrase waits in the chat', async ({
  page,
  service,
}) => {
  await service.spoil({ ...SEND, status: 502, carriedOut: true });
  const story = await restartAfterGiving(page, 'забрать детей завтра в 10');
  await expect(page).toHaveURL('/today');
  // `\s` also matches the no-break spaces that may join short words, which a plain space in the
  // pattern would not.
  await expect(page.getByText(/^«забрать\sдетей.*ждёт\sв\sчате/)).toBeVisible();
  await story.press('Ответить');
  await page.getByRole('button', { name: 'Вся семья' }).click();
  await expect(page.getByRole('button', { name: /^Добавлено: Забрать детей/ })).toBeVisible();
  await story.press('Назад');
  await expect(page.getByText(/ждёт\sв\sчате/)).toHaveCount(0);
});

test('a first phrase that Тамиро didn’t understand leads to his reply until it has been read', async ({
  page,
}) => {
  const story = await restartAfterGiving(page, 'прививка собаке');
  const bubble = page.getByText(/^Пока\sне\sзаписал\s«прививка\sсобаке»/);
  await expect(bubble).toBeVisible();

  // The reply is still unread, so «Начать пользоваться» leads to the chat. Once it has been seen
  // there, the bubble on Today is gone.
  await page.goto('/family-ready');
  await story.press('Начать пользоваться');
  await expect(page).toHaveURL('/chat');
  await expect(page.getByText(/^Не\sпонял/)).toBeVisible();
  await story.press('Назад');
  await expect(page).toHaveURL('/today');
  await expect(bubble).toHaveCount(0);
});

test('the story can be left even if the storage is full', async ({ page }) => {
  // An init script runs before the app's own code on each load, so even the first write meets the
  // replaced method. Other keys still reach the real `setItem`, with `this` passed on so that it
  // works on the right storage.
  await page.addInitScript(() => {
    const { setItem } = Storage.prototype;
    Storage.prototype.setItem = function (key, value) {
      if (key === 'tamiro.onboarding-seen') throw new Error('full');
      setItem.call(this, key, value);
    };
  });
  await page.goto('/');
  await storyOn(page).press('Войти');
  await expect(page).toHaveURL('/login');
});

test('a sign-in from another browser tab replaces the story with Today', async ({
  page,
  context,
}) => {
  await page.goto('/');
  await expect(storyOn(page).create).toBeVisible();
  // A page of the same context shares its storage with the first one, as two tabs of one browser
  // do. The first page is never reloaded, so it has to notice the sign-in by itself.
  const next = await context.newPage();
  await next.goto('/login');
  await next.getByRole('textbox', { name: 'Почта' }).fill(DEMO_ACCOUNT.email);
  await next.getByRole('textbox', { name: 'Почта' }).press('Enter');
  await next.getByRole('textbox', { name: 'Пароль' }).fill(DEMO_ACCOUNT.password);
  await next.getByRole('textbox', { name: 'Пароль' }).press('Enter');
  await expect(next).toHaveURL('/today');
  await expect(page).toHaveURL('/today');
});
