/*
 * Drives the family settings screen in a browser: the name, the time zone, the scheduled deletion
 * and what a child gets to see. openFamily loads the screen and hands back locators and actions,
 * and the tests compare what the page shows with the request bodies the service has recorded.
 * Faults are set with spoil before the action that should run into them, and held answers keep a
 * save in flight while the next edit is made. Tests with two adults open a second page against the
 * same service, so each page can hold stale data.
 */
import type { Page } from '@playwright/test';
import { bodiesAt } from '../family/card';
import { foundUnproven } from '../family/door';
import type { FamilyService } from '../familyService';
import { expect, test } from '../fixtures';
import { holdAnswers } from '../holdAnswers';
import { keepSession, secondPhone, signInAs } from '../people';
import { stopTime } from '../stopTime';
import { settingsOn } from './settings';

const SETTINGS = '/families/settings';
const DELETION = '/families/current/deletion';
const OMSK = 'Asia/Omsk';

/**
 * Tests that expect saves poll this, since a request can arrive later than the action that caused
 * it. The child's test reads it once, to show that nothing was sent.
 */
const savesOf = (service: FamilyService) => bodiesAt(service, SETTINGS, 'PATCH');

/**
 * Waits for the title, not for the name field: a child's screen has the title but no such field,
 * and the child's test opens it through here too.
 */
async function openFamily(page: Page) {
  await page.goto('/family-settings');
  const screen = settingsOn(page);
  const name = page.getByRole('textbox', { name: 'Название семьи', exact: true });
  await screen.title('Настройки семьи').waitFor();
  return {
    ...screen,
    name,
    saving: screen.text('Сохраняю…'),
    trouble: page.getByRole('alert'),
    zone: screen.button(/^Часовой пояс: /),
    // Leaving the field is what saves the name, so filling it alone would send nothing.
    rename: async (words: string) => {
      await name.fill(words);
      await name.blur();
    },
    confirmation: page.getByRole('textbox', { name: 'Название семьи для подтверждения удаления' }),
    password: page.getByRole('textbox', { name: 'Пароль от входа для подтверждения удаления' }),
    begin: screen.button('Запустить удаление'),
    callOff: screen.button('Отменить удаление'),
    // This opens the confirmation form. The deletion itself starts with begin.
    askForEnd: () => screen.button(/^Удалить данные семьи/).click(),
  };
}

test('the name is saved on blur and the time zone on selection, each only if changed', async ({
  signedInPage: page,
  service,
}) => {
  const { name, rename, pickZone, zone, saving } = await openFamily(page);
  await rename('  Дом  ');
  await expect(name).toHaveValue('Дом');
  // A blank name is not saved, and the field goes back to the last name.
  await rename('  ');
  await expect(name).toHaveValue('Дом');
  // The name and the zone picked next are already the stored ones, so neither leads to a request.
  await rename('Дом');
  await pickZone(/^Москва/);
  await pickZone(/^Омск/);
  await expect(zone).toHaveAccessibleName('Часовой пояс: Омск · UTC+6');
  await expect(saving).toBeHidden();
  // Five edits give two requests. The first name arrives trimmed, '  Дом  ' as 'Дом'; the blank
  // name, the repeated name and the current zone Москва add nothing.
  await expect.poll(() => savesOf(service)).toEqual([{ name: 'Дом' }, { timezone: OMSK }]);
});

test('saves run one after the other, and the next one includes what failed before', async ({
  signedInPage: page,
  service,
}) => {
  // Keeps the first save pending until release, so that the time zone is picked while the name is
  // still being saved.
  const release = await holdAnswers(page, SETTINGS, 'PATCH');
  const { name, rename, pickZone, saving, trouble } = await openFamily(page);
  await service.spoil({ path: SETTINGS, status: 500, message: 'Что-то сломалось' });
  await rename('Дом');
  await expect(saving).toBeVisible();
  await pickZone(/^Омск/);
  release();
  await expect(saving).toBeHidden();
  await expect(name).toHaveValue('Дом');
  // The second save succeeded with both values, so the failure of the first is no longer worth an
  // alert.
  await expect(trouble).toBeHidden();
  // The second body repeats the name because the first save failed. With the time zone alone in
  // it, the page would show 'Дом' while the service kept the old name.
  await expect
    .poll(() => savesOf(service))
    .toEqual([{ name: 'Дом' }, { name: 'Дом', timezone: OMSK }]);
});

test('a save that fails offline restores the stored values', async ({
  signedInPage: page,
  service,
}) => {
  const { name, rename, pickZone, zone, trouble, saving } = await openFamily(page);
  // The stored name has to be on screen before the service stops, because it is the value that the
  // failed save must bring back.
  await expect(name).toHaveValue('Соколовы');
  await service.stop();
  await rename('Дом');
  await expect(trouble).toHaveText(/^Нет связи/);
  await expect(name).toHaveValue('Соколовы');
  await pickZone(/^Омск/);
  // The zone goes back as well: Омск was tapped, but Москва is what the service still has.
  await expect(zone).toHaveAccessibleName(/Москва/);
  await expect(trouble).toHaveText(/^Нет связи/);
  await expect(saving).toBeHidden();
});

test('a name whose save had no response still appears', async ({ signedInPage: page, service }) => {
  const { name, rename, trouble } = await openFamily(page);
  // With carriedOut the service stores the name and still answers 502, so the page must not treat
  // this answer as proof that nothing was saved.
  await service.spoil({ path: SETTINGS, method: 'PATCH', status: 502, carriedOut: true });
  await rename('Дом');
  await expect.poll(() => savesOf(service)).toEqual([{ name: 'Дом' }]);
  await expect(name).toHaveValue('Дом');
  await expect(trouble).toBeHidden();
});

test('two adults who edit at once don’t overwrite each other’s changes', async ({
  signedInPage: page,
  browser,
  service,
}) => {
  const anna = await openFamily(page);
  // Both pages are open before anyone edits, so Anna's page starts out with the old name.
  const konstantin = await openFamily(await secondPhone(browser, service));
  await konstantin.rename('Соколята');
  await expect(konstantin.saving).toBeHidden();
  // Her request contains the time zone alone. Had it included the name she loaded, it would have
  // undone his change. After the save her page shows his name.
  await anna.pickZone(/^Омск/);
  await expect(anna.name).toHaveValue('Соколята');
  // Focusing and leaving the field without typing must not save. The recorded requests below would
  // otherwise have an extra name.
  await anna.name.focus();
  await anna.name.blur();
  // This is the name her page first loaded, but the stored one is now 'Соколята', so it counts as
  // a change and is sent.
  await anna.rename('Соколовы');
  await expect(anna.saving).toBeHidden();
  await expect
    .poll(() => savesOf(service))
    .toEqual([{ name: 'Соколята' }, { timezone: OMSK }, { name: 'Соколовы' }]);
});

test('the deletion of a family is scheduled, and any adult can cancel it', async ({
  signedInPage: page,
  browser,
  service,
}) => {
  // The clock has to be installed before the page loads, so that the page's timers run on it and
  // can be stopped later.
  await page.clock.install();
  const { askForEnd, confirmation, password, begin, callOff, button, trouble, text } =
    await openFamily(page);
  await askForEnd();
  await expect(password).toBeHidden();
  // A different form of the name is not accepted: the family is called 'Соколовы'.
  await confirmation.fill('Соколовых');
  await expect(begin).toBeDisabled();
  await button('Отменить').click();
  await askForEnd();
  await expect(confirmation).toHaveValue('');
  // Case and surrounding spaces don't matter, so this matches 'Соколовы' and enables the button.
  await confirmation.fill(' СОКОЛОВЫ ');

  await service.spoil({ path: DELETION, status: 500, message: 'Что-то сломалось' });
  await begin.click();
  await expect(trouble).toHaveText('Что-то сломалось');
  // The typed name survives the refusal, so the next attempt needs just another click.
  await expect(confirmation).toHaveValue(' СОКОЛОВЫ ');
  // The deletion has succeeded, even if the refetch after it fails.
  await service.spoil({ path: '/auth/me', status: 500, times: null });
  await begin.click();
  await expect(text(/^Удаление семьи запланировано: .+ \d\d:\d\d \(GMT\+3\)/)).toBeVisible();
  await expect(text('Кто запустил: Анна')).toBeVisible();
  await expect(trouble).toBeHidden();
  // The fault on /auth/me has no limit on its uses, so it must be lifted before the second phone
  // signs in and loads the screen.
  await service.mend();

  // With her clock stopped, her page doesn't refetch, and misses his change.
  await stopTime(page);
  const konstantin = await openFamily(await secondPhone(browser, service));
  await konstantin.callOff.click();
  await expect(konstantin.button(/^Удалить данные семьи/)).toBeVisible();
  // Her page still offers to cancel what he has already cancelled. The tap must end in the same
  // state as his, with no deletion scheduled.
  await callOff.click();
  await page.clock.resume();
  await expect(button(/^Удалить данные семьи/)).toBeVisible();
  await expect(confirmation).toBeHidden();
  // The two bodies are the refused attempt and the accepted one. They are empty because this
  // account isn't asked for a password.
  await expect.poll(() => bodiesAt(service, DELETION)).toEqual([{}, {}]);
});

test('a deletion whose request had no response still appears as scheduled', async ({
  signedInPage: page,
  service,
}) => {
  const { askForEnd, confirmation, begin, callOff, trouble } = await openFamily(page);
  await askForEnd();
  await confirmation.fill('соколовы');
  // The deletion is scheduled although the answer is 502, so the screen must offer to cancel it
  // instead of showing an error.
  await service.spoil({ path: DELETION, status: 502, carriedOut: true });
  await begin.click();
  await expect(callOff).toBeVisible();
  await expect(trouble).toBeHidden();
});

test('an adult without a confirmed email also needs the password to delete the family', async ({
  page,
  service,
}) => {
  // The session has to be in place before openFamily loads the page.
  await keepSession(page, await foundUnproven(service, []));
  const { askForEnd, confirmation, password, begin, callOff, trouble } = await openFamily(page);
  await askForEnd();
  await confirmation.fill('орловы');
  // The right name is not enough for this account; the button waits for a password too.
  await expect(begin).toBeDisabled();
  await password.fill('чужой пароль');
  await begin.click();
  // A wrong password is found out by the service, not by the form, so it shows up among the
  // recorded requests. The form stays open with the name still filled in.
  await expect(trouble).toHaveText('Пароль не подошёл');
  await password.fill('длинный пароль');
  await begin.click();
  await expect(callOff).toBeVisible();
  await expect
    .poll(() => bodiesAt(service, DELETION))
    .toEqual([{ password: 'чужой пароль' }, { password: 'длинный пароль' }]);
});

test('a child sees only that adults change these settings', async ({ page, service }) => {
  await signInAs('Лёва', page, service);
  const { text, name, back } = await openFamily(page);
  await expect(text(/^Настройки семьи меняют взрослые участники/)).toBeVisible();
  await expect(name).toBeHidden();
  await expect(page.getByText('ОПАСНАЯ ЗОНА')).toBeHidden();
  await back();
  await expect(page).toHaveURL('/family');
  expect(await savesOf(service)).toEqual([]);
});
