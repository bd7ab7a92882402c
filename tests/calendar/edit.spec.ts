/*
 * Checks the edit form of a record, above all by what it sends. A typical test writes a record
 * into the service, opens the form, changes fields, saves and compares the PATCH bodies: they hold
 * the changed fields and leave out the others, so that a save doesn't undo somebody else's work.
 * The harder cases are lost or failed answers, lessons of a series and edits from two phones. A
 * failure has to be arranged before the press that is meant to run into it.
 */
import type { Page } from '@playwright/test';
import type { CalendarEntry } from '../../src/contracts/calendar';
import type { FamilyService } from '../familyService';
import { expect, test } from '../fixtures';
import { dayNamed } from '../named';
import { askAsAnna, signInAs } from '../people';
import { seenByKostya } from '../readingAlong';
import { ANY_RECORD, HOMEWORK, march, patchesOf } from '../records';
import { DENTIST, formOn, openForm, SWIMMING, writeDown } from './editForm';

const [ANNA, KOSTYA, LEVA] = ['demo-anna', 'demo-konstantin', 'demo-leva'];

/** The sent changes, once the form has closed and the card is back. */
async function saved(page: Page, service: FamilyService, id: string) {
  // This button belongs to the card, so seeing it means that saving is over and the list of
  // requests is complete. The list keeps their order: a retry gives two bodies, and saving without
  // a change gives none.
  await expect(formOn(page).button('Изменить')).toBeVisible();
  return patchesOf(service, id);
}

async function lessons(service: FamilyService) {
  // The service returns a series as separate lessons, so a weekly one gives a pair for the 5th,
  // another for the 12th and so on.
  const ask = await askAsAnna(service);
  const { events } = await ask(`GET /events?from=${march(1)}&to=${march(31)}`);
  return (events as CalendarEntry[]).map(({ title, startsAt }) => [title, startsAt]);
}

test('every field of a single event is changed in one request', async ({ page, service }) => {
  const id = await writeDown(service, DENTIST);
  await signInAs('Анна', page, service);
  await page.goto(`/today/${id}`);
  const form = formOn(page);
  await form.press('Изменить');

  // The small first letter is sent as a capital. The caret is put behind it before Enter, which
  // has to leave the field and not break the title in two.
  await form.field('Название').fill('ортодонт');
  await page.keyboard.press('Home');
  await page.keyboard.press('ArrowRight');
  await page.keyboard.press('Enter');
  await expect(form.field('Название')).not.toBeFocused();
  // Reminders are switches: the one an hour before is already on and goes off, the one a day
  // before goes on, and [1440] minutes remain.
  await form.press(dayNamed(6), '13:00', /^Константин/, 'За час', 'За день');
  await form.choose(/^Окончание/, /^30 мин/);
  await form.choose(/^Повтор/, 'Каждую неделю', 'до 6 апр', 'Готово');
  await form.field('Место').fill('');
  await form.field('Заметка').fill('Взять снимок ');
  await form.press('Сохранить');

  expect(await saved(page, service, id)).toEqual([
    {
      title: 'Ортодонт',
      startsAt: march(6, 13),
      endsAt: '2025-03-06T10:30:00.000Z',
      allDay: false,
      location: null,
      description: 'Взять снимок',
      replaces: '',
      participantIds: [ANNA, KOSTYA],
      reminderOffsetsMin: [1440],
      repeat: { weekdays: [4], endsOn: '2025-04-06' },
    },
  ]);
  await expect(page.getByText('Перенесено · чт, 6 мар. 13:00')).toBeVisible();
  await expect(page.getByText('13:00–13:30')).toBeVisible();
  await expect(page.getByText('По четвергам · до 6 апр')).toBeVisible();
});

test('a task gets a day, a child, stars and a repeat', async ({ page, service }) => {
  const id = await writeDown(service, {
    title: 'Полить цветы',
    recordType: 'TASK',
    startsAt: null,
  });
  const form = await openForm(page, service, id);
  // Removing the date must also remove 9:00. The 5th, picked afterwards, is then a whole day with
  // no hour left over.
  await form.press(dayNamed(4), '9:00', 'Без срока', dayNamed(5), 'Лёва', 'Звёзд: 3');
  await page.getByRole('switch', { name: 'Проверю, когда сделает' }).click();
  await form.choose(/^Повтор/, 'По будням', 'Готово');
  await form.press('Сохранить');

  expect(await saved(page, service, id)).toEqual([
    {
      startsAt: march(5),
      allDay: true,
      participantIds: [ANNA, LEVA],
      rewardStars: 3,
      needsCheck: false,
      repeat: { weekdays: [1, 2, 3, 4, 5], endsOn: null },
    },
  ]);
});

test('«Только я» removes the other participants, and is shown only to the author', async ({
  page,
  service,
}) => {
  const id = await writeDown(service, { ...DENTIST, participantIds: [KOSTYA, LEVA] });
  const form = await openForm(page, service, id, 'Константин');
  await expect(form.privacy).toBeHidden();

  await openForm(page, service, id);
  await form.privacy.click();
  // Making the record private has taken the two others off. The author then adds herself, so the
  // list has one id.
  await form.press('Анна', 'Сохранить');
  expect(await saved(page, service, id)).toEqual([
    { participantIds: [ANNA], visibility: 'PRIVATE' },
  ]);
  await expect(page.getByText('Сохранено')).toBeVisible();
});

test('switching «Только я» on and off keeps the participants', async ({ page, service }) => {
  const id = await writeDown(service, { ...DENTIST, participantIds: [KOSTYA, LEVA] });
  const form = await openForm(page, service, id);
  await form.privacy.click();
  await expect(form.privacy).toHaveAccessibleName('Видно только мне');
  await form.privacy.click();
  await expect(form.privacy).toHaveAccessibleName('Видно всей семье');
  await form.press('Сохранить');
  // With the first values restored there is nothing to send, and the form closes without a
  // request.
  expect(await saved(page, service, id)).toEqual([]);
});

test('a surprise stays one when the person whom it is for is taken off', async ({
  page,
  service,
}) => {
  const surprise = { title: 'Сюрприз', visibility: 'PRIVATE' as const, participantIds: [KOSTYA] };
  const id = await writeDown(service, { ...DENTIST, ...surprise });
  await signInAs('Анна', page, service);
  await page.goto(`/today/${id}`);
  await expect(page.getByLabel('Ты: за час')).toBeVisible();
  await expect(page.getByLabel(/^Константин.*: за час/)).toBeHidden();

  const form = formOn(page);
  // Adding a second person opens the record to the family, and taking that person off makes it
  // secret again. Removing the last participant must not open it either, so the body below has no
  // visibility.
  await form.press('Изменить', 'Лёва');
  await expect(form.privacy).toHaveAccessibleName('Видно всей семье');
  await form.press('Лёва', /^Константин/, 'Сохранить');
  expect(await saved(page, service, id)).toEqual([{ participantIds: [] }]);
  await expect(page.getByLabel('Ты: за час')).toBeVisible();
  expect(await seenByKostya(service)).not.toContain('Сюрприз');
});

test('a secret that was shown by a save without an answer is hidden by the next one', async ({
  page,
  service,
}) => {
  const surprise = { title: 'Сюрприз', visibility: 'PRIVATE' as const, participantIds: [KOSTYA] };
  const id = await writeDown(service, { ...SWIMMING, ...surprise });
  const form = await openForm(page, service, id);
  // The service carries the change out but answers 502, so the record is already visible to the
  // family while the app sees an error. The delay gives the test time to make reading fail before
  // that answer arrives.
  const lost = { status: 502, message: 'Ответ потерялся', carriedOut: true, delayMs: 500 };
  await service.spoil({ path: ANY_RECORD, method: 'PATCH', ...lost });
  const sent = page.waitForRequest((request) => request.method() === 'PATCH');
  await form.press('Лёва', 'Сохранить', 'Это и следующие');
  await sent;
  // The app can't check either whether it was saved.
  await service.spoil({ path: ANY_RECORD, method: 'GET', status: 503, times: null });
  await expect(page.getByText(lost.message)).toBeVisible();
  await service.mend();
  // The form is back at the privacy it opened with, so a comparison with the old record would find
  // no change in it. The visibility has to be sent anyway, or the record would stay visible.
  await form.press('Лёва', 'Сохранить', 'Это и следующие');
  await saved(page, service, id);
  expect(await seenByKostya(service)).not.toContain('Сюрприз');
});

test('a child can’t open the edit form of a task that a parent set', async ({ page, service }) => {
  const id = await writeDown(service, { ...HOMEWORK, recordType: 'TASK', startsAt: null });
  await signInAs('Лёва', page, service);
  // The address asks for the form directly. The title is awaited first, because on a page that is
  // still loading the form would count as hidden too.
  await page.goto(`/today/${id}?edit=1`);
  await expect(page.getByRole('heading', { name: HOMEWORK.title })).toBeVisible();
  await expect(formOn(page).heading).toBeHidden();
});

test.describe('a lesson of a series', () => {
  const changes = {
    title: 'Водное поло',
    startsAt: march(5, 18),
    allDay: false,
    location: 'Дельфин',
    description: 'Шапочка',
    participantIds: [LEVA, ANNA],
    reminderOffsetsMin: [60],
  };

  // The last item is the lesson a week later: still at 17:00 under its old title, or renamed and
  // moved along with the first.
  for (const [answer, seriesScope, next] of [
    ['Только это занятие', 'one', ['Плавание', march(12, 17)]],
    ['Это и следующие', 'series', ['Водное поло', march(12, 18)]],
  ] as const) {
    test(`changed with «${answer}»`, async ({ page, service }) => {
      const id = await writeDown(service, SWIMMING);
      const form = await openForm(page, service, id);
      await form.field('Название').fill(changes.title);
      await form.field('Место').fill(changes.location);
      await form.field('Заметка').fill(changes.description);
      await form.press('18:00', 'Анна', 'За час', 'Сохранить');
      await expect(form.question).toContainText('Перенести на 18:00 только его');
      await form.press(answer);

      expect(await saved(page, service, id)).toEqual([{ ...changes, replaces: '', seriesScope }]);
      expect((await lessons(service)).slice(0, 2)).toEqual([['Водное поло', march(5, 18)], next]);
    });
  }

  test('moving the last lesson by a day doesn’t prolong the series', async ({ page, service }) => {
    // Wednesday the 5th is both the only lesson and the end of the series. The new day, the 6th,
    // lies after that end, so the question offers no answer about later lessons, and the end must
    // stay on the 5th.
    const repeat = { weekdays: [3], endsOn: '2025-03-05' };
    const id = await writeDown(service, { ...SWIMMING, repeat });
    const form = await openForm(page, service, id);
    await form.press(dayNamed(6), 'Сохранить');
    await expect(form.question).toContainText('меняются только у него');
    await expect(form.button('Это и следующие')).toBeHidden();
    await expect(form.button(/^Повтор/)).toContainText('до 5 мар');
    await form.press('Только это занятие');

    expect(await saved(page, service, id)).toEqual([
      { startsAt: march(6, 17), allDay: false, seriesScope: 'one' },
    ]);
    expect(await lessons(service)).toEqual([['Плавание', march(6, 17)]]);
  });

  test('the repeat can be stopped while the question about the series is open', async ({
    page,
    service,
  }) => {
    const id = await writeDown(service, SWIMMING);
    const form = await openForm(page, service, id);
    await form.press('Анна', 'Сохранить');
    await expect(form.question).toBeVisible();
    // Without a repeat there are no later lessons to ask about, so the second save goes straight
    // through and its body has no seriesScope.
    await form.choose(/^Повтор/, 'Не повторять');
    await form.press('Сохранить');

    expect(await saved(page, service, id)).toEqual([
      { participantIds: [LEVA, ANNA], repeat: null },
    ]);
    expect(await lessons(service)).toHaveLength(1);
  });

  test('Escape closes the question first, then the form without saving', async ({
    page,
    service,
  }) => {
    const id = await writeDown(service, SWIMMING);
    const form = await openForm(page, service, id);
    await form.field('Название').fill('Хор');
    // The second click may come when the question is already open, and it must neither answer nor
    // close it.
    await form.button('Сохранить').dblclick();
    await expect(form.question).toBeVisible();
    await page.keyboard.press('Escape');
    await expect(form.question).toBeHidden();
    await expect(form.field('Название')).toHaveValue('Хор');

    await page.keyboard.press('Escape');
    // The second click can land on the form that has just replaced the card, and the unchanged
    // privacy shows that it switched nothing there. The old title shows that the cancelled text is
    // gone.
    await form.button('Изменить').dblclick();
    await expect(form.field('Название')).toHaveValue('Плавание');
    await expect(form.privacy).toHaveAccessibleName('Видно всей семье');
    expect(await patchesOf(service, id)).toEqual([]);
  });

  test('the tapped answer shows a progress indicator, and the other one is disabled', async ({
    page,
    service,
  }) => {
    const form = await openForm(page, service, await writeDown(service, SWIMMING));
    await service.spoil({ path: ANY_RECORD, method: 'PATCH', connection: 'stall' });
    await form.press('Анна', 'Сохранить', 'Это и следующие');
    await expect(form.button('Это и следующие').getByRole('progressbar')).toBeVisible();
    await expect(form.button('Только это занятие')).toHaveText('Только это занятие');
    await expect(form.button('Только это занятие')).toBeDisabled();
  });

  test('an error is shown, and the question stays open for a retry', async ({ page, service }) => {
    const id = await writeDown(service, SWIMMING);
    const form = await openForm(page, service, id);
    const message = 'Что-то сломалось, уже чиним';
    await service.spoil({ path: ANY_RECORD, method: 'PATCH', status: 500, message });
    await form.field('Название').fill('Хор');
    await form.press('Сохранить', 'Это и следующие');
    await expect(page.getByText(message)).toBeInViewport();
    // The answer is pressed again without another save, since the question is still open. The
    // failed attempt is recorded too, hence two equal bodies.
    await form.press('Это и следующие');

    const patch = { title: 'Хор', seriesScope: 'series' };
    expect(await saved(page, service, id)).toEqual([patch, patch]);
  });
});

for (const [outcome, taps, hour] of [
  ['accepted', [], 13],
  ['stepped round', ['Сдвинуть на 15:00'], 15],
] as const) {
  test(`a clash more than two weeks ahead is shown and ${outcome}`, async ({ page, service }) => {
    // The visit of one hour moves from 10:00 to 13:00 and falls into the meeting from 12:00 to
    // 15:00. The way round it is the end of that meeting.
    const id = await writeDown(
      service,
      { ...DENTIST, startsAt: march(25, 10), endsAt: march(25, 11) },
      { title: 'Собрание', startsAt: march(25, 12), endsAt: march(25, 15) },
    );
    const form = await openForm(page, service, id);
    await form.press('13:00');
    await expect(page.getByText('Анна: в это время уже есть событие с 12:00.')).toBeVisible();
    await form.press(...taps, 'Сохранить');
    // The visit still takes an hour, so endsAt is left out. In the first test the length changes,
    // and there it is sent.
    expect(await saved(page, service, id)).toEqual([{ startsAt: march(25, hour), allDay: false }]);
  });
}

test('editing another field keeps reminders whose time has passed', async ({ page, service }) => {
  // Two hours before 10:00 on the 3rd is 08:00, and a day before is the 2nd. If the form dropped
  // such past reminders, the body would have reminderOffsetsMin next to the place.
  const soon = { startsAt: march(3, 10), endsAt: march(3, 11), reminderOffsetsMin: [120, 1440] };
  const id = await writeDown(service, { ...DENTIST, ...soon });
  const form = await openForm(page, service, id);
  await form.field('Место').fill('Садовая, 3');
  await form.press('Сохранить');
  expect(await saved(page, service, id)).toEqual([{ location: 'Садовая, 3' }]);
});

test('saving doesn’t revert what another member changed while the form was open', async ({
  page,
  service,
}) => {
  const id = await writeDown(service, DENTIST);
  const form = await openForm(page, service, id);
  await form.field('Название').fill('Ортодонт');

  // The connection is lost while saving. Once it is back, the app refetches everything.
  await service.stop();
  await form.press('Сохранить');
  await expect(page.getByText('Нет связи с сервером, проверь интернет')).toBeVisible();
  await service.start();
  const ask = await askAsAnna(service);
  await ask(`PATCH /events/${id}`, { location: 'Садовая, 3', participantIds: [KOSTYA] });
  // Moving the page's clock brings the refetch without a real wait of 20 seconds. The new place in
  // the open form shows that it has happened, so the next save starts from the fresh record.
  await page.clock.fastForward(20_000);
  await expect(form.field('Место')).toHaveValue('Садовая, 3');
  await form.press('Сохранить');

  expect((await saved(page, service, id)).at(-1)).toEqual({ title: 'Ортодонт' });
});

test('a secret note that couldn’t be saved is in the next form, and still a secret', async ({
  page,
  service,
}) => {
  const id = await writeDown(service, DENTIST);
  const form = await openForm(page, service, id);
  await form.privacy.click();
  await form.field('Заметка').fill('Косте — часы');
  await service.spoil({ path: ANY_RECORD, method: 'PATCH', status: 500, message: 'Сбой' });
  await form.press('Сохранить');
  await expect(page.getByText('Сбой')).toBeVisible();

  // A failed save leaves its changes to the next form, privacy included. If the text returned
  // without it, saving again would show the note to the family.
  await form.press('Отмена', 'Изменить');
  await expect(form.field('Заметка')).toHaveValue('Косте — часы');
  await form.press('Сохранить');
  const [first, second] = await saved(page, service, id);
  expect(second).toEqual(first);
  expect(second).toMatchObject({ description: 'Косте — часы', visibility: 'PRIVATE' });

  // Text that was typed but not sent isn't kept: after a cancel the form shows the saved note.
  await form.press('Изменить');
  await form.field('Заметка').fill('Не отправлено');
  await form.press('Отмена', 'Изменить');
  await expect(form.field('Заметка')).toHaveValue('Косте — часы');
});

test('a note that couldn’t be saved offline is in the next form, until it is emptied', async ({
  page,
  service,
}) => {
  const id = await writeDown(service, DENTIST);
  const form = await openForm(page, service, id);
  await form.field('Заметка').fill('Взять снимок');
  await service.stop();
  await form.press('Сохранить');
  await expect(page.getByText(/интернет/).last()).toBeVisible();
  await form.press('Отмена', 'Изменить');
  await expect(form.field('Заметка')).toHaveValue('Взять снимок');
  await form.field('Заметка').fill('');
  // The service is still down, yet the card comes back after this save. The kept text has to go as
  // well, or the next form would bring it back.
  await form.press('Сохранить', 'Изменить');
  await expect(form.field('Заметка')).toHaveValue('');
});

test('saving a stale form merges its changes with those of another phone', async ({
  page,
  service,
}) => {
  const id = await writeDown(service, { ...DENTIST, description: 'Снимок' });
  const form = await openForm(page, service, id);
  await form.press('Лёва');
  await form.field('Заметка').fill('Снимок\nПолис');
  await form.press('13:00');

  const ask = await askAsAnna(service);
  const elsewhere = { participantIds: [ANNA, KOSTYA], description: 'Снимок\nБахилы' };
  await ask(`PATCH /events/${id}`, { ...elsewhere, startsAt: march(6, 10), endsAt: march(6, 12) });
  // While the app can't see these changes, it saves nothing.
  await service.spoil({ path: ANY_RECORD, method: 'GET', status: 503, message: 'Занято' });
  await form.press('Сохранить');
  await expect(page.getByText('Занято')).toBeVisible();
  await form.press('Сохранить');
  await expect(page.getByText('Текст успели изменить — обе правки сохранены')).toBeVisible();
  await expect(form.heading).toBeHidden();
  // Each phone added one person to ANNA, so all three are there. Both new lines follow the line
  // they share. The day and the length of two hours come from the other phone and the hour from
  // this form: 6 March, 13:00 to 15:00.
  expect(await ask(`GET /events/${id}`)).toMatchObject({
    participantIds: [ANNA, LEVA, KOSTYA],
    description: 'Снимок\nБахилы\nПолис',
    startsAt: march(6, 13),
    endsAt: march(6, 15),
  });
});

test.describe('on a phone in New York', () => {
  test.use({ timezoneId: 'America/New_York' });

  test('an all-day record keeps its date, and the form uses the same time zone as the card', async ({
    page,
    service,
  }) => {
    const birthday = { title: 'День рождения', startsAt: march(7), allDay: true };
    const id = await writeDown(service, DENTIST, birthday);
    await signInAs('Анна', page, service);
    await page.goto('/calendar');
    await expect(formOn(page).button('пятница, 7 марта, записей: 1')).toBeVisible();

    await page.goto(`/today/${id}`);
    await expect(page.getByText('02:00–03:00')).toBeVisible();
    const form = formOn(page);
    await form.press('Перенести', '2:00', 'Часы 04', 'Сохранить');
    // New York is at UTC-5 on this day, so 04:00 there is 09:00 UTC and 12:00 in Moscow. A form
    // that took the hour for Moscow time would send march(4, 4).
    expect(await saved(page, service, id)).toMatchObject([{ startsAt: march(4, 12) }]);
    await expect(page.getByText('04:00–05:00')).toBeVisible();
  });
});
