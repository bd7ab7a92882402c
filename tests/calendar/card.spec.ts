import type { Page } from '@playwright/test';
import { expect, test } from '../house';
import {
  ANY_TASK as ANY_RECORD,
  HOMEWORK,
  march,
  openAs,
  plan,
  signInAs,
} from '../lists/chores';
import { askAsAnna, FAMILY } from '../lists/deeds';
import { happen } from '../shell/happen';
import { CHESS, cardOn, changesOf, DISHES, FEAST, openCard, tellTamiro } from './recordCard';

test.use({ reducedMotion: 'reduce' });

const TICK = 'Отметить выполненной';
const UNTICK = 'Вернуть в открытые';

const KINDS = [
  { record: FEAST, reads: ['15:00–17:00', 'Парк «Сокольники»', /^Елизавета.* и ещё 2$/] },
  { record: CHESS, reads: ['Сегодня · через 7 ч', 'По понедельникам · до 24 мар'] },
  { record: DISHES, reads: ['Задача', 'к 20:00', 'По будням'] },
];

/** The way to a card from somewhere else, and the address to which «Назад» returns. */
const WAYS: Record<string, [string, (page: Page, title: string, id?: string) => Promise<unknown>]> = {
  'a notification': [
    '/lists',
    async (page, _title, id) => {
      await page.getByRole('tab', { name: 'Задачи' }).waitFor();
      await happen(page, 'notification-tap', { id, data: { url: `/today/${id}` } });
    },
  ],
  'the chat’s digest': [
    '/chat',
    (page, title) => page.getByRole('button', { name: new RegExp(title) }).click(),
  ],
};

for (const [name, [from, open]] of Object.entries(WAYS)) {
  test(`an event, a lesson and a task open from ${name}`, async ({ page, service }) => {
    const today = { startsAt: march(3, 15), endsAt: march(3, 17) };
    const ids = await plan(
      service,
      KINDS.map(({ record }) => (record === FEAST ? { ...record, ...today } : record)),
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

test('it opens with what the list knew, and deletes nothing before it knows the purchases', async ({
  page,
  service,
}) => {
  await plan(service, [{ ...DISHES, title: 'Пирог' }]);
  await tellTamiro(service, 'Купить ваниль к пирогу');
  const chores = await openAs('Анна', page, service);
  const card = cardOn(page);
  const answer = Promise.withResolvers<void>();
  await page.route('**/events/*', async (route) => {
    await answer.promise;
    await route.fulfill({ status: 503, headers: { 'Access-Control-Allow-Origin': '*' }, json: {} });
  });

  await chores.open('Пирог');
  await chores.sheet.getByRole('link', { name: 'Открыть запись задачи' }).click();
  await expect(card.title('Пирог')).toBeVisible();
  await expect(card.text('к 20:00')).toBeVisible();
  await card.choose();
  await expect(card.row('Удалить задачу')).toBeDisabled();
  await card.row('Закрыть').last().click();

  answer.resolve();
  await expect(card.text(/^Загрузилось не всё/)).toBeVisible();
  await expect(card.title('Пирог')).toBeVisible();
  await page.unroute('**/events/*');
  await card.button('Повторить').click();
  await expect(card.box('Куплено: Ваниль')).toBeVisible();
  await card.choose('Удалить задачу');
  await expect(card.row('Точно удалить? Уйдут и покупки: Ваниль. Нажми ещё раз')).toBeVisible();
});

test('what somebody has deleted meanwhile is not shown from the list', async ({
  page,
  service,
}) => {
  const [id] = await plan(service, [DISHES]);
  const chores = await openAs('Анна', page, service);
  await chores.open(DISHES.title);
  await service.spoil({ path: `${FAMILY}/events/${id}`, status: 404, message: 'Удалена' });
  await chores.sheet.getByRole('link', { name: 'Открыть запись задачи' }).click();
  await expect(page.getByText('Удалена')).toBeVisible();
  await expect(cardOn(page).title(DISHES.title)).toBeHidden();
});

test('a note typed in the task’s sheet is on the card, though it was slow to be saved', async ({
  page,
  service,
}) => {
  await plan(service, [DISHES]);
  const chores = await openAs('Анна', page, service);
  await chores.open(DISHES.title);
  const saving = Promise.withResolvers<void>();
  await page.route('**/events/*', async (route) => {
    const isCard = route.request().method() === 'GET';
    if (!isCard) await saving.promise;
    await route.continue();
  });
  await chores.note.fill('И сковородку');
  await chores.sheet.getByRole('link', { name: 'Открыть запись задачи' }).click();
  await expect(cardOn(page).text('По будням').last()).toBeVisible();
  await expect(chores.sheet).toBeHidden();
  saving.resolve();
  await expect(cardOn(page).text('И сковородку')).toBeVisible();
});

test('reminders are set on the card, and a refusal goes away with its sheet', async ({
  page,
  service,
}) => {
  const [id] = await plan(service, [FEAST]);
  const card = await openCard('Анна', page, service, id);
  const refusal = card.menu.getByText('Занято');
  await service.spoil({ path: ANY_RECORD, method: 'PATCH', status: 503, message: 'Занято' });

  await card.button('Напомнить: За час · ещё 1').click();
  await card.row('За день').click();
  await card.row('Готово').click();
  await expect(refusal).toBeVisible();
  await card.row('Закрыть').last().click();
  await expect(card.menu).toBeHidden();

  await card.button('Напомнить: За час · ещё 1').click();
  await card.row('За час').click();
  await expect(refusal).toBeHidden();
  await card.row('Готово').click();
  await expect(card.button('Напомнить: За день')).toBeVisible();
  await expect(page.getByLabel('Ты: за день')).toBeVisible();
  expect(await changesOf(service, id)).toEqual([
    ['PATCH', { reminderOffsetsMin: [60] }],
    ['PATCH', { reminderOffsetsMin: [1440] }],
  ]);
});

test('«Маршрут» hands the place to the map', async ({ page, service }) => {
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

test('a tick that fails goes back, and one that is saved stays without a second fetch', async ({
  page,
  service,
}) => {
  const [id] = await plan(service, [{ title: 'Оплатить кружок' }]);
  const card = await openCard('Анна', page, service, id);
  await expect(card.text('Срок не назначен')).toBeVisible();
  await expect(card.button(/^Напомнить/)).toBeHidden();
  await service.spoil({ path: ANY_RECORD, method: 'GET', status: 503, times: null });
  await service.spoil({ path: ANY_RECORD, method: 'PATCH', status: 503, delayMs: 1000 });

  await card.box(TICK).click();
  await expect(card.box(UNTICK)).toBeDisabled();
  await card.box(TICK).dblclick();
  await expect(card.text('Готово — семья видит отметку')).toBeVisible();
  await expect(card.box(UNTICK)).toBeEnabled();
  expect(await changesOf(service, id)).toEqual([
    ['PATCH', { done: true }],
    ['PATCH', { done: true }],
  ]);
});

test('a child ticks an adult’s task, but neither changes it nor opens another’s again', async ({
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
  await expect(card.menu.getByRole('button').filter({ hasText: /./ })).toHaveText(['Поделиться']);

  await page.goto(`/today/${foreign}`);
  await expect(card.box(UNTICK)).toBeDisabled();
});

test.describe('on a phone in another zone', () => {
  test.use({ timezoneId: 'Asia/Vladivostok' });

  test('the time is the phone’s, and the reminder is the record’s', async ({ page, service }) => {
    const [id] = await plan(service, [{ ...FEAST, reminderOffsetsMin: [0] }]);
    const card = await openCard('Анна', page, service, id);
    await expect(card.text('22:00 – завтра 00:00')).toBeVisible();
    await expect(page.getByLabel('Ты: в 15:00')).toBeVisible();
  });
});
