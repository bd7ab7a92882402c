/*
 * Checks the calendar screen: the grid of days, shown as a month or folded to a week, and the
 * agenda next to it. A test signs in at a fixed moment, prepares records where it needs them,
 * opens an address and then reads accessible names, because these carry the date, the number of
 * records and the word for today. The clock and the first records must be in place before the page
 * opens, since it requests records while loading. Moments are written in UTC, and the page shows
 * them three hours later unless a block sets another time zone.
 */
import type { Page, Route } from '@playwright/test';
import { sampleEntry } from '../../src/time/sampleEntry';
import { EVENTS, lineOn } from '../capture/line';
import { expect, test } from '../fixtures';
import { holdAnswers } from '../holdAnswers';
import { leaveAnnaAlone, removeLiza, signInAt } from '../people';
import { addEvents } from '../records';
import { eightPeople, showRecords } from './busyYear';
import { cardOn } from './recordCard';
import { calendarOn, ordinaryMarch } from './tab';

const NOT_LOADED = 'Записи не загрузились';

async function open(page: Page, address = '/calendar') {
  await page.goto(address);
  return calendarOn(page);
}

test.describe('on a Monday in March', () => {
  test.beforeEach(({ page, service }) => signInAt(page, service));

  test('free days have a button to plan something, also in the past', async ({ page }) => {
    const tab = await open(page);
    // In the month view the agenda covers just the selected day, so this pattern finds one button.
    // In the week view below it finds seven, one for each empty day.
    const free = tab.button(/^Свободный день/);
    await expect(free).toHaveAccessibleName('Свободный день, 3 марта: запланировать');
    await expect(tab.days).toHaveCount(31);
    await expect(tab.selected).toHaveAccessibleName('понедельник, 3 марта, записей: 0, сегодня');
    await expect(tab.button('Сегодня')).toBeHidden();

    await tab.day('1 марта').click();
    await tab.press('Свернуть месяц');
    // 1 March 2025 is a Saturday, so its week runs from Monday 24 February to Sunday 2 March and
    // crosses the edge of the month.
    await expect(tab.days).toHaveText(['24', '25', '26', '27', '28', '1', '2']);
    await expect(free).toHaveCount(7);
    await tab.press('Свободный день, 2 марта: запланировать');
    await lineOn(page).field.fill('Каток');
    await expect(lineOn(page).ticket).toContainText('2 мар');
  });

  test('a screen reader reads the agenda of a week in order and opens a record', async ({
    page,
    service,
  }) => {
    await ordinaryMarch(service);
    const tab = await open(page);
    await tab.press('Свернуть месяц');
    // Playwright accepts a snapshot that lists some of the nodes, as long as they come in this
    // order, so the headings of Thursday and Friday can be left out. The train leaves on Friday
    // the 7th at 22:00 and appears again on Saturday with the date of its start.
    await expect(tab.agenda).toMatchAriaSnapshot(`
      - heading "СЕГОДНЯ, ПОНЕДЕЛЬНИК"
      - button "Новое событие, 3 марта"
      - button "Бассейн, 17:00, СК «Дельфин», Лёва, повторяется"
      - button "Оплатить кружок, 18:00, задача, сделано, Анна"
      - heading "ЗАВТРА, ВТОРНИК"
      - button "Стоматолог, 10:00, накладка, Лесная, 12, Анна"
      - button "Собрание, 11:00, накладка, Константин Александрович, Анна"
      - heading "СРЕДА"
      - 'button "Свободный день, 5 марта: запланировать"'
      - button "Подарок Косте, 19:00, Анна, личное"
      - button "Поезд, 22:00, Константин Александрович"
      - heading "СУББОТА"
      - button "Поезд, с 07.03, Константин Александрович"
      - button /^Поездка к бабушке.*, Весь день, Константин Александрович, Анна, Лёва, Елизавета$/
      - heading "ВОСКРЕСЕНЬЕ"
      - button /^Поездка к бабушке.*, Весь день, Константин Александрович, Анна, Лёва, Елизавета$/
    `);
    await expect(tab.day('3 марта'), 'without the cancelled one').toHaveAccessibleName(/: 2,/);
    await expect(page.getByTestId('clash')).toHaveCount(1);
    await expect(tab.day('4 марта').getByTestId('clash')).toBeVisible();

    // The second click must not open the record twice: a single step back has to lead to the
    // calendar, which is still folded to the week.
    await tab.button(/^Стоматолог, 10:00/).dblclick();
    await expect(page.getByRole('heading', { name: 'Стоматолог' })).toBeVisible();
    await page.goBack();
    await expect(tab.button('Развернуть месяц')).toBeVisible();
  });

  test('a new event shows on its day; a past day has no button to add one', async ({
    page,
    service,
  }) => {
    await ordinaryMarch(service);
    const tab = await open(page);
    await tab.day('1 марта').click();
    await expect(tab.agenda.getByRole('button')).toHaveText([/Рынок/]);

    await tab.day('27 марта').click();
    await tab.press('Новое событие, 27 марта');
    await lineOn(page).field.fill('Каток в 15:00');
    await page.keyboard.press('Enter');
    await expect(tab.button(/^Каток, 15:00/)).toBeVisible();
    await expect(tab.selected).toHaveAccessibleName('четверг, 27 марта, записей: 2');
  });

  test('a late response for other dates doesn’t bring a deleted record back', async ({
    page,
    service,
  }) => {
    await ordinaryMarch(service);
    // The wait starts before the page opens, or it could miss the answer. This body still holds
    // the record that is deleted below.
    const first = page.waitForResponse(
      (answer) => answer.url().includes(`${EVENTS}?`) && answer.status() === 200,
    );
    const tab = await open(page, '/calendar?day=2025-03-04');
    const json = await (await first).json();
    // The handler hands the route to the promise and leaves the request pending until the test
    // fulfils it. With one interception, later requests go to the service as usual.
    const held = Promise.withResolvers<Route>();
    await page.route(`**${EVENTS}?*`, held.resolve, { times: 1 });
    // This day's week reaches into April, so other dates are fetched.
    await tab.day('27 марта').click();
    const late = await held.promise;

    await tab.day('4 марта').click();
    await tab.press(/^Собрание/);
    await cardOn(page).choose('Удалить запись', /^Точно удалить/);
    await expect(tab.selected).toHaveAccessibleName('вторник, 4 марта, записей: 1');

    await late.fulfill({ json });
    await tab.press('Свернуть месяц');
    // The trains prove that the week is drawn with its records. Without them, the check for the
    // deleted record would also pass on an empty agenda.
    await expect(tab.button(/^Поезд,/)).toHaveCount(2);
    await expect(tab.button(/^Собрание/)).toBeHidden();
  });

  test('a day with too many records shows the number of hidden ones', async ({ page, service }) => {
    const ids = await eightPeople(service);
    // Each record starts at 12:00 on the page and has one participant, taken in turn from the
    // eight ids, so records 0 and 8 both get ids[0]. Four records therefore have four different
    // people, while forty give each person five at the same time.
    const on = (day: string, count: number) =>
      Array.from({ length: count }, (_, at) =>
        sampleEntry({
          id: `${day}-${at}`,
          startsAt: `2025-03-${day}T09:00:00.000Z`,
          participantIds: ids.slice(at % 8, (at % 8) + 1),
        }),
      );
    await showRecords(page, [...on('03', 3), ...on('04', 4), ...on('05', 40)]);

    const tab = await open(page, '/calendar?day=2025-03-05');
    const bar = (date: string) => tab.day(date).locator('> [aria-hidden]').first();
    await expect(tab.agenda.getByRole('button', { name: '12:00' })).toHaveCount(40);
    // Three records fit into a cell and the rest become a number: 4 - 3 = 1 and 40 - 3 = 37. The
    // 3rd has exactly three and gets no plus.
    await expect(tab.days.filter({ hasText: '+' })).toHaveText(['4+1', '5+37']);
    await expect(bar('5 марта'), 'a clash').toHaveCSS('border-top-width', '1px');
    await expect(bar('4 марта'), 'different people').toHaveCSS('border-top-width', '0px');
    await tab.press('Свернуть месяц');
    await expect(tab.days.filter({ hasText: '+' })).toHaveText(['4+1', '5+5']);
  });

  test('the filter shows only one member’s records and clashes', async ({ page, service }) => {
    await ordinaryMarch(service);
    const tab = await open(page, '/calendar?day=2025-03-04');
    await tab.press('Константин Александрович');
    // The meeting clashes with another member's dentist. The filter takes that record out, so the
    // word for a clash has to disappear from the name.
    await expect(tab.button('Собрание, 11:00, Константин Александрович, Анна')).toBeVisible();
    await expect(tab.selected).toHaveAccessibleName('вторник, 4 марта, записей: 1');
    await expect(tab.day('1 марта'), 'nobody’s record').toHaveAccessibleName(/: 0$/);

    // A new event gets the selected member, or the filter would hide it.
    await tab.press('Новое событие, 4 марта');
    await lineOn(page).field.fill('Каток в 15:00');
    await page.keyboard.press('Enter');
    await expect(tab.button(/^Каток, 15:00/)).toBeVisible();
    await tab.press('Вся семья');
    await expect(tab.agenda.getByRole('button', { name: /накладка/ })).toHaveCount(2);
  });

  // The selected chip can vanish in two ways: its member is gone, or that member stays but is
  // alone. A filter kept in either case would hide records with no chip left to turn it off.
  for (const { who, chip, leaves } of [
    { who: 'somebody who has left', chip: 'Елизавета', leaves: removeLiza },
    { who: 'the last one left', chip: 'Анна', leaves: leaveAnnaAlone },
  ]) {
    test(`a filter on ${who} shows everybody again`, async ({ page, service }) => {
      await ordinaryMarch(service);
      const tab = await open(page, '/calendar?day=2025-03-07');
      await tab.press(chip);
      await expect(tab.button(/^Свободный день/)).toBeVisible();

      await leaves(service);
      // The Family tab refetches the members.
      await page.getByRole('tab', { name: 'Семья' }).click();
      await page.getByRole('tab', { name: 'Календарь' }).click();
      await expect(tab.button(/^Поезд, 22:00/)).toBeVisible();
      await expect(tab.button(chip)).toBeHidden();
    });
  }

  test('«Назад» and «Вперёд» are disabled half a year away, and «Сегодня» returns to today', async ({
    page,
  }) => {
    const tab = await open(page, '/calendar?day=2025-08-20');
    await tab.press('Вперёд: месяц');
    await expect(tab.selected).toHaveAccessibleName(/^понедельник, 1 сентября/);
    await expect(tab.button('Вперёд: месяц')).toBeDisabled();
    // A week after Tuesday the 23rd is the 30th, still in September. One more week would give 7
    // October, which is out of bounds.
    await tab.day('23 сентября').click();
    await tab.press('Свернуть месяц', 'Вперёд: неделя');
    await expect(tab.selected).toHaveAccessibleName(/^вторник, 30 сентября/);
    await expect(tab.button('Вперёд: неделя')).toBeDisabled();

    // Six months back from September is March, where today is selected instead of the 1st. Three
    // more lead to December, and another three to September 2024, the earliest month.
    await tab.press('Развернуть месяц', ...Array(6).fill('Назад: месяц'));
    await expect(tab.selected).toHaveAccessibleName(/сегодня$/);
    await tab.press(...Array(3).fill('Назад: месяц'));
    await expect(tab.heading('Декабрь')).toBeVisible();
    await tab.press(...Array(3).fill('Назад: месяц'));
    await expect(tab.button('Назад: месяц')).toBeDisabled();
    await tab.press('Сегодня');
    await expect(tab.heading('Март')).toBeVisible();
  });

  test('the day of a deep link is applied once, and an invalid one is ignored', async ({
    page,
  }) => {
    const tab = await open(page, '/calendar?day=2025-02-30');
    await expect(page).toHaveURL('/calendar');
    await expect(tab.selected).toHaveAccessibleName(/сегодня$/);

    // A real date is shown even beyond the bounds. The next step then lands on the nearest month
    // allowed, so going forward from March 2026 leads back to September 2025.
    await open(page, '/calendar?day=2026-03-20');
    await expect(page).toHaveURL('/calendar');
    await expect(tab.heading('ПЯТНИЦА')).toBeVisible();
    await tab.press('Вперёд: месяц');
    await expect(tab.selected, 'back within the bounds').toHaveAccessibleName(
      /^понедельник, 1 сентября/,
    );
  });

  test('the days show before their records are loaded, and a failed request can be retried', async ({
    page,
    service,
  }) => {
    await ordinaryMarch(service);
    // Both the failure and the hold are set before the page opens, so that its first request meets
    // them. The hold leaves time to look at the loading state, and the failure arrives after
    // release().
    await service.spoil({ path: EVENTS, status: 500, message: 'Что-то сломалось' });
    const release = await holdAnswers(page, `${EVENTS}?*`, 'GET');
    const tab = await open(page);
    await expect(tab.days).toHaveCount(31);
    await expect(tab.agenda.getByRole('progressbar')).toBeVisible();
    await expect(tab.selected).toHaveAccessibleName(
      'понедельник, 3 марта, записей: неизвестно, сегодня',
    );
    release();
    await expect(page.getByText(NOT_LOADED)).toBeVisible();
    await expect(tab.button('Повторить'), 'not under the bar').toBeInViewport();
    await tab.press('Повторить');
    await expect(tab.selected).toHaveAccessibleName('понедельник, 3 марта, записей: 2, сегодня');
    await expect(page.getByText(NOT_LOADED)).toBeHidden();
    // March, with a margin for all-day records of other time zones.
    const window = { from: '2025-02-27T19:00:00.000Z', to: '2025-04-01T23:00:00.000Z' };
    // March starts in Moscow at 21:00 UTC on 28 February, and 26 hours earlier is 19:00 on the
    // 27th. It ends at 21:00 UTC on 31 March, and 26 hours later is 23:00 on 1 April. The window
    // comes twice because the failed request is recorded as well as the retry.
    await expect
      .poll(async () => (await service.requests(EVENTS, 'GET')).map(({ query }) => query))
      .toEqual([window, window]);
  });

  test('offline, cached records stay visible, and days without data aren’t shown as free', async ({
    page,
    service,
  }) => {
    await ordinaryMarch(service);
    const tab = await open(page);
    await tab.button('Новое событие, 3 марта').waitFor();
    await service.stop();
    // This day's week reaches into April, so other dates are fetched.
    await tab.day('27 марта').click();
    await expect(tab.button(/^Утренник, 09:00/)).toBeVisible();
    await tab.press('Свернуть месяц');
    await expect(tab.button('Повторить')).toBeVisible();
    await expect(tab.selected).toHaveAccessibleName('четверг, 27 марта, записей: 1');
  });

  test('offline, a month without data says so from the start, and its days stay in place', async ({
    page,
    service,
  }) => {
    await page.setViewportSize({ width: 320, height: 640 });
    const tab = await open(page);
    await expect(tab.selected).toHaveAccessibleName(/записей: 0/);
    await service.stop();
    await tab.press('Вперёд: месяц');
    await expect(page.getByText('Нет связи')).toBeVisible();

    await tab.press('Вперёд: месяц');
    // The cell is measured before the failure is certain and again after it. The boxes are equal
    // only if the message doesn't push the grid away.
    const place = await tab.day('14 мая').boundingBox();
    await expect(tab.button('Повторить'), 'the request has failed').toBeEnabled();
    await expect(tab.button('Повторить')).toBeInViewport();
    expect(await tab.day('14 мая').boundingBox()).toEqual(place);
  });
});

test.describe('at midnight', () => {
  // Ten minutes before the new year in Moscow.
  const EVE = '2024-12-31T20:50:00Z';
  // Tapping today drops the earlier choice of the 5th and follows the date again, whereas today
  // named in a link stays fixed. An empty list of picks means no tap.
  const cases = [
    {
      how: 'today, picked again, goes on',
      link: '',
      picks: ['5', '31'],
      day: /^среда, 1 января.*сегодня$/,
    },
    { how: 'a picked day stays', link: '', picks: ['5'], day: /^четверг, 5 декабря/ },
    {
      how: 'a link’s today stays',
      link: '?day=2024-12-31',
      picks: [],
      day: /^вторник, 31 декабря.*0$/,
    },
  ];
  for (const { how, link, picks, day } of cases) {
    test(how, async ({ page, service }) => {
      await signInAt(page, service, EVE);
      const tab = await open(page, `/calendar${link}`);
      for (const pick of picks) await tab.day(`${pick} декабря`).click();
      await expect(tab.button(/^вторник, 31 декабря.*сегодня$/)).toBeVisible();
      // The string is minutes and seconds, so 23:50 becomes 00:01. The next line waits until the
      // 31st is no longer today; otherwise the last check could pass on the state before midnight.
      await page.clock.fastForward('11:00');
      await expect(tab.button(/^вторник, 31 декабря.*сегодня$/)).toBeHidden();
      await expect(tab.selected).toHaveAccessibleName(day);
    });
  }
});

test('a leap day has its cell and its records', async ({ page, service }) => {
  await signInAt(page, service, '2024-02-28T09:00:00Z');
  await addEvents(service, [{ title: 'День рождения', startsAt: '2024-02-29T15:00:00Z' }]);
  const tab = await open(page);
  await tab.press('четверг, 29 февраля, записей: 1');
  await expect(tab.heading('ЗАВТРА, ЧЕТВЕРГ')).toBeVisible();
  await expect(tab.button(/^День рождения, 18:00/)).toBeVisible();
});

test.describe('when daylight saving time begins', () => {
  test.use({ timezoneId: 'Europe/Berlin' });

  test('days and times are in the phone’s time zone', async ({ page, service }) => {
    await signInAt(page, service, '2025-03-29T09:00:00Z');
    // Berlin's clocks skip from 02:00 to 03:00 on 30 March. The train leaves at 23:30 in UTC+1 and
    // arrives at 07:00 in UTC+2; the old offset would give 06:00. Dinner ends exactly at midnight
    // and stays on Sunday, while the plane at 22:30 UTC is already at 00:30 on Monday.
    await addEvents(service, [
      { title: 'Поезд', startsAt: '2025-03-29T22:30:00Z', endsAt: '2025-03-30T05:00:00Z' },
      { title: 'Ужин', startsAt: '2025-03-30T21:30:00Z', endsAt: '2025-03-30T22:00:00Z' },
      { title: 'Самолёт', startsAt: '2025-03-30T22:30:00Z' },
    ]);
    const tab = await open(page);
    await tab.press('Свернуть месяц');
    await expect(tab.agenda).toContainText(
      /29 марта23:30до завтра 07:00Поезд.*30 мартас 29.03до 07:00Поезд.23:30до 00:00Ужин.ПОНЕДЕЛЬНИК31 марта00:30Самолёт/,
    );
  });
});
