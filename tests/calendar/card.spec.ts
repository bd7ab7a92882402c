/*
 * Tests the card of a calendar record at `/today/<id>`: the ways to it, what it shows while data
 * is cached, loading or failed, and how changes made on it are saved or rolled back. Tests create
 * records with `plan`, sign in, and then act through the `cardOn` helpers. Many control the order
 * of events by holding requests or answers and releasing them after a check, so a hold must be in
 * place before the action it concerns. Changes from elsewhere are sent through `askAsAnna`, past
 * the page and its cache.
 */
import type { Page } from '@playwright/test';
import type { FamilyService } from '../familyService';
import { expect, test } from '../fixtures';
import { holdAnswers } from '../holdAnswers';
import { openAs } from '../lists/chores';
import { askAsAnna, FAMILY, signInAs } from '../people';
import { ANY_RECORD, HOMEWORK, march, plan } from '../records';
import { happen } from '../shell/happen';
import {
  CHESS,
  cardOn,
  changesOf,
  DISHES,
  FEAST,
  openCard,
  openFromSheet,
  tellTamiro,
} from './recordCard';

const TICK = 'Отметить выполненной';
const UNTICK = 'Вернуть в открытые';

/**
 * `FEAST` itself is on Tuesday 4 March; this copy has the same hours on Monday the 3rd, the day
 * that the scenarios treat as today.
 */
const TODAYS_FEAST = { ...FEAST, startsAt: march(3, 15), endsAt: march(3, 17) };

/**
 * The test creates the records in this order and finds their ids by index, so the order must stay
 * the same in both places.
 */
const KINDS = [
  { record: TODAYS_FEAST, reads: ['15:00–17:00', 'Парк «Сокольники»', /^Елизавета.* и ещё 2$/] },
  { record: CHESS, reads: ['Сегодня · через 7 ч', 'По понедельникам · до 24 мар'] },
  { record: DISHES, reads: ['Задача', 'к 20:00', 'По будням'] },
];

/**
 * `open` gets both the title and the id: rows are found by title, while a notification needs the
 * id for its link.
 */
type Way = {
  name: string;
  from: string;
  open: (page: Page, title: string, id?: string) => Promise<unknown>;
};

const tapRow = (page: Page, title: string) =>
  page.getByRole('button', { name: new RegExp(title) }).click();

const WAYS: Way[] = [
  { name: 'the agenda', from: '/calendar', open: tapRow },
  { name: 'the chat’s digest', from: '/chat', open: tapRow },
  {
    name: 'a notification',
    from: '/lists',
    // The tab shows that the app has started; an event sent earlier could find no listener.
    async open(page, _title, id) {
      await page.getByRole('tab', { name: 'Задачи' }).waitFor();
      await happen(page, 'notification-tap', { id, data: { url: `/today/${id}` } });
    },
  },
];

for (const { name, from, open } of WAYS) {
  test(`an event, a lesson and a task open from ${name}`, async ({ page, service }) => {
    const ids = await plan(
      service,
      KINDS.map(({ record }) => record),
    );
    await tellTamiro(service, 'Сводка');
    await signInAs('Анна', page, service);
    await page.goto(from);
    const card = cardOn(page);

    for (const [index, { record, reads }] of KINDS.entries()) {
      await open(page, record.title, ids[index]);
      await expect(page).toHaveURL(`/today/${ids[index]}`);
      await expect(card.title(record.title)).toBeVisible();
      for (const text of reads) await expect(card.text(text)).toBeVisible();
      await card.button('Назад').click();
      await expect(page).toHaveURL(from);
    }
  });
}

/** Holds back the responses with a single record. Returns a function that releases them. */
async function holdRecords(page: Page) {
  // One promise serves all held requests: after the release, later reads pass without a wait.
  const held = Promise.withResolvers<void>();
  await page.route('**/events/*', async (route) => {
    // Changes pass at once, so the page can still save or delete while its reads are held.
    if (route.request().method() === 'GET') await held.promise;
    await route.continue();
  });
  return held.resolve;
}

async function openInAgenda(page: Page, service: FamilyService, title: string) {
  await signInAs('Анна', page, service);
  await page.goto('/calendar');
  await tapRow(page, title);
  return cardOn(page);
}

test('the card opens with cached data; deletion is disabled until its purchases are loaded', async ({
  page,
  service,
}) => {
  await plan(service, [TODAYS_FEAST]);
  await tellTamiro(service, 'Купить торт к празднику');
  // The test counts on a single failure: the held read fails once released, and «Повторить» then
  // succeeds.
  await service.spoil({ path: ANY_RECORD, status: 503 });
  const letGo = await holdRecords(page);
  const card = await openInAgenda(page, service, 'Праздник');

  await expect(card.title('Праздник')).toBeVisible();
  await expect(card.button('Маршрут')).toBeVisible();
  await card.choose();
  // The confirmation has to name the purchases that go too, so it can't be asked before they are
  // known.
  await expect(card.row('Удалить запись')).toBeDisabled();
  await card.row('Закрыть').last().click();
  await expect(card.menu).toBeHidden();

  letGo();
  await expect(card.text(/^Загрузилось не всё/)).toBeVisible();
  await expect(card.title('Праздник')).toBeVisible();
  await card.button('Повторить').click();
  await expect(card.box('Куплено: Торт')).toBeVisible();
  await card.choose('Удалить запись');
  await expect(card.row('Точно удалить? Уйдут и покупки: Торт. Нажми ещё раз')).toBeVisible();
});

test('the buttons don’t move when the repeat of a lesson is loaded', async ({ page, service }) => {
  await plan(service, [CHESS]);
  const letGo = await holdRecords(page);
  const card = await openInAgenda(page, service, 'Шахматы');
  await expect(card.button('Перенести')).toBeVisible();
  // Shows that the position is measured before the repeat is loaded; otherwise the comparison
  // would prove nothing.
  await expect(card.text('По понедельникам · до 24 мар')).toBeHidden();
  const before = await card.button('Перенести').boundingBox();

  letGo();
  await expect(card.text('По понедельникам · до 24 мар')).toBeVisible();
  expect(await card.button('Перенести').boundingBox()).toEqual(before);
});

test('a record deleted elsewhere shows as missing, not with the list’s cached data', async ({
  page,
  service,
}) => {
  const [id] = await plan(service, [TODAYS_FEAST]);
  const letGo = await holdRecords(page);
  const card = await openInAgenda(page, service, 'Праздник');
  await expect(card.title('Праздник')).toBeVisible();
  const ask = await askAsAnna(service);
  // Deleted past the page, so its list still has the record. This comes before the release, so the
  // held read finds nothing.
  await ask(`DELETE /events/${id}`);

  letGo();
  await expect(page.getByText(/Такой\sзаписи\sнет/)).toBeVisible();
  await expect(card.title('Праздник')).toBeHidden();
  // The newer route takes precedence over the released one. Its release is never called, so the
  // retry stays in the loading state and «Назад» is tried from there.
  await holdRecords(page);
  await card.button('Повторить').click();
  await expect(page.getByLabel('Загрузка')).toBeVisible();
  await card.button('Назад').click();
  await expect(page).toHaveURL('/calendar');
  await expect(card.button(/Праздник/)).toBeHidden();
});

test('a record made private meanwhile shows as missing, and is removed from the cache', async ({
  page,
  service,
}) => {
  const [id] = await plan(service, [TODAYS_FEAST]);
  await signInAs('Лёва', page, service);
  await page.goto('/calendar');
  await tapRow(page, 'Праздник');
  const card = cardOn(page);
  await card.choose('Удалить запись');
  // The record turns private between the two taps on deletion, so it is the delete request that
  // learns the record is gone for this member.
  const ask = await askAsAnna(service);
  await ask(`PATCH /events/${id}`, { visibility: 'PRIVATE' });

  await card.row(/^Точно удалить/).click();
  await expect(card.row('Поделиться')).toBeHidden();
  await card.row('Закрыть').last().click();
  await expect(card.menu).toBeHidden();
  await expect(page.getByRole('alert')).toHaveText(/Такой\sзаписи\sнет/);
  // The refusal leaves the title on the card but takes away the actions. Opening the record again,
  // further down, must not bring the title back from the cache.
  await expect(card.title('Праздник')).toBeVisible();
  await expect(card.button(/^(Изменить|Перенести|Маршрут)$/)).toHaveCount(0);

  await card.button('Назад').click();
  await expect(page).toHaveURL('/calendar');
  await expect(card.button(/Праздник/)).toBeHidden();
  await happen(page, 'notification-tap', { id, data: { url: `/today/${id}?edit=1` } });
  await expect(page.getByText(/Такой\sзаписи\sнет/)).toBeVisible();
  await expect(card.text('Праздник')).toBeHidden();
});

test('a newer list replaces the card’s stale data, and the form waits for the refetch', async ({
  page,
  service,
}) => {
  const [id] = await plan(service, [{ title: 'Оплатить кружок' }]);
  const chores = await openAs('Анна', page, service);
  const card = cardOn(page);
  await openFromSheet(chores, 'Оплатить кружок');
  await card.choose();
  // Deletion is enabled once the record is loaded, so the cache now has a full copy with the old
  // title.
  await expect(card.row('Удалить задачу')).toBeEnabled();
  await card.row('Закрыть').last().click();
  await card.button('Назад').click();

  const ask = await askAsAnna(service);
  await ask(`PATCH /events/${id}`, { title: 'Оплатить бассейн' });
  // A minute on the page's clock lets the cached list grow old enough to be refetched; the next
  // step finds the task by its new title.
  await page.clock.fastForward('01:00');
  const letGo = await holdRecords(page);
  await openFromSheet(chores, 'Оплатить бассейн');
  await expect(card.title('Оплатить бассейн')).toBeVisible();

  // The title already comes from the newer list, but the form must not start from the older full
  // copy: it would offer «Оплатить кружок» for editing.
  await card.button('Изменить').click();
  await expect(page.getByLabel('Загрузка')).toBeVisible();
  letGo();
  await expect(page.getByRole('textbox', { name: 'Название' })).toHaveValue('Оплатить бассейн');
});

test('a note typed in the task’s sheet reaches a card that is still loading', async ({
  page,
  service,
}) => {
  await plan(service, [{ title: 'Помыть посуду' }]);
  const chores = await openAs('Анна', page, service);
  const saving = Promise.withResolvers<void>();
  await page.route('**/events/*', async (route) => {
    // Reads of the record are never answered, so the card can't get the note or the full record
    // from them; the answer to the save has to supply both.
    if (route.request().method() === 'GET') return;
    await saving.promise;
    await route.continue();
  });
  await chores.open('Помыть посуду');
  await chores.note.fill('И сковородку');
  await chores.sheet.getByRole('link', { name: 'Открыть запись задачи' }).click();
  await expect(chores.sheet).toBeHidden();
  await expect(cardOn(page).title('Помыть посуду')).toBeVisible();

  saving.resolve();
  await cardOn(page).choose();
  await expect(cardOn(page).row('Удалить задачу')).toBeEnabled();
  await expect(cardOn(page).text('И сковородку')).toBeVisible();
});

test('reminders are set on the card, and closing the sheet clears its error', async ({
  page,
  service,
}) => {
  const [id] = await plan(service, [FEAST]);
  const card = await openCard('Анна', page, service, id);
  const refusal = card.menu.getByText('Занято');
  await service.spoil({ path: ANY_RECORD, method: 'PATCH', status: 503, message: 'Занято' });

  await card.button('Напомнить: За час · ещё 1').click();
  // The feast has reminders at 60 and 1440 minutes. Taking off the day leaves `[60]`, which is
  // refused.
  await card.row('За день').click();
  await card.row('Готово').click();
  await expect(refusal).toBeVisible();
  await card.row('Закрыть').last().click();
  await expect(card.menu).toBeHidden();

  // The label is back to two reminders, so the refused choice was dropped. Taking off the hour now
  // leaves `[1440]`; had the choice been kept, no reminder would remain.
  await card.button('Напомнить: За час · ещё 1').click();
  await card.row('За час').click();
  await expect(refusal).toBeHidden();
  await card.row('Готово').click();
  await expect(card.button('Напомнить: За день')).toBeVisible();
  await expect(page.getByLabel('Ты: за день')).toBeVisible();
  await expect
    .poll(() => changesOf(service, id))
    .toEqual([
      ['PATCH', { reminderOffsetsMin: [60] }],
      ['PATCH', { reminderOffsetsMin: [1440] }],
    ]);
});

test('«Маршрут» opens the place in the map', async ({ page, service }) => {
  // The address is kept in `sessionStorage`, where the test can read it, and no window opens. The
  // script has to be added before the page loads.
  await page.addInitScript(() => {
    window.open = (url) => {
      sessionStorage.setItem('opened', String(url));
      return null;
    };
  });
  const [id] = await plan(service, [FEAST]);
  const card = await openCard('Анна', page, service, id);
  await card.button('Маршрут').click();
  const opened = await page.evaluate(() => sessionStorage.getItem('opened'));
  expect(new URL(opened ?? '').searchParams.get('text')).toBe(FEAST.location);
});

test('a failed tick is rolled back; a saved one stays without a refetch', async ({
  page,
  service,
}) => {
  const [id] = await plan(service, [{ title: 'Оплатить кружок' }]);
  const card = await openCard('Анна', page, service, id);
  await expect(card.text('Срок не назначен')).toBeVisible();
  await expect(card.button(/^Напомнить/)).toBeHidden();
  // Set after the card has loaded: from here every read of the record fails (`times: null`), so a
  // saved tick can't owe its state to a refetch.
  await service.spoil({ path: ANY_RECORD, method: 'GET', status: 503, times: null });
  const refusal = { status: 503, message: 'Занято' };
  await service.spoil({ path: ANY_RECORD, method: 'PATCH', ...refusal });
  const release = await holdAnswers(page, ANY_RECORD, 'PATCH');

  await card.box(TICK).click();
  // The box turns at once, before the answer, and stays locked while the request is pending.
  await expect(card.box(UNTICK)).toBeDisabled();
  release();
  const told = 'Отметка «Оплатить кружок» не сохранилась. Занято';
  await expect(page.getByRole('alert')).toHaveText(told);
  // A double click must send one request: the list below has the refused tick and this one, with
  // no third change that undoes it.
  await card.box(TICK).dblclick();
  await expect(card.text('Готово — семья видит отметку')).toBeVisible();
  await expect(card.box(UNTICK)).toBeEnabled();
  await expect
    .poll(() => changesOf(service, id))
    .toEqual([
      ['PATCH', { done: true }],
      ['PATCH', { done: true }],
    ]);
});

test('a private task that is done doesn’t claim that the family sees it', async ({
  page,
  service,
}) => {
  const [id] = await plan(service, [{ title: 'Купить подарок', visibility: 'PRIVATE' }]);
  const card = await openCard('Анна', page, service, id);
  await card.box(TICK).click();
  // A string must match the full text, so the part about the family, expected for a shared task
  // above, would fail here.
  await expect(card.text(/^Готово/)).toHaveText('Готово');
});

test('a child can complete a parent’s task, but not edit it or reopen another member’s', async ({
  page,
  service,
}) => {
  const [own, foreign] = await plan(service, [
    HOMEWORK,
    { title: 'Поменять лампочку', participantIds: ['demo-konstantin'] },
  ]);
  const ask = await askAsAnna(service);
  await ask(`PATCH /events/${foreign}`, { done: true });

  const card = await openCard('Лёва', page, service, `${own}?edit=1`);
  await card.box(TICK).click();
  await expect(card.text('Сделано — ждёт проверки взрослого')).toBeVisible();
  await expect(card.button(/^(Изменить|Перенести)$/)).toHaveCount(0);
  await card.choose();
  // The filter leaves out buttons without text. The array also fixes the number of rows, so an
  // extra action would fail the test.
  await expect(card.menu.getByRole('button').filter({ hasText: /./ })).toHaveText(['Поделиться']);

  await page.goto(`/today/${foreign}`);
  await expect(card.box(UNTICK)).toBeDisabled();
});

test.describe('on a phone in another zone', () => {
  test.use({ timezoneId: 'Asia/Vladivostok' });

  test('times are in the phone’s time zone, also in reminders', async ({ page, service }) => {
    // The feast's 15:00 is 22:00 in this zone, seven hours later, and the end at 17:00 becomes
    // midnight. An offset of 0 puts the reminder at the start itself, so its label gives that
    // time.
    const [id] = await plan(service, [{ ...FEAST, reminderOffsetsMin: [0] }]);
    const card = await openCard('Анна', page, service, id);
    await expect(card.text('22:00–00:00')).toBeVisible();
    await expect(page.getByLabel('Ты: в 22:00')).toBeVisible();
  });
});

test('a purchase ticked on the card stays ticked when the response is lost', async ({
  page,
  service,
}) => {
  const [id] = await plan(service, [{ ...DISHES, title: 'Пирог', repeat: undefined }]);
  await tellTamiro(service, 'Купить дрожжи к пирогу');
  const card = await openCard('Анна', page, service, id);
  // The service saves the change and still answers with an error. Rolling the tick back would then
  // show the opposite of what is stored.
  const lost = { method: 'PATCH', status: 502, carriedOut: true };
  await service.spoil({ path: `${FAMILY}/purchases/*`, ...lost });
  await card.box('Куплено: Дрожжи').click();
  await expect(card.box('Вернуть в список: Дрожжи')).toBeEnabled();
  await expect(page.getByRole('alert')).toBeHidden();
});

/**
 * Each entry starts one change and names the error expected for it. `ask` finishes while the
 * answer is still held, so it must not wait for the outcome.
 */
const LATE = [
  {
    unsaved: 'Напоминание не изменилось',
    method: 'PATCH',
    ask: async (card: ReturnType<typeof cardOn>) => {
      await card.button('Напомнить: За час · ещё 1').click();
      await card.row('За день').click();
      await card.row('Готово').click();
    },
  },
  {
    unsaved: 'Событие не отменилось',
    method: 'POST',
    action: '/cancel',
    ask: (card: ReturnType<typeof cardOn>) =>
      card.choose('Отменить запись', 'Точно отменить? Нажми ещё раз'),
  },
  {
    unsaved: 'Событие не удалилось',
    method: 'DELETE',
    ask: (card: ReturnType<typeof cardOn>) =>
      card.choose('Удалить запись', 'Точно удалить? Нажми ещё раз'),
  },
];

for (const { unsaved, method, action = '', ask } of LATE) {
  test(`the late error «${unsaved}» reaches a member who has closed the card`, async ({
    page,
    service,
  }) => {
    const [id] = await plan(service, [FEAST]);
    const card = await openCard('Анна', page, service, id);
    const path = `${FAMILY}/events/${id}${action}`;
    await service.spoil({ path, method, status: 503, message: 'Занято' });
    // The answer is held until the card is gone, so the alert has to come from outside it.
    const release = await holdAnswers(page, path, method);
    await ask(card);
    await card.row('Закрыть').last().click();
    await expect(card.menu).toBeHidden();
    await card.button('Назад').click();
    await expect(card.title('Праздник')).toBeHidden();
    release();
    await expect(page.getByRole('alert')).toHaveText(`${unsaved}. Занято`);
  });
}
