/*
 * Checks the card of a family member: which sections each viewer gets, and what happens to roles,
 * nicknames, stars and membership when they are changed there. `openCard` signs a person in at an
 * address and returns the card's elements, while `openOnOtherPhone` adds a second person whose
 * page must notice the same change. Slow answers are imitated with `holdAnswers` and failures with
 * `service.spoil`, both set up before the action they affect. Pages learn of other people's
 * changes by polling, so the tests move the clock forward or wait for the next poll.
 */
import { expect, test } from '../fixtures';
import { holdAnswers } from '../holdAnswers';
import { asAnna, MONDAY } from '../people';
import { ANNA, bodiesAt, KONSTANTIN, LEVA, LIZA, openCard, openOnOtherPhone } from './card';
import { CHANGES, doorOn, INVITES, MEMBERS } from './door';

const BROKEN = { status: 500, message: 'Что-то сломалось' };
const GONE = 'Этого участника уже нет в семье.';

// The tests remove members and change roles, so each one needs the family restored, on the same
// day.
test.beforeEach(({ service }) => service.reset(MONDAY));

const PARTS = ['Задания', 'ЧТО ТАМИРО ЗНАЕТ', 'КАК ЗОВУТ ДОМА', 'УПРАВЛЕНИЕ', 'Профиль'];

// Each row names the viewer, the card's address, the role line and the sections. The sections must
// be listed in page order, because the check below compares them by position.
for (const [who, address, role, parts] of [
  ['Анна', ANNA, 'Взрослый · это ты', ['ЧТО ТАМИРО ЗНАЕТ', 'Профиль']],
  ['Анна', KONSTANTIN, 'Взрослый', ['ЧТО ТАМИРО ЗНАЕТ', 'УПРАВЛЕНИЕ']],
  ['Анна', LEVA, 'Ребёнок', ['Задания', 'ЧТО ТАМИРО ЗНАЕТ', 'КАК ЗОВУТ ДОМА', 'УПРАВЛЕНИЕ']],
  ['Лёва', LEVA, 'Ребёнок · это ты', ['Задания', 'ЧТО ТАМИРО ЗНАЕТ', 'Профиль']],
  ['Лёва', LIZA, 'Ребёнок', ['ЧТО ТАМИРО ЗНАЕТ']],
] as const) {
  test(`the sections that ${who} finds at ${address}`, async ({ page, service }) => {
    const card = await openCard(who, address, page, service);
    await expect(card.text(role)).toBeVisible();
    // The list of requests below is read once, without retrying, so loading has to be over by
    // then.
    await expect(page.getByRole('progressbar', { name: 'Загрузка' })).toHaveCount(0);
    // The pattern looks for all the known headings, not just the expected ones. An array in
    // `toHaveText` fixes both number and order, so a section that this viewer shouldn't see fails
    // the test too.
    await expect(page.getByText(new RegExp(`^(${PARTS.join('|')})$`))).toHaveText([...parts]);
    // Stars are to be requested only for a card with tasks. When Лёва opens Елизавета's card,
    // there must be no request to `/rewards` at all.
    expect((await service.requests('/rewards')).length > 0).toBe(parts[0] === 'Задания');
  });
}

test('a link to an unknown member says so, and leads back to the family', async ({
  page,
  service,
}) => {
  const card = await openCard('Анна', '/member/nobody', page, service);
  await expect(card.text(GONE)).toBeVisible();
  await card.button('Назад').click();
  await expect(page).toHaveURL('/family');
});

test('the rest of the card works when stars and memory fail to load', async ({ page, service }) => {
  // With `times: null` the failure lasts until `mend`, so a repeated request can't clear the alert
  // before the test has looked at the rest of the card.
  for (const path of ['/rewards', '/memory']) await service.spoil({ path, times: null, ...BROKEN });
  const card = await openCard('Анна', LEVA, page, service);
  await expect(page.getByRole('alert')).toHaveText(BROKEN.message);
  await expect(page.getByRole('progressbar', { name: 'Загрузка' })).toHaveCount(0);
  await expect(card.button('Сделать взрослым')).toBeEnabled();
  await expect(card.balance).toBeHidden();

  await service.mend();
  await card.button('Повторить').click();
  await expect(card.button('Повторить')).toBeHidden();
  await card.nextPoll();
  await expect(card.balance).toBeVisible();
});

test('a fact added on a card is about its member, even if it describes another person', async ({
  page,
  service,
}) => {
  // A newly added child has no facts yet. The step from «Пока ничего.» to «1 сведение» therefore
  // shows that the fact about Ирина Петровна was filed under Соня.
  const { member } = await asAnna(service, `POST ${MEMBERS}`, {
    displayName: 'Соня',
    guardianConsent: true,
  });
  const card = await openCard('Анна', `/member/${member.id}`, page, service);
  await expect(page.getByText('Пока ничего.')).toBeVisible();

  await card.button('Добавить сведение').click();
  await card.sheet.getByText('Человек', { exact: true }).click();
  await card.sheet.getByPlaceholder('Имя').fill('Ирина Петровна');
  await card.sheet.getByPlaceholder('Кто это').fill('Учительница');
  await card.sheet.getByRole('button', { name: 'Запомнить' }).click();

  await expect(card.button(/^Ирина Петровна\. Учительница/)).toBeVisible();
  await expect(card.text('1 сведение')).toBeVisible();
  await expect(page.getByText('Пока ничего.')).toBeHidden();
});

test('nicknames are saved in the order of the taps, and a failed change is rolled back', async ({
  page,
  service,
}) => {
  const path = `${MEMBERS}/demo-leva/aliases`;
  // While the answers are held, both taps happen before the first change is confirmed, and the
  // checkboxes must show the new state without waiting.
  const release = await holdAnswers(page, path, 'PATCH');
  const card = await openCard('Анна', LEVA, page, service);

  await card.alias('Внук').click();
  await expect(card.alias('Внук')).toBeChecked();
  await card.alias('Сын').click();
  await expect(card.alias('Сын')).not.toBeChecked();
  release();
  await expect(card.text('Сохранено')).toBeVisible();
  // Each request carries the whole list. Лёва starts with «сын» and «Лев»; the first tap appends
  // «внук», and the second removes «сын» from that unconfirmed result. Starting again from the
  // last confirmed list would send only «Лев» and lose the first tap.
  await expect
    .poll(() => bodiesAt(service, path, 'PATCH'))
    .toEqual([{ aliases: ['сын', 'Лев', 'внук'] }, { aliases: ['Лев', 'внук'] }]);

  await service.spoil({ path, ...BROKEN });
  await card.button('Убрать «Лев»').click();
  await expect(card.text(BROKEN.message)).toBeVisible();
  await expect(card.button('Убрать «Лев»')).toBeVisible();
  await expect(card.alias('Внук')).toBeChecked();
  await expect(card.text('Сохранено')).toBeHidden();
});

test('changing a role to adult hides the stars, and changing it back shows them', async ({
  page,
  service,
}) => {
  const card = await openCard('Анна', LEVA, page, service);
  await expect(card.tasks.first()).toHaveAccessibleName(/2 звезды$/);
  await service.spoil({ path: `${MEMBERS}/demo-leva/role`, ...BROKEN });
  await card.confirm('Сделать взрослым', 'Да, взрослый');
  await expect(page.getByRole('alert')).toHaveText(BROKEN.message);

  await card.confirm('Сделать взрослым', 'Да, взрослый');
  await expect(card.text('Взрослый')).toBeVisible();
  await expect(card.balance).toBeHidden();
  await expect(page.getByRole('alert')).toBeHidden();

  await card.confirm('Сделать ребёнком', 'Да, ребёнок');
  // Becoming a child again doesn't bring the old settings back: no goal is chosen, and the task
  // that was worth 2 stars at the start no longer mentions any.
  await expect(card.text('Цель не выбрана — отметь приз ниже')).toBeVisible();
  await expect(card.tasks.first()).not.toHaveAccessibleName(/звезд/);
});

test('an adult who joined earlier has to agree, and the request can be withdrawn', async ({
  page,
  browser,
  service,
}) => {
  const card = await openCard('Константин', ANNA, page, service);
  const pending = card.button('Отменить просьбу');
  await card.confirm('Сделать ребёнком', 'Да, ребёнок');
  await expect(pending).toContainText('Ждём ответа: сделать ребёнком');
  await expect(card.text('Просьба ушла: Анна. Без ответа ничего не изменится.')).toBeVisible();
  await expect(card.text('Взрослый')).toBeVisible();

  const anna = await openOnOtherPhone('Анна', '/family', browser, service);
  await expect(anna.button('Стать ребёнком')).toBeVisible();

  // The failed withdrawal is reported inside the button itself, which stays in place, so pressing
  // it again is the retry.
  await service.spoil({ path: `${CHANGES}/*`, method: 'DELETE', ...BROKEN });
  await pending.click();
  await expect(pending).toContainText(BROKEN.message);
  await pending.click();
  await expect(pending).toBeHidden();
  await expect(page.getByRole('alert')).toBeHidden();
  // Анна's page is open on its own and learns of the withdrawal only when it asks the service
  // again, which a minute on its clock brings about.
  await anna.page.clock.fastForward(60_000);
  await expect(anna.button('Стать ребёнком')).toBeHidden();

  await card.confirm('Убрать из семьи', 'Убрать');
  await expect(pending).toContainText('Ждём ответа: убрать из семьи');
  // Removing Анна needs her consent as well, so the card must stay open. A removal that takes
  // effect at once leads back to the Family tab.
  await expect(page).toHaveURL(ANNA);
  await anna.page.close();
});

test('the card updates when the other adult agrees to the change', async ({
  page,
  browser,
  service,
}) => {
  const card = await openCard('Константин', ANNA, page, service);
  await card.confirm('Сделать ребёнком', 'Да, ребёнок');
  await expect(card.button('Отменить просьбу')).toBeVisible();

  // The role changes while the sheet is open. The sheet must not switch to the opposite question.
  await card.button('Сделать ребёнком').click();
  await expect(card.sheet).toBeVisible();

  const anna = await openOnOtherPhone('Анна', '/family', browser, service);
  await anna.button('Стать ребёнком').click();
  await expect(anna.button('Стать ребёнком')).toBeHidden();
  await anna.page.close();
  await page.clock.fastForward(60_000);
  await expect(card.text('Ребёнок')).toBeVisible();
  await expect(card.sheet).toBeHidden();
  await expect(card.button('Отменить просьбу')).toBeHidden();
  await expect(page.getByRole('alert')).toBeHidden();
});

test('a removed child is gone from the tab, and their phone signs out', async ({
  page,
  browser,
  service,
}) => {
  const leva = await openOnOtherPhone('Лёва', LEVA, browser, service);
  // Лёва's card has to be loaded before the removal. Otherwise the later redirect could come from
  // a failed start and not from a running session that has ended.
  await expect(leva.balance).toBeVisible();
  const card = await openCard('Анна', '/family', page, service);
  await card.button('Открыть карточку: Лёва').click();
  await card.confirm('Убрать из семьи', 'Убрать');

  await expect(page).toHaveURL('/family');
  await expect(card.text('3 человека')).toBeVisible();
  // Hidden elements count here, so a second copy of the tabs stacked over the first would be
  // noticed.
  await expect(page.getByRole('tablist', { includeHidden: true })).toHaveCount(1);
  await page.goBack();
  await expect(page).not.toHaveURL(LEVA);

  await leva.nextPoll();
  await expect(leva.page).toHaveURL('/join');
  await leva.page.close();
});

test('after a lost response, the card finds out that the member was removed', async ({
  page,
  service,
}) => {
  const card = await openCard('Анна', LEVA, page, service);
  // The service removes Лёва but answers with an error. The card can't rely on that answer and has
  // to find out that he is gone.
  await service.spoil({ path: `${MEMBERS}/demo-leva`, status: 502, carriedOut: true });
  await card.confirm('Убрать из семьи', 'Убрать');
  await expect(card.text(GONE)).toBeVisible();
});

test('an invite code that a removal has invalidated disappears', async ({ page, service }) => {
  const card = await openCard('Анна', '/family', page, service);
  const door = doorOn(page);
  // The wait begins before the tap, since a response that arrived earlier would be missed.
  const issued = page.waitForResponse((answer) => answer.url().endsWith(INVITES) && answer.ok());
  // Holding these answers gives the guest time to join with the code before the page learns who is
  // in the family.
  const release = await holdAnswers(page, '/auth/me', 'GET');
  await door.askForCode();
  const { code } = await (await issued).json();
  const body = { code, displayName: 'Гость', consentGranted: true };
  await service.client.send('POST /auth/join', { body });
  release();
  await expect(door.code).toBeVisible();

  await door.avatar('Гость').click();
  await card.confirm('Убрать из семьи', 'Убрать');
  // The guest was the fifth member, so four remain. The code that the guest used must vanish from
  // the page along with them.
  await expect(card.text('4 человека')).toBeVisible();
  await expect(door.code).toBeHidden();
});

test('a slow removal doesn’t navigate away from the card opened since', async ({
  page,
  service,
}) => {
  const release = await holdAnswers(page, `${MEMBERS}/demo-leva`, 'DELETE');
  const card = await openCard('Анна', '/family', page, service);
  await card.button('Открыть карточку: Лёва').click();
  await card.confirm('Убрать из семьи', 'Убрать');
  await expect(card.button('Сделать взрослым')).toBeDisabled();
  await card.button('Назад').click();
  await card.button('Открыть карточку: Елизавета').click();

  release();
  // «3 человека» belongs to the Family tab, which may be covered by the open card, so it only has
  // to be in the document. Its appearance shows that the removal has finished, and only then does
  // the address check mean anything.
  await expect(page.getByText('3 человека')).toBeAttached();
  await card.button('Сделать взрослым').click();
  await expect(page).toHaveURL(LIZA);
});
