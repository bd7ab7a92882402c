/*
 * Checks how the profile screen saves a name, nicknames, a colour and a time zone, mostly when a
 * save is slow, fails or outlives its screen. `profileOn` adds the profile's locators to those of
 * `settingsOn`. `holdAnswers` keeps a save pending until its returned function is called, and
 * `service.spoil` makes one fail, so a test can act in between. What was really sent is then read
 * with `changesOf`, which lists failed requests as well as successful ones.
 */
import type { Page } from '@playwright/test';
import { DEMO_SECOND_ACCOUNT } from '../../service/demo/demoFamily';
import { expect, test } from '../fixtures';
import { holdAnswers } from '../holdAnswers';
import { asAnna, signInAs } from '../people';
import { changeElsewhere, changesOf, SELF, settingsOn } from './settings';

const BROKEN = { path: SELF, status: 500, message: 'Что-то сломалось' };
/**
 * The wording for a save that fails after its screen was left. `text` matches whole strings, so
 * looking for `BROKEN.message` alone doesn't find this longer one.
 */
const UNSAVED = 'Профиль не сохранился. Что-то сломалось';

/**
 * Locators are resolved when they are used, so this may be called before the page has opened the
 * profile.
 */
function profileOn(page: Page) {
  const screen = settingsOn(page);
  const colors = screen.sheet('Мой цвет в календаре');
  return {
    ...screen,
    colors,
    zone: screen.button(/^Мой часовой пояс/),
    name: page.getByRole('textbox', { name: 'Твоё имя' }),
    // A string name matches any part of the accessible name and ignores case, unlike the exact
    // `button` and `text` of `settingsOn`.
    alias: (word: string) => page.getByRole('checkbox', { name: word }),
    pickColor: (name: string) => screen.choose('Мой цвет', 'Мой цвет в календаре', name),
  };
}

/** Changes the name on a slow line, and leaves before it is saved. The returned function saves it. */
async function renameAndLeave(page: Page) {
  const { name, button, back } = profileOn(page);
  await page.goto('/settings');
  await button('Профиль: Анна').click();
  // The hold must be in place before the name changes, because leaving the screen is what sends
  // the PATCH.
  const release = await holdAnswers(page, SELF, 'PATCH');
  await name.fill('Аня');
  await back();
  return release;
}

test('a link to a setting that has moved redirects to it without rendering the profile', async ({
  signedInPage: page,
}) => {
  // The script runs in every new document before the app's own code. It looks at the page on each
  // animation frame and marks the title once the profile's heading appears, so even a profile
  // shown for a single frame leaves a trace. The body may not exist yet on the first look.
  await page.addInitScript(() => {
    const look = () => {
      if (document.body?.textContent.includes('КАК ТЕБЯ ЗОВУТ')) document.title = 'seen';
      requestAnimationFrame(look);
    };
    look();
  });
  await page.goto('/profile?section=reminders');
  await expect(page).toHaveURL('/settings/notifications');
  expect(await page.title()).not.toBe('seen');

  // An unknown section does open the profile. The title must now change, which proves that the
  // script above can notice it.
  await page.goto('/profile?section=unknown');
  await expect(profileOn(page).name).toHaveValue('Анна');
  await expect(page).toHaveTitle('seen');
});

test('without a session, the profile redirects to the sign-in', async ({ page }) => {
  await page.goto('/profile');
  await expect(page).toHaveURL('/join');
});

test('the name is trimmed and saved on blur, and can’t be empty', async ({
  signedInPage: page,
  service,
}) => {
  await page.goto('/profile');
  const { name, text, alias } = profileOn(page);

  await name.fill('   ');
  await name.blur();
  await expect(text('Имя не может быть пустым')).toBeVisible();
  // An invalid name doesn't block other changes: the request has the nicknames and no
  // `displayName`, and the error stays on the screen.
  await alias('Бабушка').click();
  await expect.poll(() => changesOf(service)).toEqual([{ aliases: ['мама', 'бабушка'] }]);
  await expect(text('Имя не может быть пустым')).toBeVisible();

  // The emoji would exceed the limit, and is dropped as a whole.
  await name.clear();
  // The text goes to the focused field, which `clear` has left focused. The emoji takes two UTF-16
  // units, so the input has 39 + 2 = 41; a plain cut after 40 would leave half an emoji.
  await page.keyboard.insertText(`${'А'.repeat(39)}👵`);
  await expect(name).toHaveValue('А'.repeat(39));
  await name.fill(' Анна  Мария ');
  await name.press('Enter');
  await expect(text('Сохранено')).toBeVisible();
  await expect(page.getByText('Анна Мария')).toBeVisible();
  // The outer spaces go before sending, but the request below still has both inner ones. The field
  // ends up with the single-spaced form.
  await expect(name).toHaveValue('Анна Мария');
  await expect(text('Сохранено')).toBeHidden();
  // The first request, with the nicknames only, was checked above and is skipped.
  await expect
    .poll(async () => (await changesOf(service)).slice(1))
    .toEqual([{ displayName: 'Анна  Мария', aliases: ['мама', 'бабушка'] }]);
});

test('two nicknames and a name changed during one save are all saved', async ({
  signedInPage: page,
  service,
}) => {
  // With the first save pending, the later name and nickname can't have requests of their own.
  // They must be merged into one second request, built on the nicknames of the first.
  const release = await holdAnswers(page, SELF, 'PATCH');
  await page.goto('/profile');
  const { name, text, alias } = profileOn(page);
  await alias('Бабушка').click();
  await expect(text('Сохраняю…')).toBeVisible();
  await name.fill('Аня');
  // The second nickname must show as checked at once, not after the pending save.
  await alias('Дедушка').click();
  await expect(alias('Дедушка')).toBeChecked();
  release();

  await expect(text('Сохранено')).toBeVisible();
  await expect(alias('Бабушка')).toBeChecked();
  await expect(alias('Дедушка')).toBeChecked();
  await expect(name).toHaveValue('Аня');
  await expect
    .poll(() => changesOf(service))
    .toEqual([
      { displayName: 'Анна', aliases: ['мама', 'бабушка'] },
      { displayName: 'Аня', aliases: ['мама', 'бабушка', 'дедушка'] },
    ]);
});

test('a name that failed to save stays, and is sent with the next change', async ({
  signedInPage: page,
  service,
}) => {
  await page.goto('/profile');
  const { name, text, alias } = profileOn(page);
  // The profile has to be loaded before the service stops, or there would be no form to fill.
  await expect(name).toHaveValue('Анна');
  await service.stop();
  await name.fill('Аня');
  await name.blur();
  await expect(page.getByText(/интернет/)).toBeVisible();
  await expect(name).toHaveValue('Аня');

  await service.start();
  await alias('Мама').click();
  await expect(text('Сохранено')).toBeVisible();
  // Tapping «Мама» removes the only nickname, hence the empty list. The attempt made while the
  // service was down never reached it, so one request is listed.
  await expect.poll(() => changesOf(service)).toEqual([{ displayName: 'Аня', aliases: [] }]);
});

test('leaving the screen while typing saves the name, and a failure is reported', async ({
  signedInPage: page,
  service,
}) => {
  // Starting from the member's page gives `goBack` a place to return to, where the heading shows
  // which name was really saved.
  await page.goto('/member/demo-anna');
  const { name, button, text } = profileOn(page);
  const type = async (words: string) => {
    await button('Профиль').click();
    await name.fill(words);
    // The field is never blurred by the test: going back is what has to trigger the save.
    await page.goBack();
  };
  await type('Аня');
  await expect(page.getByRole('heading', { name: 'Аня' })).toBeVisible();

  await service.spoil(BROKEN);
  await type('Нюра');
  await expect(text(UNSAVED)).toBeVisible();
  // «Нюра» was refused, so the heading keeps the last saved name.
  await expect(page.getByRole('heading', { name: 'Аня' })).toBeVisible();
});

test('a profile reopened before its new name was saved doesn’t send the old one again', async ({
  signedInPage: page,
  service,
}) => {
  const { name, alias, text, button } = profileOn(page);
  const release = await renameAndLeave(page);
  // The row still has the old name because the save is pending, yet the reopened form must show
  // the new one.
  await button('Профиль: Анна').click();
  await expect(name).toHaveValue('Аня');
  await alias('Бабушка').click();
  release();
  await expect(text('Сохранено')).toBeVisible();
  // Had the form started from the old name, the second request would have sent «Анна» and undone
  // the first.
  await expect
    .poll(() => changesOf(service))
    .toEqual([
      { displayName: 'Аня', aliases: ['мама'] },
      { displayName: 'Аня', aliases: ['мама', 'бабушка'] },
    ]);
});

test('a save that fails after its screen was reopened is reported there, once', async ({
  signedInPage: page,
  service,
}) => {
  const { name, button, text } = profileOn(page);
  // The failure is limited to PATCH, so the profile can still be loaded when it is reopened.
  await service.spoil({ ...BROKEN, method: 'PATCH', times: null });
  const release = await renameAndLeave(page);
  await button('Профиль: Анна').click();
  await expect(name).toHaveValue('Аня');
  release();
  await expect(text(BROKEN.message)).toBeVisible();
  // The open form already shows the plain message, so the wording for a screen that was left must
  // not appear as well.
  expect(await text(UNSAVED).count()).toBe(0);
});

test('a name that wasn’t saved before the sign-out isn’t given to the next member', async ({
  signedInPage: page,
  service,
}) => {
  const { name, alias, button, text } = profileOn(page);
  // The rename is still pending through the sign-out and the next sign-in, and is released only
  // when the other member is in the app.
  const release = await renameAndLeave(page);
  await button('Вход и устройства').click();
  await button(/^Выйти с этого устройства/).click();

  await button('Войти').click();
  await page.getByRole('textbox', { name: 'Почта' }).fill(DEMO_SECOND_ACCOUNT.email);
  await button('Дальше').click();
  await page.getByRole('textbox', { name: 'Пароль' }).fill(DEMO_SECOND_ACCOUNT.password);
  await button('Войти').click();
  await expect(page).toHaveURL('/today');
  release();
  // `changesOf` filters by path and method, not by member. This one is the rename by Анна, and the
  // nickname tapped below must add exactly one more.
  await expect.poll(() => changesOf(service)).toHaveLength(1);
  await page.goto('/profile');
  await expect(name).toHaveValue('Константин Александрович');
  await alias('Дедушка').click();
  await expect(text('Сохранено')).toBeVisible();
  expect(await changesOf(service)).toHaveLength(2);
});

test('the colour sheet stays open until the colour is saved', async ({
  signedInPage: page,
  service,
}) => {
  await page.goto('/profile');
  const { button, colors, pickColor } = profileOn(page);
  // Exact, because «Цвет 1» would otherwise match any longer name that contains it.
  const own = colors.getByRole('radio', { name: 'Цвет 1', exact: true });
  await service.spoil(BROKEN);
  await pickColor('Цвет 8');
  // The error is looked for inside the sheet, which has to stay open with the old colour still
  // selected.
  await expect(colors.getByText(BROKEN.message)).toBeVisible();
  await expect(own).toBeChecked();
  await expect(colors.getByRole('radio', { name: 'Цвет занят: Лёва' })).toBeDisabled();

  await colors.getByRole('button', { name: 'Закрыть' }).last().click();
  await colors.waitFor({ state: 'detached' });
  await button('Мой цвет').click();
  // Waiting for the reopened sheet comes first: the hidden check would also pass while there is no
  // sheet at all.
  await expect(own).toBeVisible();
  await expect(colors.getByText(BROKEN.message)).toBeHidden();
  await colors.getByRole('radio', { name: 'Цвет 8' }).click();
  await colors.waitFor({ state: 'detached' });
  // Keys count from zero, so «Цвет 8» is 7. It is listed twice because the refused attempt counts
  // too.
  await expect.poll(() => changesOf(service)).toEqual([{ colorKey: 7 }, { colorKey: 7 }]);
});

test('a colour that fails to save after its sheet was closed is reported', async ({
  signedInPage: page,
  service,
}) => {
  const release = await holdAnswers(page, SELF, 'PATCH');
  await service.spoil(BROKEN);
  await page.goto('/profile');
  const { button, colors, pickColor, text } = profileOn(page);
  await pickColor('Цвет 8');
  // Closing the sheet during the save leaves the error no place there, so it must appear on the
  // profile itself. Opening the sheet again clears it.
  await page.keyboard.press('Escape');
  await colors.waitFor({ state: 'detached' });
  release();
  await expect(text(BROKEN.message)).toBeVisible();
  await button('Мой цвет').click();
  await expect(text(BROKEN.message)).toBeHidden();
});

test('a time zone is set manually until the phone’s own one is picked', async ({
  signedInPage: page,
  service,
}) => {
  await page.goto('/profile');
  const { zone, pickZone, text } = profileOn(page);
  await expect(zone).toContainText('С устройства');
  // The zone in use is already Москва, so this pick sends nothing: the list at the end starts with
  // Владивосток.
  await pickZone(/^Москва/);

  await service.spoil(BROKEN);
  // `pickZone` waits for the sheet to go, so unlike the colour sheet this one closes even when the
  // save fails, and the row keeps the old zone.
  await pickZone(/^Владивосток/);
  await expect(text(BROKEN.message)).toBeVisible();
  await expect(zone).toHaveAccessibleName('Мой часовой пояс: Москва, UTC+3');
  await pickZone(/^Владивосток/);
  await expect(zone).toHaveAccessibleName('Мой часовой пояс: Владивосток, UTC+10');
  await expect(text(BROKEN.message)).toBeHidden();
  await expect(zone).toContainText('Задан вручную');
  // Picking the zone marked as the phone's own saves the source as `device`, which ends the manual
  // setting.
  await pickZone(/^Москва, UTC\+3 · как на телефоне/);
  await expect(zone).toContainText('С устройства');

  const there = { timezone: 'Asia/Vladivostok', timezoneSource: 'manual' };
  const here = { timezone: 'Europe/Moscow', timezoneSource: 'device' };
  expect(await changesOf(service)).toEqual([there, there, here]);
});

test('a save also shows what another phone has changed meanwhile', async ({
  signedInPage: page,
  service,
}) => {
  await page.goto('/profile');
  const { name, pickColor } = profileOn(page);
  // The old name must be on the screen before the other device changes it. Otherwise the first
  // load could bring the new one, and the colour's save would prove nothing.
  await expect(name).toHaveValue('Анна');
  await changeElsewhere(service, { displayName: 'Аня' });
  await pickColor('Цвет 8');
  await expect(name).toHaveValue('Аня');
});

test("a child's tap keeps the nickname that a parent has just added", async ({ page, service }) => {
  await signInAs('Лёва', page, service);
  await page.goto('/settings');
  const { button, alias, text } = profileOn(page);
  // The child's app has loaded the old nicknames by now, so the parent's change makes them stale.
  await button('Профиль: Лёва').waitFor();
  await asAnna(service, 'PATCH /families/members/demo-leva/aliases', {
    aliases: ['сын', 'Лёвушка'],
  });
  await button('Профиль: Лёва').click();
  // A save sends the whole list, so a tap on the stale one would delete «Лёвушка». The new
  // nickname has to be on the screen first.
  await button('Убрать «Лёвушка»').waitFor();
  await alias('Внук').click();
  await expect(text('Сохранено')).toBeVisible();
  await expect
    .poll(() => changesOf(service))
    .toEqual([{ displayName: 'Лёва', aliases: ['сын', 'Лёвушка', 'внук'] }]);
});

test('a child can change the nicknames in their own profile', async ({ page, service }) => {
  await signInAs('Лёва', page, service);
  await page.goto('/profile');
  const { text, alias } = profileOn(page);
  await expect(text('Ребёнок')).toBeVisible();
  await expect(alias('Сын')).toBeChecked();
  await alias('Внук').click();
  await expect(text('Сохранено')).toBeVisible();
  // «Лев» isn't touched by the test, but must be sent along, since the list replaces the saved
  // one.
  await expect
    .poll(() => changesOf(service))
    .toEqual([{ displayName: 'Лёва', aliases: ['сын', 'Лев', 'внук'] }]);
});
