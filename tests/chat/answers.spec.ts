/*
 * Works with the answers in the chat: opening found records, following links, undoing purchases,
 * expanding kits, dismissing questions and sending feedback. `room.say` writes in the open chat,
 * while `room.api` reaches the service directly and can prepare an answer before the page is
 * opened. Several tests use the same pair of faults: after REFUSED nothing has changed and the
 * error is shown, so the action can be repeated; after LOST the action has taken effect, and the
 * page has to arrive at the finished state although the response failed.
 */
import { calendarOn } from '../calendar/tab';
import { FAMILY, MONDAY } from '../people';
import { expect, LOST, REFUSED, type Room, test } from './room';

const UNDO = 'Не надо — убрать из покупок';

/**
 * Reads the titles from the service, so a test sees what is really in the list and not just what
 * the chat shows.
 */
const listed = async ({ api }: Room): Promise<string[]> =>
  (await api.call(`GET ${FAMILY}/purchases`)).purchases.map(
    ({ title }: { title: string }) => title,
  );

test('a screen reader reads found records once and in order; each opens its day or note', async ({
  room,
}) => {
  const { page } = room;
  await room.open();
  const free = await room.say('Свободно завтра?');
  // `/children: equal` demands exactly these children in this order, so a record read twice or out
  // of turn fails.
  await expect(free).toMatchAriaSnapshot(`
    - /children: equal
    - text: "Свободные окна: Вт, 4 марта 09:00–10:00 Вт, 4 марта 11:30–21:00 Нашёл 2 записи:"
    - heading "Вт, 4 марта"
    - button "10:00 Стоматолог, Анна, Лесная, 12"
    - button /^10:30 Родительское собрание, /
  `);

  await room.say('Какой код домофона?');
  await room.press('Заметка: Код домофона у бабушки — 7314');
  await expect(page.getByRole('textbox').filter({ hasText: '7314' })).toBeVisible();
  await page.goBack();

  // The older answer still opens its record after a newer one was used and the user came back.
  await room.press(/^10:00 Стоматолог/);
  await expect(calendarOn(page).selected).toHaveAccessibleName(/^вторник, 4 марта/);
});

test('a record in an answer selects its day in the calendar beneath the chat, every time', async ({
  room,
}) => {
  const { page } = room;
  const tab = calendarOn(page);
  await room.api.ask('Свободно завтра?');
  await page.goto('/calendar');
  // The second round matters: the same record is opened again after another day was chosen, so the
  // day has to be selected anew although the request is the same as before.
  for (const elsewhere of ['12 марта', '13 марта']) {
    await tab.day(elsewhere).click();
    await room.press('Чат с Тамиро', /^10:00 Стоматолог/);
    await expect(tab.selected).toHaveAccessibleName(/^вторник, 4 марта/);
    await expect(page).toHaveURL('/calendar');
  }
});

test('a link in an answer opens the tabs beneath the chat, not a second set', async ({ room }) => {
  const { page } = room;
  await room.api.ask('Как пригласить бабушку?');
  await page.goto('/today');
  await page.getByRole('button', { name: 'Чат с Тамиро' }).click();
  // The family tab isn't on the page yet, so the link has to bring it up.
  await expect(room.button('Добавить ребёнка')).toHaveCount(0);
  await room.press('Пригласить');
  await expect(page).toHaveURL('/family');
  // `includeHidden` also counts tabs that are hidden from the accessibility tree, where a second
  // set beneath the first would otherwise go unnoticed.
  await expect(page.getByRole('tab', { name: 'Семья', includeHidden: true })).toHaveCount(1);
  await expect(room.field).toHaveCount(0);
});

test('undoing purchases can be retried after an error, and survives a lost response', async ({
  room,
  service,
}) => {
  await room.open();
  const notice = await room.say('Купить кефир 1 л, творог и яблоки');
  await expect(notice).toContainText('Кефир · 1 л');
  await service.spoil(REFUSED);
  await room.press(UNDO);
  await expect(notice.getByRole('alert')).toHaveText(REFUSED.message);
  // The refused undo must leave the purchases in the list.
  await expect.poll(() => listed(room)).toContain('Творог');

  await service.spoil(LOST);
  await room.press(UNDO);
  // Three purchases are summed up as the first title and the number of the others: 1 + 2. The
  // anchors make sure that no button or error text is left beside it.
  await expect(notice).toHaveText(/^Кефир и ещё 2$/);
  expect(await listed(room)).not.toContain('Творог');
});

test('purchases can’t be undone after a day, by the clock of the service or of the phone', async ({
  room,
  service,
}) => {
  // 25 hours after MONDAY, an hour past the limit of one day.
  const nextDay = new Date(Date.parse(MONDAY) + 25 * 3_600_000);
  await room.open();
  const notice = await room.say('Купить кефир');
  // Here the phone's clock stays behind, so the button is still offered and it is the service that
  // refuses.
  await service.moveClock(nextDay.toISOString());
  await room.press(UNDO);
  await expect(notice).toContainText('Уже не отменить — с сохранения прошли сутки.');

  // Now the phone knows that the day is over, and the undo button isn't offered at all.
  await room.page.clock.setSystemTime(nextDay);
  await room.open();
  await expect(notice.getByRole('button')).toHaveText(['Открыть покупки']);
  await room.press('Открыть покупки');
  await expect(room.page.getByRole('checkbox', { name: 'Кефир' })).toBeVisible();
});

test('purchase kits are expanded one by one, and undo restores the kit', async ({
  room,
  service,
}) => {
  await room.open();
  const notice = await room.say('Купить всё для борща, всё для блинов и всё для оливье');
  const kits = notice.getByRole('button', { name: 'Расписать' });
  // Two of the three kits are offered at a time; the third moves up when one is expanded.
  await expect(kits).toHaveText(['Расписать: Всё для борща', 'Расписать: Всё для блинов']);
  // After the first click the next kit may take this place, and the second click must not expand
  // it.
  await kits.first().dblclick();
  await expect(kits).toHaveText(['Расписать: Всё для блинов', 'Расписать: Всё для оливье']);

  await service.spoil(LOST);
  await kits.last().press('Enter');
  await expect(kits).toHaveText(['Расписать по позициям']);
  await expect(notice.getByRole('alert')).toHaveCount(0);
  // The index is the kit's place in the message, not among the remaining buttons: борщ is 0, блины
  // 1, оливье 2. Two entries also show that the double click counted once.
  await expect.poll(() => room.actions()).toMatchObject([{ recordIndex: 0 }, { recordIndex: 2 }]);

  const salad = await room.lastAnswer();
  await expect(salad).toContainText('Вместо «Всё для оливье» в списке покупок:');
  // Undoing an expansion swaps the items back for the kit they came from.
  await salad.getByRole('button', { name: UNDO }).press('Enter');
  await expect(salad).toHaveText(/^Горошек и ещё 2$/);
  await expect.poll(() => listed(room)).toContain('Всё для оливье');
});

test('a question from Тамиро can be dismissed, or left for the card that it is about', async ({
  room,
  service,
}) => {
  await room.open();
  const when = await room.say('Запиши окулиста');
  await service.spoil(REFUSED);
  await room.press('Не надо — закрыть вопрос');
  await expect(when.getByRole('alert')).toHaveText(REFUSED.message);
  await service.spoil(LOST);
  await room.press('Не надо — закрыть вопрос');
  // Just the question's text is left: its buttons and the earlier error are gone.
  await expect(when).toHaveText('Когда это будет?');

  const card = await room.api.ask('Окулист в пятницу в 16:40');
  // Choosing to edit makes Тамиро ask what to correct. Going back to the card must make it usable
  // again, which the enabled «Добавить» at the end confirms.
  await room.api.act(card.id, { action: 'edit' });
  const what = await room.lastAnswer();
  await expect(what.getByRole('button')).toHaveText(['К карточке', 'Не надо']);
  await service.spoil(REFUSED);
  await room.press('К карточке — не править');
  await expect(what.getByRole('alert')).toHaveText(REFUSED.message);
  await service.spoil(LOST);
  await room.press('К карточке — не править');
  await expect(what).toHaveText('Напиши, что поправить — соберу карточку заново.');
  await expect(room.button('Добавить')).toBeEnabled();
});

test('feedback: the form opens empty, keeps its text after an error, and is sent once', async ({
  room,
  service,
}) => {
  const { page } = room;
  const path = '/chat/deliveries/*/feedback';
  const sheet = page.getByRole('dialog');
  const note = sheet.getByRole('textbox', { name: 'Своими словами' });
  const press = (name: string) => sheet.getByRole('button', { name }).last().click();
  // Waits until the sheet is gone, so the next long press doesn't meet one that is still closing.
  const close = async () => {
    await press('Закрыть');
    await sheet.waitFor({ state: 'detached' });
  };
  await room.open();
  const answer = await room.say('Когда шахматы?');

  await room.hold(answer);
  await press('Другое');
  await expect(note).toBeFocused();
  await note.fill('Они есть');
  await close();
  await room.hold(answer);
  await press('Другое');
  // Text that was closed without sending is dropped, whereas text that failed to send stays
  // exactly as typed, spaces included.
  await expect(note).toHaveValue('');

  await service.spoil({ ...REFUSED, path });
  await note.fill(' Шахматы по средам ');
  await press('Отправить');
  await expect(sheet.getByRole('alert')).toHaveText(REFUSED.message);
  await expect(note).toHaveValue(' Шахматы по средам ');
  // A note of nothing but spaces is left out, so the body holds the category alone.
  await note.fill('  ');
  await press('Отправить');
  await expect(sheet).toContainText('Спасибо, исправлюсь');
  await close();

  const other = await room.say('Спасибо');
  // This answer has had its feedback, so holding it for 900 ms opens nothing.
  await answer.click({ delay: 900 });
  await expect(sheet).toHaveCount(0);
  await room.hold(other);
  // Both clicks happen before the button re-renders.
  await room.button('Не те люди').evaluate((pill: HTMLElement) => {
    pill.click();
    pill.click();
  });
  await expect(sheet).toContainText('Спасибо, исправлюсь');
  // The refused attempt is listed too, with its note trimmed, so three requests stand for two
  // accepted ones. The two quick clicks add a single `wrong_who`.
  await expect
    .poll(async () => (await service.requests(path, 'POST')).map(({ body }) => body))
    .toEqual([
      { category: 'other', note: 'Шахматы по средам' },
      { category: 'other' },
      { category: 'wrong_who' },
    ]);
});

test.describe('on a phone in another zone', () => {
  // This zone is seven hours ahead of the times used in the questions: the dentist at 10:00
  // appears at 17:00, and 13:40 becomes 20:40.
  test.use({ timezoneId: 'Asia/Vladivostok' });

  test('answers and cards show times in the phone’s time zone, as the calendar does', async ({
    room,
  }) => {
    await room.api.ask('Что завтра?');
    const card = await room.api.ask('Окулист в пятницу в 13:40');
    await room.open();
    await expect(room.button(/^17:00 Стоматолог/)).toBeVisible();
    await expect(room.entry(card)).toContainText('20:40');
    await room.press('Добавить');
    await room.press(/^Добавлено: Окулист · Пт, 7 марта, 20:40/);
    // An exact match skips the longer text of the card and finds the time standing by itself.
    await expect(room.page.getByText('20:40', { exact: true })).toBeVisible();
  });
});
