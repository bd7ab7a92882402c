/*
 * Answers the questions Тамиро asks on Today, and checks both the card and the requests behind it.
 * Scenarios set up a family, let another member or the clock raise a question through the service,
 * then open Today and press an answer. `bodies` reads the service's log, so an extra press or a
 * lost one shows up as a wrong list. Failures come from `spoil`, while `holdAnswers` and a stopped
 * clock freeze the moment between two states.
 */
import { foundFamily } from '../../service/testing/foundFamily';
import { allowDevices } from '../capture/devices';
import { askAnnaTo, CHANGES, JOINS, knock } from '../family/door';
import { DECISIONS, WISHES } from '../family/shelf';
import type { FamilyService } from '../familyService';
import { expect, test } from '../fixtures';
import { holdAnswers } from '../holdAnswers';
import { FAMILY } from '../people';
import { ANY_RECORD, addEvents, HOMEWORK, march, patchesOf, storedTasks } from '../records';
import { stopTime } from '../stopTime';
import { ADDRESS } from './day';
import { comeDue, join, openToday, quietMonday } from './speech';

const REFUSAL = { status: 429, message: 'Слишком часто, подожди минуту' };

/**
 * Lists the bodies in the log for one path and method, refused requests included. An undefined
 * `method` falls back to POST.
 */
const bodies = async (service: FamilyService, path: string, method = 'POST') =>
  (await service.requests(path, method)).map(({ body }) => body);

type Family = Awaited<ReturnType<typeof quietMonday>>;

/**
 * A question, how it comes about and what agreeing must send. `ask` acts as the other member
 * before Today opens; `path`, `method` and `body` describe Анна's request.
 */
type Question = {
  text: string;
  yes: string;
  ask: (service: FamilyService, family: Family) => Promise<unknown>;
  /** The request that the answer sends. */
  path: string;
  method?: string;
  body: object;
  /**
   * The confirmation on success; without it, the scenario checks only that the question goes and
   * what was sent.
   */
  told?: string;
  /**
   * Replaces the bare message of `REFUSAL` where the app words the failure itself.
   */
  refused?: string;
};

const QUESTIONS: Question[] = [
  {
    text: 'Лёва: «Сделать уроки» — готово. Засчитать 2 звезды?',
    yes: 'Засчитать',
    ask: (_service, { leva, ids }) => leva.call(`PATCH ${FAMILY}/events/${ids[0]}`, { done: true }),
    path: ANY_RECORD,
    method: 'PATCH',
    body: { done: true },
    told: 'Засчитано',
    refused: `Отметка «Сделать уроки» не сохранилась. ${REFUSAL.message}`,
  },
  {
    text: 'Лёва просит «Мороженое» за 5 звёзд. Выдать?',
    yes: 'Выдать',
    ask: (_service, { wish }) => wish('Мороженое'),
    path: DECISIONS,
    body: { grant: true },
  },
  {
    text: 'Соня просится в семью как ребёнок. Даёшь согласие?',
    yes: 'Даю согласие',
    ask: (service) => knock(service, 'Соня'),
    path: `${JOINS}/*/decision`,
    body: { approve: true, asKnown: false },
    told: 'Соня теперь в семье',
  },
  {
    text: 'Лёва просит вход с нового устройства. Пустить?',
    yes: 'Пустить',
    // Лёва is a member already, so `asKnown` is true; for the new Соня it is false.
    ask: (service) => knock(service, 'Лёва'),
    path: `${JOINS}/*/decision`,
    body: { approve: true, asKnown: true },
    told: 'Лёва теперь в семье',
  },
];

for (const { text, yes, ask, path, method, body, told, refused } of QUESTIONS) {
  test(`«${text}» is refused once, then answered by a double tap`, async ({ page, service }) => {
    const family = await quietMonday(service, [HOMEWORK]);
    await ask(service, family);
    // Raising the question can use the same path: Лёва's own PATCH with `done: true` is in the log
    // before Анна answers. Cutting it off leaves her two requests.
    const before = await bodies(service, path, method);
    const tamiro = await openToday(page, family.anna);

    await service.spoil({ path, method, ...REFUSAL });
    await tamiro.answer(yes).click();
    await expect(page.getByText(refused ?? REFUSAL.message)).toBeVisible();
    // A refused answer must leave the question up, or it couldn't be tried again.
    await expect(tamiro.says(text)).toBeVisible();

    await tamiro.answer(yes).dblclick({ delay: 60 });
    await expect(tamiro.says(text)).toBeHidden();
    if (told) await expect(page.getByText(told)).toBeVisible();
    // One refused and one accepted request make two. A third would mean that the second press of
    // the double tap was sent too.
    await expect
      .poll(async () => (await bodies(service, path, method)).slice(before.length))
      .toEqual([body, body]);
  });
}

test('each question can be declined, one after another', async ({ page, service }) => {
  const { anna, leva, ids, wish } = await quietMonday(service, [HOMEWORK]);
  await askAnnaTo(service, 'be a child');
  await knock(service, 'Соня');
  await leva.call(`PATCH ${FAMILY}/events/${ids[0]}`, { done: true });
  await wish('Мороженое');
  const tamiro = await openToday(page, anna);

  // The rows stand in the order in which the questions come up, and each answer has to bring the
  // next.
  for (const [question, no] of [
    ['просит сделать тебя в семье ребёнком', 'Нет'],
    ['Соня просится', 'Нет'],
    ['Лёва: «Сделать уроки»', 'Вернуть'],
    ['Лёва просит «Мороженое»', 'Не сейчас'],
  ] as const) {
    await expect(page.getByText(question)).toBeVisible();
    await tamiro.answer(no).click();
    await expect(page.getByText(question)).toBeHidden();
  }
  await expect.poll(() => bodies(service, `${CHANGES}/*/decision`)).toEqual([{ accept: false }]);
  await expect
    .poll(() => bodies(service, `${JOINS}/*/decision`))
    .toEqual([{ approve: false, asKnown: false }]);
  // The first entry is Лёва's mark, the second is Анна's «Вернуть» undoing it.
  await expect.poll(() => patchesOf(service, ids[0])).toEqual([{ done: true }, { done: false }]);
  await expect.poll(() => bodies(service, DECISIONS)).toEqual([{ grant: false }]);
});

test('the buttons for a prize stay disabled until the stars have been refetched', async ({
  page,
  service,
}) => {
  const { anna, wish } = await quietMonday(service);
  await wish('Мороженое');
  const tamiro = await openToday(page, anna);
  await tamiro.answer('Выдать').waitFor();
  // Holds back the stars alone, so that the decision gets its response while the card still has
  // the old count.
  const count = await holdAnswers(page, '/rewards', 'GET');
  const decided = page.waitForResponse(`**${DECISIONS}`);
  await tamiro.answer('Выдать').click();
  // Waits for the whole response, so that only the refetch can keep the buttons disabled.
  await (await decided).finished();
  await expect(tamiro.answer('Выдать')).toBeDisabled();
  // `force` skips the check that the button is enabled; a normal click would wait for `count`.
  await tamiro.answer('Выдать').click({ force: true });
  await tamiro.answer('Не сейчас').click({ force: true });
  count();
  await expect(tamiro.answer('Выдать')).toBeHidden();
  // Neither forced press may add an entry.
  await expect.poll(() => bodies(service, DECISIONS)).toEqual([{ grant: true }]);
});

test('a press just after the question has changed is ignored', async ({ page, service }) => {
  const { anna, wish } = await quietMonday(service);
  await page.clock.install();
  const tamiro = await openToday(page, anna);
  await page.getByText('НОВОЕ').waitFor();
  // Held back before the wish: the stars may still be loading, and would bring it too early.
  const count = await holdAnswers(page, '/rewards', 'GET');
  await wish('Мороженое');
  // Takes the app past its next refetch, whose answer is held.
  await page.clock.fastForward(15_000);
  await stopTime(page);
  count();
  // Moves the page by 1 ms per try, so the question is caught almost as soon as it appears. The
  // real 50 ms between tries don't count for the page.
  const creep = () => page.clock.runFor(1).then(() => tamiro.answer('Выдать').isVisible());
  await expect.poll(creep, { intervals: [50] }).toBe(true);
  await tamiro.answer('Выдать').click({ force: true });

  // After a second of page time the same question takes a press. Had the early «Выдать» counted,
  // the list would begin with `grant: true`.
  await page.clock.runFor(1000);
  await tamiro.answer('Не сейчас').click();
  await expect.poll(() => bodies(service, DECISIONS)).toEqual([{ grant: false }]);
});

test('Анна agrees to leave the family, and is signed out', async ({ page, service }) => {
  const { anna } = await quietMonday(service);
  await askAnnaTo(service, 'leave');
  const tamiro = await openToday(page, anna);
  await tamiro.answer('Уйти из семьи').click();
  await tamiro.answer('Уйти').click();
  await expect(page).toHaveURL('/join');
});

test('reminders are snoozed, done and dismissed', async ({ page, service }) => {
  const { anna } = await quietMonday(service);
  // The ids come back in the order of the records, so this is the parcel's.
  const [, task] = await comeDue(service, [
    { title: 'Окулист' },
    { title: 'Забрать посылку', recordType: 'TASK' },
    { title: 'Звонок бабушке' },
  ]);
  const tamiro = await openToday(page, anna, 11);
  await expect(page.getByText('НАПОМИНАНИЕ · 12:00')).toBeVisible();
  await tamiro.link('Напоминаю: «Окулист».').click();
  await expect(page.getByRole('heading', { name: 'Окулист' })).toBeVisible();
  await page.goBack();

  const actions = '/reminders/deliveries/*/action';
  // Meets «Ок», so the reminder stays and can be snoozed next.
  await service.spoil({ path: actions, ...REFUSAL });
  await tamiro.answer('Ок').click();
  await expect(page.getByText(REFUSAL.message)).toBeVisible();
  await tamiro.answer('Напомнить через 30 минут').dblclick({ delay: 60 });
  await expect(page.getByText('Напомню в 12:00 · Окулист')).toBeVisible();
  await expect(page.getByText(REFUSAL.message)).toBeHidden();

  await expect(tamiro.says('Напоминаю: «Забрать посылку».')).toBeVisible();
  await tamiro.answer('Сделано').dblclick({ delay: 60 });
  await tamiro.says('Напоминаю: «Звонок бабушке».').waitFor();
  await tamiro.answer('Ок').dblclick({ delay: 60 });
  // The next reminder is for tomorrow's dentist.
  await expect(page.getByText('ЗАВТРА В 10:00')).toBeVisible();
  // The first `ack` is the refused one. Three double taps follow and add one action each.
  await expect
    .poll(async () =>
      (await bodies(service, actions)).map((body) => (body as { action: string }).action),
    )
    .toEqual(['ack', 'later', 'done', 'ack']);
  // «Сделано» has to complete the task itself, not just close its reminder.
  expect((await storedTasks(service)).find(({ id }) => id === task)?.completedAt).toBeTruthy();
});

test('a reminder disappears when its record is done here or moved on another phone', async ({
  page,
  service,
}) => {
  const { anna } = await quietMonday(service);
  const [, visit] = await comeDue(service, [
    { title: 'Забрать посылку', recordType: 'TASK' },
    { title: 'Окулист' },
  ]);
  await page.clock.install();
  const tamiro = await openToday(page, anna, 11);
  await tamiro.link('Напоминаю: «Забрать посылку».').click();
  await page.getByRole('checkbox', { name: 'Отметить выполненной' }).click();
  await page.goBack();
  await tamiro.says('Напоминаю: «Окулист».').waitFor();

  // The change goes straight to the service, so the page learns of it at the refetch that the next
  // line reaches.
  await anna.call(`PATCH ${FAMILY}/events/${visit}`, { startsAt: march(3, 18) });
  await page.clock.fastForward(15_000);
  await expect(tamiro.says('Напоминаю: «Окулист».')).toBeHidden();
});

test('a child who has requested a prize isn’t offered it again until the next day', async ({
  page,
  service,
}) => {
  const { anna, leva, overview } = await quietMonday(service);
  const tamiro = await openToday(page, leva);
  const offer = tamiro.says('Хватает на «Час игры с папой»! Попросить?');
  await offer.waitFor();
  await tamiro.answer('Потом').click();
  await expect(offer).toBeHidden();

  // «Потом» lasts until the page is loaded again.
  await page.reload();
  await service.spoil({ path: WISHES, ...REFUSAL });
  await offer.waitFor();
  await tamiro.answer('Хочу').click();
  await expect(page.getByText(`Просьба не отправилась. ${REFUSAL.message}`)).toBeVisible();
  await tamiro.answer('Хочу').dblclick({ delay: 60 });
  await expect(offer).toBeHidden();
  await expect.poll(() => bodies(service, WISHES)).toHaveLength(2);

  const [wish] = (await overview()).requests;
  // Even a declined wish keeps the offer away for the rest of the day.
  await anna.call(`POST ${WISHES}/${wish?.id}/decision`, { grant: false });
  await page.reload();
  // Another card has to be up first; a page still loading would hide the offer as well.
  await tamiro.answer('Попробовать').waitFor();
  await expect(offer).toBeHidden();
  // Changes the date without running timers, hence the reload.
  await page.clock.setSystemTime(march(4, 9));
  await page.reload();
  await expect(offer).toBeVisible();
});

test('a conflict can be resolved in the form, or dismissed', async ({ page, service }) => {
  const { anna } = await quietMonday(service);
  await addEvents(service, [
    { title: 'Врач', startsAt: march(3, 12) },
    { title: 'Собрание', startsAt: march(3, 12) },
  ]);
  const tamiro = await openToday(page, anna);
  await tamiro.answer('Сдвинуть').click();
  await expect(page).toHaveURL(/\/today\/.+edit=1/);
  // Going back without saving leaves the conflict to be dismissed.
  await page.goBack();
  await tamiro.answer('Не сейчас').click();
  await expect(tamiro.answer('Сдвинуть')).toBeHidden();
});

test('a new member’s card opens, the news is dismissed, and a voice message is started', async ({
  page,
  service,
}) => {
  await allowDevices(page);
  const { anna } = await quietMonday(service);
  await join(service, 'Лена');
  const tamiro = await openToday(page, anna);
  const face = tamiro.says('Лена теперь в семье — по твоему приглашению.');
  await face.waitFor();
  await tamiro.answer('Кто это?').click();
  await expect(page.getByRole('heading', { name: 'Лена' })).toBeVisible();
  await page.goBack();
  // «Кто это?» settles the question, so it is gone on return.
  await expect(face).toBeHidden();

  await page.getByText('НОВОЕ').waitFor();
  await tamiro.answer('Понятно').click();
  await tamiro.says('Нажми «Попробовать» и просто скажи — сам разложу по календарю.').waitFor();
  await tamiro.answer('Попробовать').click();
  await expect(page.getByText('ИДЁТ ЗАПИСЬ')).toBeVisible();
  // «Понятно» marks the news as read without opening it; «Попробовать» in the next scenario sends
  // `true`.
  await expect.poll(() => bodies(service, '/hints/news/*/read')).toEqual([{ opened: false }]);
});

test('a member alone in her family gets the news, then tips that can be put off', async ({
  page,
  service,
}) => {
  // Founds the family at an earlier date, then moves on to the day of the scenario, so that it
  // isn't new.
  await service.moveClock('2025-02-03T06:00:00.000Z');
  const olga = await foundFamily(service.client);
  await service.moveClock(march(3, 9));
  const tamiro = await openToday(page, olga);
  await page.getByText('НОВОЕ').waitFor();
  await tamiro.answer('Попробовать').click();
  await expect(page).toHaveURL('/chat');
  await page.goBack();
  await expect.poll(() => bodies(service, '/hints/news/*/read')).toEqual([{ opened: true }]);

  await page.getByText('просто скажи').waitFor();
  await tamiro.answer('Не сейчас').click();
  await tamiro.answer('Подключить').click();
  const sheet = page.getByRole('dialog', { name: 'Подключить Telegram' });
  await sheet.getByRole('button', { name: 'Закрыть' }).last().click();
  // The closing sheet could still cover the card's buttons.
  await sheet.waitFor({ state: 'detached' });
  await tamiro.answer('Не сейчас').click();
  await tamiro.answer('Позвать').click();
  await expect(page).toHaveURL('/family');

  // Two tips were put off and «Позвать» was merely followed, so it is the one to come back.
  await page.goto(ADDRESS);
  await expect(tamiro.answer('Позвать'), 'what was put off rests for days').toBeVisible();
});
