/*
 * Edits records on the ticket under the input line and compares the result with the body the
 * service receives. Phrases are typed through `line`, then buttons, sheets and text boxes change
 * single fields, and `posted` shows which source won. Dates count from Monday 3 March 2025, with
 * local time three hours ahead of UTC. Tests of double taps stop the page's clock and move it by
 * hand.
 */
import { dayNamed } from '../named';
import { rollHours } from '../rollWheel';
import { stopTime } from '../stopTime';
import { A_REQUEST_KEY, EVENTS, expect, PURCHASES, test } from './line';

test.beforeEach(async ({ page, line }) => {
  await page.goto('/today');
  await line.button('Спроси Тамиро').waitFor();
});

test('every field of an event can be edited, and further typing keeps the edits', async ({
  page,
  line,
  posted,
}) => {
  // Names match as substrings by default; `exact` keeps a longer label from matching as well.
  const textbox = (name: string) => page.getByRole('textbox', { name, exact: true });
  // The band is expected to hold one block per participant: two for Лиза and Лёва, one after Лёва
  // is removed.
  const band = page.getByTestId('band').locator('div');
  await line.open('завтра в 10 врач с Лизой и Лёвой');
  await expect(band).toHaveCount(2);
  await line.press('Убрать: Лёва');
  await expect(band).toHaveCount(1);

  await line.press('Изменить название');
  await expect(textbox('Название')).toBeFocused();
  await textbox('Название').fill('логопед');
  await line.press(dayNamed(6), '13:00', /^Окончание/, /^1 ч 30 мин/);
  await line.press(/^Повтор/, 'Каждую неделю', 'до 6 апр', 'Готово');
  await line.press('Анна', 'За час');
  await textbox('Место').fill('Поликлиника');
  await textbox('Заметка').fill('Взять полис');
  // This phrase contradicts the edits in day, hour, title and participants. The edits have to win:
  // Thursday at 13:00, «Логопед», and no Лёва.
  await line.field.fill('в субботу в 9 врач с Лизой и Лёвой');
  await expect(line.ticket).toContainText('каждую неделю · до 6 апр');

  await textbox('Название').press('Enter');
  await expect(line.field).toHaveCount(0);
  // 13:00 on 6 March is 10:00 UTC, and an hour and a half later is 11:30. Weekday 4 is that
  // Thursday. «За час» adds the 60 to the reminders; 1440, a day ahead, is there without being
  // pressed.
  await expect
    .poll(() => posted(EVENTS))
    .toEqual([
      {
        requestKey: A_REQUEST_KEY,
        recordType: 'EVENT',
        title: 'Логопед',
        startsAt: '2025-03-06T10:00:00.000Z',
        allDay: false,
        endsAt: '2025-03-06T11:30:00.000Z',
        location: 'Поликлиника',
        description: 'Взять полис',
        participantIds: ['demo-elizaveta', 'demo-anna'],
        reminderOffsetsMin: [60, 1440],
        repeat: { weekdays: [4], endsOn: '2025-04-06' },
        visibility: 'FAMILY',
      },
    ]);
});

test('adding while the wheel turns saves the hour in its middle, on the day of the series', async ({
  page,
  line,
  posted,
}) => {
  await line.open('завтра в 10 врач');
  // The repeat is set while the day is still Tuesday the 4th, and the day moves to Thursday
  // afterwards, so the series has to follow it to weekday 4.
  await line.press('Изменить', /^Повтор/, 'Каждую неделю', 'Готово', dayNamed(6), '10:00');
  await expect(line.ticket).toContainText('каждую неделю · до 6 июн');
  // Three hours on from 10 puts 13 in the middle of the wheel.
  await rollHours(page, 3, '13');
  await expect(line.ticket).toContainText('13:00');
  await line.press('Добавить');
  // The clock runs on only after «Добавить» was pressed, so the hour has to be saved without
  // waiting for the wheel to come to rest.
  await page.clock.resume();
  await expect(line.field).toHaveCount(0);
  await expect
    .poll(() => posted(EVENTS))
    .toMatchObject([{ startsAt: '2025-03-06T10:00:00.000Z', repeat: { weekdays: [4] } }]);
});

test('a double tap on the ticket does not press what comes under the finger', async ({
  page,
  line,
}) => {
  await line.open('Лизе и Лёве полить цветы');
  // Waits for the button to stand still while the clock is running, as the double tap comes after
  // it is stopped.
  await line.button('Убрать: Елизавета').click({ trial: true });
  await stopTime(page);
  await line.button('Убрать: Елизавета').dblclick({ position: { x: 20, y: 15 } });
  // The locator has to match exactly one button, so this also proves that the second tap didn't
  // remove Лёва, who took the place under the finger.
  await expect(line.button(/^Убрать/)).toHaveAccessibleName('Убрать: Лёва');

  await line.field.fill('полить цветы');
  await line.button('Изменить').dblclick();
  await page.clock.runFor(1000);
  await expect(page.getByRole('textbox', { name: 'Заметка' })).not.toBeFocused();
});

test('a slow double tap picks one kind and one day, and opens a sheet without choosing in it', async ({
  page,
  line,
}) => {
  await line.open('завтра в 10 врач с Лизой и Лёвой');
  const tapTwice = async (name: string | RegExp) => {
    // Measured once, so both taps hit the same point even if the first one changes the layout. The
    // box is null for an element that isn't visible.
    const box = await line.button(name).boundingBox();
    if (!box) throw new Error(`«${name}» is out of sight`);
    // The second tap follows half a second after the first on the page's clock; the longer pause
    // lets its effects play out before the check.
    for (const pause of [500, 1500]) {
      await page.mouse.click(box.x + box.width / 2, box.y + box.height / 2);
      await page.clock.runFor(pause);
    }
  };
  await line.button('Событие, сменить тип').click({ trial: true });
  await stopTime(page);
  await tapTwice('Событие, сменить тип');
  // The kinds go round from event to task to purchase, so a counted second tap would show ПОКУПКА.
  await expect(line.ticket).toContainText('ЗАДАЧА');

  await line.press('Изменить');
  await page.clock.runFor(1000);
  await tapTwice(dayNamed(7));
  await expect(line.ticket).toContainText('Пятница');

  // Emptying the line drops the ticket with its switched kind and day, so the same phrase gives an
  // event again, from 10:00 to 11:00.
  await line.field.fill('');
  await line.field.fill('завтра в 10 врач');
  await line.press('Изменить');
  await page.clock.runFor(1000);
  await tapTwice('Окончание: До 11:00 · 1 ч');
  await expect(page.getByRole('dialog', { name: 'Сколько длится' })).toBeVisible();
});

test('a task repeats only while it has stars', async ({ page, line, posted }) => {
  // The locator is looked up anew at each use, so it follows the button as it comes and goes.
  const repeat = line.button(/^Повтор/);
  await line.open('полить цветы');
  await line.press('Изменить');
  await expect(page.getByRole('textbox', { name: 'Название' })).not.toBeFocused();
  await expect(repeat).toHaveCount(0);
  await expect(line.button('Без времени')).toHaveCount(0);

  await line.press('Елизавета', /^Повтор/, 'Каждый день');
  // A daily repeat offers no last day, which is why `endsOn` is sent as null.
  await expect(page.getByText('ДО КАКОГО ДНЯ')).toHaveCount(0);
  await line.press('Готово', 'Без звёзд');
  await expect(repeat).toHaveCount(0);
  // Stars bring the repeat back with its earlier choice: it isn't selected again, yet all seven
  // weekdays are sent.
  await line.press('Звёзд: 3');
  // The switch starts out on, so this click turns the check off and `needsCheck` is false.
  await page.getByRole('switch', { name: 'Проверю, когда сделает' }).click();
  await line.press('Добавить');

  await expect(line.field).toHaveCount(0);
  await expect
    .poll(() => posted(EVENTS))
    .toEqual([
      {
        requestKey: A_REQUEST_KEY,
        recordType: 'TASK',
        title: 'Полить цветы',
        startsAt: null,
        participantIds: ['demo-elizaveta'],
        repeat: { weekdays: [0, 1, 2, 3, 4, 5, 6], endsOn: null },
        rewardStars: 3,
        needsCheck: false,
        visibility: 'FAMILY',
      },
    ]);
});

test('an error asks for the missing day until one is selected', async ({ page, line }) => {
  await line.open('завтра полить цветы');
  // Takes the day off the task and then goes through purchase to event, which leaves an event
  // without the date it requires.
  await line.press('Изменить', 'Без срока', 'Задача, сменить тип', 'Покупка, сменить тип');
  await line.press('Добавить');
  await expect(page.getByRole('alert')).toHaveText('Выбери дату события');
  await line.press(dayNamed(6));
  await expect(page.getByRole('alert')).toHaveCount(0);
});

test('the kind and the privacy are switched on the ticket itself', async ({
  page,
  line,
  posted,
}) => {
  await line.open('лак и духи');
  await line.press('Задача, сменить тип');
  // The whole text is compared, with the parts running together, so anything extra on the ticket
  // fails.
  await expect(line.ticket).toHaveText('ПОКУПКАСемьяЛак, Духи');
  await expect(line.ticket.getByRole('button')).toHaveCount(2);
  await line.press('Добавить');
  await expect(line.field).toHaveCount(0);

  await line.open('духи Анне');
  await page.getByRole('button', { name: 'Видно всей семье' }).click();
  await line.press('Задача, сменить тип');
  // The lock was set on a task and has to survive the change to a purchase.
  await expect(line.ticket).toHaveText('ПОКУПКАТолько яДухи Анне');
  await line.press('Добавить');
  await expect(line.field).toHaveCount(0);
  // «Лак и духи» is split into two items, while «Духи Анне» stays one. Visibility is sent only
  // with the private item.
  await expect
    .poll(() => posted(PURCHASES))
    .toEqual([
      { items: [{ title: 'Лак' }, { title: 'Духи' }] },
      { items: [{ title: 'Духи Анне', visibility: 'PRIVATE' }] },
    ]);

  await line.open('в пятницу подарок для Лизы');
  await expect(line.ticket).toContainText('весь день');
  await page.getByRole('button', { name: 'Видно всей семье' }).click();
  await line.press('Добавить');
  await expect(line.field).toHaveCount(0);
  // An all-day Friday, 7 March, starts at local midnight, which is 21:00 UTC on the 6th.
  await expect
    .poll(() => posted(EVENTS))
    .toEqual([
      {
        requestKey: A_REQUEST_KEY,
        recordType: 'EVENT',
        title: 'Подарок для Лизы',
        startsAt: '2025-03-06T21:00:00.000Z',
        allDay: true,
        participantIds: ['demo-anna'],
        visibility: 'PRIVATE',
      },
    ]);
});

test('with an open keyboard the time wheel scrolls into view by itself', async ({ page, line }) => {
  // The low window stands for a screen half covered by the keyboard and is set before the line
  // opens.
  await page.setViewportSize({ width: 390, height: 500 });
  await line.open('завтра в 10 врач');
  await line.press('Изменить', '10:00');
  // Hours 09 and 11 lie on either side of the selected 10, so with both fully in view the middle
  // of the wheel is visible, too.
  await expect(line.button('Часы 09')).toBeInViewport({ ratio: 1 });
  await expect(line.button('Часы 11')).toBeInViewport({ ratio: 1 });
});

for (const width of [320, 360, 390]) {
  test(`on a phone of ${width} points the ticket doesn’t tear words`, async ({ page, line }) => {
    await page.setViewportSize({ width, height: 740 });
    await line.open();
    for (const title of [
      'Поликлиника',
      'Родительское собрание',
      'Стоматологическая поликлиника',
      'Дополнительные занятия с Лизой',
      'Переосвидетельствование',
    ]) {
      await line.field.fill(`завтра в 10 ${title}`);
      const torn = line.ticket.getByText(title, { exact: true }).evaluate((words) => {
        // Relies on the title being one text node, as the letter positions below are offsets into
        // it.
        const text = words.firstChild as Text;
        const range = document.createRange();
        const topOf = (letter: number) => {
          range.setStart(text, letter);
          range.setEnd(text, letter + 1);
          // A letter at a line break can have several boxes; the last one gives the line on which
          // it is drawn.
          return [...range.getClientRects()].at(-1)?.top;
        };
        // A word may be divided at its soft hyphens.
        return [...text.data.matchAll(/[^\s\u00AD]+/g)]
          .filter(({ index, 0: part }) => topOf(index) !== topOf(index + part.length - 1))
          .map(([part]) => part);
      });
      expect(await torn).toEqual([]);
    }
  });
}

test('a title that gets a long word while it is edited keeps the focus', async ({ page, line }) => {
  await line.open('завтра в 10 врач');
  await line.press('Изменить название');
  const title = page.getByRole('textbox', { name: 'Название' });
  await expect(title).toBeFocused();
  await title.press('End');
  // The keys go to the focused element, so if the box lost focus when the long word changes the
  // layout, the rest of the text would be missing from its value.
  await page.keyboard.type(' и стоматологическая поликлиника');
  await expect(title).toHaveValue('Врач и стоматологическая поликлиника');
});
