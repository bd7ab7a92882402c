/*
 * Drives the sheet of a single task in a real browser: editing, saving without a save button,
 * failing saves, and deletion. A test first stores tasks with `plan`, then opens the app as a
 * family member, works through the returned page helper, and compares the screen with the PATCH
 * bodies or records the service holds. Faults have to be set up before the action they should hit,
 * by spoiling the service, stopping it, or holding requests in the browser. Saves finish after the
 * click that caused them, so the expected bodies are mostly polled for.
 */
import type { Route } from '@playwright/test';
import { expect, test } from '../fixtures';
import { holdAnswers } from '../holdAnswers';
import { dayNamed } from '../named';
import { anotherPhone, askAsAnna, leaveAnnaAndLeva } from '../people';
import { ANY_RECORD, HOMEWORK, march, patchesOf, plan, storedTasks } from '../records';
import { rollHours } from '../rollWheel';
import { openAs } from './chores';

test('editing every field of a task sends each change once, and nothing else', async ({
  page,
  service,
}) => {
  // A participant and a reminder a day ahead (1440 minutes) exist from the start, so later patches
  // show that a press adds to the list: «За час» must send [60, 1440], not [60].
  const konstantins = { participantIds: ['demo-konstantin'], reminderOffsetsMin: [1440] };
  const [id] = await plan(service, [{ title: 'Уборка', ...konstantins }]);
  const chores = await openAs('Анна', page, service);
  const press = (name: string | RegExp) => chores.button(name).click();
  await chores.open('Уборка');

  // A title made of spaces is refused: leaving the field puts the stored title back, and no patch
  // for it may appear in the list below.
  await chores.title.fill('  ');
  await chores.title.blur();
  await expect(chores.title).toHaveValue('Уборка');
  // The small first letter and the trailing space are tidied before saving, so the first expected
  // patch says «Убрать комнату».
  await chores.title.fill('убрать комнату ');
  await chores.title.press('Enter');
  // The order of presses matters. Day 5 alone gives an all-day task, 18:00 adds the hour, and «На
  // завтра» changes the day but keeps the hour, which gives 18:00 on 4 March.
  await press(dayNamed(5));
  await press('18:00');
  await press('На завтра');
  await expect(chores.button('На завтра')).toBeHidden();
  await press('За час');
  await press('Анна');
  await press('Лёва');
  await press('Звёзд: 3');
  await chores.sheet.getByRole('switch', { name: 'Проверю, когда сделает' }).click();
  // A second press takes Лёва off the task again. His stars go in the same patch, as `rewardStars:
  // null`, so the task is never stored with a reward and adults alone.
  await press('Лёва');
  await press('Без времени');
  await press('Без срока');
  await chores.sheet.getByRole('checkbox').click();
  await expect(page.getByText('Готово — семья видит отметку')).toBeVisible();
  // Nothing confirms the note here. Clicking the link takes the focus away and leaves the sheet,
  // and the text must still be saved, without its trailing space.
  await chores.note.fill('И под кроватью ');
  await chores.sheet.getByRole('link', { name: 'Открыть запись задачи' }).click();
  await expect(page).toHaveURL(`/today/${id}`);

  const adults = ['demo-anna', 'demo-konstantin'];
  // The whole list is compared, so a repeated, extra or swapped patch fails the test. Polling is
  // needed because the last save may reach the service after the address has changed.
  await expect
    .poll(() => patchesOf(service, id))
    .toEqual([
      { title: 'Убрать комнату' },
      { startsAt: march(5), allDay: true },
      { startsAt: march(5, 18), allDay: false },
      { startsAt: march(4, 18), allDay: false },
      { reminderOffsetsMin: [60, 1440] },
      { participantIds: adults },
      { participantIds: [...adults, 'demo-leva'] },
      { rewardStars: 3, needsCheck: true },
      { rewardStars: 3, needsCheck: false },
      { participantIds: adults, rewardStars: null },
      // For an all-day task tomorrow, the time of «за день» has passed.
      { startsAt: march(4), allDay: true, reminderOffsetsMin: [60] },
      { startsAt: null },
      { done: true },
      { description: 'И под кроватью', replaces: '' },
    ]);
});

test('the days offered for an overdue task include both its own day and today', async ({
  page,
  service,
}) => {
  // The tests' today is 3 March, so this task is 26 days late and its own day lies far from today
  // in the row of days.
  await plan(service, [{ title: 'Оплатить кружок', startsAt: '2025-02-05T09:00:00.000Z' }]);
  const chores = await openAs('Анна', page, service);
  await chores.open('Оплатить кружок');
  await expect(chores.button('среда, 5 февраля')).toBeChecked();
  // A ratio of 1 asks for the whole button on the screen. Today must be in sight without
  // scrolling, though the checked day is in February.
  await expect(chores.button(/, сегодня$/)).toBeInViewport({ ratio: 1 });
});

test('closing the sheet while the wheel is turning saves the hour in its middle', async ({
  page,
  service,
}) => {
  const [id] = await plan(service, [{ title: 'Уборка', startsAt: march(5, 18), allDay: false }]);
  const chores = await openAs('Анна', page, service);
  await chores.open('Уборка');
  await chores.button('Своё…').click();
  await rollHours(page, 2, '20');
  // The clock is resumed after Escape, so the sheet is asked to close before the timers run on.
  // The hour has to come from where the wheel stands, not from the end of its turning.
  await page.keyboard.press('Escape');
  await page.clock.resume();
  await expect(chores.sheet).toBeHidden();
  await expect(page.getByText('ср, 5 мар в 20:00')).toBeVisible();
  // One patch is expected: the hours passed between 18 and 20 must not be sent.
  await expect
    .poll(() => patchesOf(service, id))
    .toEqual([{ startsAt: march(5, 20), allDay: false }]);
});

test('a child’s repeated task returns when done, and loses its stars when given to an adult', async ({
  page,
  service,
}) => {
  await leaveAnnaAndLeva(service);
  const [id] = await plan(service, [{ ...HOMEWORK, startsAt: march(3), allDay: true }]);
  const chores = await openAs('Анна', page, service);
  await chores.open('Сделать уроки');
  await chores.button('Повтор: Не повторять').click();
  const repeat = page.getByRole('dialog', { name: 'Повтор' });
  await repeat.getByText('По будням').click();
  await repeat.getByRole('button', { name: 'Готово' }).click();
  await expect(chores.button('Повтор: По будням')).toBeVisible();
  await chores.close();
  await chores.box('Сделать уроки').click();
  // Today is Monday, 3 March, and the task repeats on weekdays, so its next day is Tuesday, the
  // 4th, shown as «завтра».
  await expect(chores.row('Сделать уроки').filter({ hasText: 'завтра' })).toBeVisible();
  await expect
    .poll(() => patchesOf(service, id))
    .toEqual([{ repeat: { weekdays: [1, 2, 3, 4, 5], endsOn: null } }, { done: true }]);

  // The returned task has an id of its own: the patches polled for it below hold the new
  // participant, but not the two patches sent to the first id.
  const [next] = await storedTasks(service);
  await expect(chores.row('Сделать уроки')).toHaveCount(1);
  await chores.open('Сделать уроки');
  await chores.button('Кому: Анна').click();
  await expect(chores.button('Кому: Лёва')).toBeEnabled();
  await expect
    .poll(() => patchesOf(service, next?.id))
    .toEqual([{ participantIds: ['demo-anna'], rewardStars: null }]);
});

test('unsaved text moves to the purchases with its task, and isn’t saved to a deleted task', async ({
  page,
  service,
}) => {
  const [, spare] = await plan(service, [{ title: 'Лампочки' }, { title: 'Лишнее' }]);
  const chores = await openAs('Анна', page, service);
  await chores.open('Лампочки');
  await chores.title.fill('Лампочки в коридор');
  // With 201 characters the note is too long to go along to the purchases, so the button
  // disappears. The short note that follows brings it back.
  await chores.note.fill('я'.repeat(201));
  await expect(chores.button('В покупки')).toBeHidden();
  await chores.note.fill('Цоколь E14');
  // `times: null` keeps the fault until `mend`, so repeated attempts fail as well. The task must
  // then stay open with the message, not move without its new text.
  await service.spoil({
    path: ANY_RECORD,
    method: 'PATCH',
    status: 500,
    message: 'Уже чиним',
    times: null,
  });
  await chores.button('В покупки').click();
  await expect(chores.sheet.getByText('Уже чиним')).toBeInViewport();
  await service.mend();
  // The save now takes at least 300 ms while the button is held for 150 ms, so the click lands
  // with the save still under way. The move has to wait for it, or the purchase would get the old
  // title.
  await service.spoil({ path: ANY_RECORD, method: 'PATCH', delayMs: 300 });
  // Pressing the button blurs the title field, which saves the title before the click.
  await chores.title.focus();
  await chores.button('В покупки').click({ delay: 150 });
  await expect(chores.sheet).toBeHidden();
  const ask = await askAsAnna(service);
  await expect
    .poll(async () => (await ask('GET /purchases')).purchases)
    .toContainEqual(
      expect.objectContaining({ title: 'Лампочки в коридор', details: 'Цоколь E14' }),
    );

  // One checkbox is left, that of «Лишнее»: the other task was moved, not copied.
  await expect(page.getByRole('checkbox')).toHaveCount(1);
  await chores.open('Лишнее');
  await chores.note.fill('Уже не нужно');
  await chores.button('Удалить задачу').click();
  await chores.button('Точно удалить задачу').click();
  await expect(page.getByText('Задач нет')).toBeVisible();
  await expect(chores.sheet).toBeHidden();
  // Read once, after the sheet has gone, since polling for an empty list would pass at the first
  // look. Pressing the delete button took the focus from the note, yet no patch may have been
  // sent.
  expect(await patchesOf(service, spare)).toEqual([]);
});

test('a note typed while its task moves to the purchases isn’t lost without a word', async ({
  page,
  service,
}) => {
  await plan(service, [{ title: 'Лампочки' }]);
  const chores = await openAs('Анна', page, service);
  await chores.open('Лампочки');
  // The pattern covers addresses one level below a record, so it holds the move to the purchases
  // but not a PATCH of the task itself.
  const letGo = await holdAnswers(page, `${ANY_RECORD}/*`);
  await chores.button('В покупки').click();
  await chores.close();
  await chores.open('Лампочки');
  await chores.note.fill('Цоколь E14');
  // The task leaves the list while its reopened sheet holds fresh text. The sheet closes, and a
  // message must say that the note was not saved.
  letGo();
  await expect(chores.sheet).toBeHidden();
  await expect(page.getByText(/Заметка не\sсохранилась/)).toBeVisible();
});

test('text typed offline is kept, and saved once the service is back', async ({
  page,
  service,
}) => {
  const [id] = await plan(service, [{ title: 'Лампочки' }]);
  const chores = await openAs('Анна', page, service);
  await chores.open('Лампочки');
  await service.stop();
  await chores.title.fill('Лампочки в коридор');
  await chores.title.press('Enter');
  await expect(chores.sheet.getByText('Изменения сохраняются сразу')).toBeHidden();
  await chores.note.fill('Цоколь E14');
  await chores.close();
  // The pattern goes on past the full stop, so the toast has to say something more after its first
  // sentence.
  await expect(page.getByText(/Заметка не\sсохранилась\. ./)).toBeVisible();

  await service.start();
  // Opening shows the kept note, and closing sends it. The title typed offline must arrive too,
  // each text once.
  await chores.open('Лампочки');
  await expect(chores.note).toHaveValue('Цоколь E14');
  await chores.close();
  await expect
    .poll(() => patchesOf(service, id))
    .toEqual([{ title: 'Лампочки в коридор' }, { description: 'Цоколь E14', replaces: '' }]);
});

test('words that fail to save while their task is open again stay there, and are sent once more', async ({
  page,
  service,
}) => {
  const [id] = await plan(service, [{ title: 'Лампочки', description: 'Цоколь' }]);
  const chores = await openAs('Анна', page, service);
  const letGo = await holdAnswers(page, ANY_RECORD, 'PATCH');
  // Two failures, one for the title and one for the note, so both first saves fail.
  await service.spoil({ path: ANY_RECORD, method: 'PATCH', status: 500, times: 2 });
  await chores.open('Лампочки');
  await chores.title.fill('Лампочки в коридор');
  await chores.note.fill('Цоколь E14');
  await chores.close();
  await chores.open('Лампочки в коридор');
  // The failures are let through once the sheet is open again. They must not put the stored words
  // back over the typed ones.
  letGo();
  await page.getByText(/Заметка не\sсохранилась/).waitFor();
  await expect(chores.note).toHaveValue('Цоколь E14');
  await expect(chores.title).toHaveValue('Лампочки в коридор');
  await chores.close();
  await expect
    .poll(async () => (await storedTasks(service)).find((task) => task.id === id))
    .toMatchObject({ title: 'Лампочки в коридор', description: 'Цоколь E14' });
});

test('after two quick edits of a note, of which the first fails, looking at it changes nothing', async ({
  page,
  service,
}) => {
  await plan(service, [{ title: 'Дача', description: 'Лопата' }]);
  const chores = await openAs('Анна', page, service);
  // The failing answer takes 1500 ms, so the second edit is made before the first one is known to
  // have failed.
  await service.spoil({ path: ANY_RECORD, method: 'PATCH', status: 500, delayMs: 1500 });
  for (const note of ['Лопата\nСемена', 'Лопата\nСемена\nВёдра']) {
    await chores.open('Дача');
    await chores.note.fill(note);
    await chores.close();
  }
  const stored = async () => (await storedTasks(service))[0]?.description;
  await expect.poll(stored).toBe('Лопата\nСемена\nВёдра');
  await chores.open('Дача');
  await expect(chores.note).toHaveValue('Лопата\nСемена\nВёдра');
  await chores.close();
  // The first edit, with two lines, failed. If its text were kept for another try, this look at
  // the note would write it over the newer three lines.
  expect(await stored()).toBe('Лопата\nСемена\nВёдра');
});

test('a late response doesn’t close the next task, and a failure stays until it is visible', async ({
  page,
  service,
}) => {
  await plan(service, [{ title: 'Лишнее' }, { title: 'Лампочки' }, { title: 'Врач' }]);
  // Requests for a record stay here unanswered until a test step continues or aborts them. `pop`
  // takes the latest, which is the deletion first and the note's PATCH later.
  const held: Route[] = [];
  await page.route(`**${ANY_RECORD}`, (route) => held.push(route));
  const chores = await openAs('Анна', page, service);
  await chores.open('Лишнее');
  await chores.button('Удалить задачу').click();
  await chores.button('Точно удалить задачу').click();
  await chores.close();
  await chores.open('Лампочки');
  await held.pop()?.continue();
  await expect(page.getByText('Лишнее')).toBeHidden();
  await expect(chores.title).toHaveValue('Лампочки');

  await chores.note.fill('Цоколь E14');
  await chores.close();
  await chores.open('Врач');
  await held.pop()?.abort();
  const toast = page.getByText('Заметка не сохранилась');
  await toast.waitFor();
  // A toast usually closes within 6 seconds, as the last step shows. This one appeared while a
  // sheet was open, so after 7 seconds it must still be there for the user to see.
  await page.clock.fastForward(7000);
  await chores.close();
  await expect(toast).toBeVisible();
  // Once it was visible, the toast closes after its usual time, even behind a sheet.
  await chores.open('Лампочки');
  await page.clock.fastForward(6000);
  await expect(toast).toBeHidden();
});

test('an open task shows another member’s edits, overwrites none, and closes when deleted', async ({
  page,
  browser,
  service,
}) => {
  // The task's reminder has already been sent. Opening the task must not set a new one.
  const soon = { startsAt: march(3, 10), reminderOffsetsMin: [1440] };
  const [id] = await plan(service, [{ title: 'Врач', description: 'Кабинет 5', ...soon }]);
  const anna = await openAs('Анна', page, service);
  await anna.open('Врач');
  const phone = await anotherPhone(browser);
  const konstantin = await openAs('Константин', phone, service);
  await konstantin.open('Врач');
  await konstantin.note.fill('Кабинет 12');
  await konstantin.close();
  // A single patch, the one with the note: opening the task on two phones has added none.
  await expect.poll(() => patchesOf(service, id)).toHaveLength(1);

  // The jump makes Анна's page ask the service again, so the new note reaches her open sheet
  // without a reload.
  await page.clock.fastForward(15_000);
  await expect(anna.note).toHaveValue('Кабинет 12');
  await anna.close();
  await anna.open('Врач');
  await konstantin.open('Врач');
  // `carriedOut` makes the service delete the task and still answer with 502.
  await service.spoil({ path: ANY_RECORD, method: 'DELETE', status: 502, carriedOut: true });
  await konstantin.button('Удалить задачу').click();
  await konstantin.button('Точно удалить задачу').click();
  // The response is lost, but the app checks at once whether the task was deleted.
  await expect(konstantin.sheet).toBeHidden();
  await page.clock.fastForward(15_000);
  await expect(anna.sheet).toBeHidden();
  // `replaces` holds the text the edit started from. Анна's sheet was closed after the note had
  // changed under it, and that must not have sent a patch.
  await expect
    .poll(() => patchesOf(service, id))
    .toEqual([{ description: 'Кабинет 12', replaces: 'Кабинет 5' }]);
});
