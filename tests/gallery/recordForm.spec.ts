/*
 * Walks through the record form and its pickers: days, times, repeats, durations and reminders.
 * `openSection` sets the clock to a known Wednesday before the page loads, so dates and weekdays
 * in the expected texts are fixed. Sheets replace one another, so the scenarios check that the
 * previous one is gone, and what is chosen when it reopens. Where the moment of a tap or a timer
 * matters, time is stopped and run by hand.
 */
import { expect, type Page, test } from '@playwright/test';
import { dayNamed } from '../named';
import { stopTime } from '../stopTime';
import { button, expectSelected, openSection, openSheet } from './pickers';

/** As if the phone had been asleep: the time has changed, but no timer has fired. */
async function wakeAt(page: Page, time: string) {
  await page.clock.setSystemTime(time);
  // This event is the only sign the page gets, so it must read the clock again by itself.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
}

test('a conflict names the busy member and offers the time when their event ends', async ({
  page,
}) => {
  await openSection(page, 'recordForm');
  await button(page, '13:00').click();
  const note = page.getByRole('alert');
  await expect(note).toContainText('Лев: в это время уже есть событие с 13:00.');
  // Accepting the offer selects a time outside the usual round ones, and the warning goes.
  await button(note, 'Сдвинуть на 14:23').click();
  await expect(note).toHaveCount(0);
  await expectSelected(button(page, '14:23'));

  await button(page, dayNamed(7)).click();
  await button(page, '18:00').click();
  // The chosen 18:00 falls inside an event that began at 17:00, so overlapping is enough: the
  // starts needn't be equal.
  await expect(note).toHaveText('Лев: в это время уже есть событие с 17:00.');
  // Лев was included from the start; this press takes him out, and the conflict goes with him.
  await button(page, 'Лев').click();
  await expect(note).toHaveCount(0);
});

test('a day picked in the month grid is selected, and the row of days scrolls to it', async ({
  page,
}) => {
  await openSection(page, 'recordForm');
  const sheet = await openSheet(button(page, 'Другой день'), 'День');
  await expect(sheet.getByRole('tab')).toHaveCount(0);
  await button(sheet, 'Следующий месяц').click();
  await button(sheet, dayNamed(20)).click();
  await expect(sheet).toHaveCount(0);
  await expectSelected(button(page, 'Другой день: воскресенье, 20 апреля'));

  await openSheet(button(page, 'Другой день: воскресенье, 20 апреля'), 'День');
  // The sheet reopens on the month of the chosen day, not on the current one.
  await expect(sheet.getByText('Апрель 2025')).toBeVisible();
  await button(sheet, 'Предыдущий месяц').click();
  await button(sheet, dayNamed(5)).click();
  // A ratio of 1 demands the whole day in view, so a row that has only partly scrolled back fails.
  await expect(page.getByRole('radio', { name: /^среда, 5 марта, сегодня/ })).toBeInViewport({
    ratio: 1,
  });
});

test('a repeat ends after some months or on a chosen day, never before its first one', async ({
  page,
}) => {
  await openSection(page, 'recordForm');
  const row = button(page, /^Повтор: /);
  const repeat = await openSheet(row, 'Повтор');
  // The second tap hits the place where «до 6 сен» has just appeared.
  await stopTime(page);
  // If the second tap counted, the end would be 6 September instead of 6 June.
  await button(repeat, 'По будням').dblclick();
  await page.clock.resume();
  await expect(row).toHaveText('По будням · до 6 июн');

  await button(repeat, 'Каждую неделю').click();
  await button(repeat, 'до 6 апр').click();
  const end = await openSheet(button(repeat, 'Своя дата…'), 'Последний день повтора');
  await expect(repeat).toHaveCount(0);
  await button(end, dayNamed(6)).click();
  await openSheet(row, 'Повтор');
  // A date picked by hand that equals a ready choice is shown as that choice.
  await expectSelected(button(repeat, 'до 6 апр'));
  await openSheet(button(repeat, 'Своя дата…'), 'Последний день повтора');
  await button(end, 'Предыдущий месяц').click();
  // The 5th lies before the first repeat, so pressing it must do nothing: if it closed the sheet,
  // the next click would find no day. The 6th is the first repeat itself, and is allowed as the
  // end.
  await button(end, dayNamed(5)).click();
  await button(end, dayNamed(6)).click();
  await expect(row).toHaveText('Каждую неделю · до 6 мар');
  await expect(end).toHaveCount(0);

  await button(page, dayNamed(7)).click();
  // 7 March is a Friday, and the repeat stays on Thursdays, so the first one is now 13 March. The
  // old end, 6 March, would precede it, and the row shows 13 April, a month after the first.
  await expect(row).toHaveText('По чт · до 13 апр');
  await openSheet(row, 'Повтор');
  await expectSelected(button(repeat, 'По чт'));
  await button(repeat, 'Не повторять').click();
  await expect(repeat).toHaveCount(0);
  await expect(row).toHaveText('Не повторять');
});

test('the end sheet replaces the durations sheet, and knows that the night is an hour short', async ({
  page,
}) => {
  await openSection(page, 'pickers');
  const durations = await openSheet(button(page, 'Окончание: До 3:30 · 1 ч'), 'Сколько длится');
  const end = await openSheet(button(durations, 'До своего времени…'), 'До скольки');
  await expect(durations).toHaveCount(0);
  // Only the hour changes and the minutes stay: 3:30 becomes 5:30, two hours later, so 1 h grows
  // to 3 h.
  await button(end, 'Часы 05').click();
  await button(end, 'Готово').click();

  const row = button(page, 'Окончание: До 5:30 · 3 ч');
  await openSheet(row, 'Сколько длится');
  await openSheet(button(durations, /^До своего времени…\s*до 5:30$/), 'До скольки');
  await expect(durations).toHaveCount(0);
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  // The sheet that opened this one is already gone, so the focus must return to the row behind
  // both.
  await expect(row).toBeFocused();
});

test('«Когда» goes from the day to the time, and can clear either', async ({ page }) => {
  await openSection(page, 'pickers');
  const open = () => openSheet(button(page, 'Выбрать срок'), 'Когда');
  const chosen = page.getByTestId('when');
  const sheet = await open();
  // Clearing is offered only when there is something to clear.
  await expect(button(sheet, 'Без срока')).toHaveCount(0);
  await button(sheet, 'В субботу').click();
  // Choosing a day leads on to the time within the same sheet, and the ready time also sets the
  // hour wheel.
  await button(sheet, '18:00').click();
  await expectSelected(button(sheet, 'Часы 18'));
  await button(sheet, 'Готово').click();
  await expect(chosen).toHaveText('2025-03-08, 18:00');

  await open();
  await expect(sheet.getByRole('tab', { name: 'Дата: Сб, 8 марта', selected: true })).toBeVisible();
  await sheet.getByRole('tab', { name: 'Время: 18:00' }).click();
  // Clearing the time is saved at once, without «Готово», and keeps the day.
  await button(sheet, 'Без времени').click();
  await expect(chosen).toHaveText('2025-03-08, нет');

  await open();
  await button(sheet, 'Завтра').click();
  // A day chosen but not confirmed is dropped, so 8 March remains.
  await page.keyboard.press('Escape');
  await expect(sheet).toHaveCount(0);
  await expect(chosen).toHaveText('2025-03-08, нет');

  await open();
  await button(sheet, 'Без срока').click();
  await expect(chosen).toHaveText('нет, нет');
});

test('a slow second tap on a day doesn’t choose the hour that appears under it', async ({
  page,
}) => {
  await openSection(page, 'pickers');
  const sheet = await openSheet(button(page, 'Выбрать срок'), 'Когда');
  // Measured in advance, because the first tap replaces the days with hours and the second must
  // land on the same spot.
  const day = await button(sheet, dayNamed(12)).boundingBox();
  if (!day) throw new Error('The day is not on the page');
  await stopTime(page);
  // The second tap comes 700 ms after the first and must be ignored. Another 1000 ms later, hours
  // can be pressed again.
  for (const pauseMs of [700, 1000]) {
    await page.mouse.click(day.x + day.width / 2, day.y + day.height / 2);
    await page.clock.runFor(pauseMs);
  }
  await expect(sheet.getByRole('tab', { name: 'Время: Не указано', selected: true })).toBeVisible();
  await button(sheet, 'Часы 10').click();
  await expect(sheet.getByRole('tab', { name: 'Время: 10:00' })).toBeVisible();
});

test('the cursor stays in place when the title is capitalised', async ({ page }) => {
  await openSection(page, 'recordForm');
  const title = page.getByRole('textbox', { name: 'Название' });
  await title.press('Home');
  // Capitalising rewrites the text after the first letter. If that sent the cursor to the end, the
  // other letters would land behind «Врач».
  await page.keyboard.type('детский ');
  await expect(title).toHaveValue('Детский Врач');
});

test('the reminder picker takes a clock time, allows three, and drops unsaved changes', async ({
  page,
}) => {
  await openSection(page, 'reminders');
  const open = () => openSheet(button(page, 'Нескоро, в 9:30'), 'Напоминание');
  const picker = await open();
  await button(picker, 'Без напоминаний').click();
  // Closing without «Готово» must bring the old reminders back, which the text «за день, за час»
  // confirms later.
  await page.keyboard.press('Escape');

  await open();
  const clock = await openSheet(button(picker, 'Напомнить в определённое время'), 'Напомнить в');
  await expect(picker).toHaveCount(0);
  // The event is at 9:30, so a reminder at 13:00 would come too late.
  await expect(button(clock, '13:00')).toBeDisabled();
  await button(clock, '08:00').click();
  await expect(picker.getByText('Напомню за день, за час, в 8:00')).toBeVisible();
  // Three are chosen now, so a fourth can't be added.
  await expect(button(picker, 'В момент')).toBeDisabled();
  await button(picker, 'Готово').click();
  // Positive numbers are minutes before the event: an hour and a day. The clock time is negative:
  // 8:00 is minute 480 of the day, kept as −480 − 1 = −481.
  await expect(page.getByTestId('far')).toHaveText('60, 1440, -481');
  // After both sheets, the focus is back on the row that opened the first.
  await expect(page.getByRole('button', { name: /^Нескоро, в 9:30/ })).toBeFocused();
});

test('past reminders aren’t offered, and saving without them doesn’t count as a change', async ({
  page,
}) => {
  await openSection(page, 'reminders');
  const picker = await openSheet(button(page, 'Через полчаса'), 'Напоминание');
  // The stored reminders, a day and an hour before, have both passed for an event in half an hour,
  // so none is shown as chosen.
  await expectSelected(button(picker, 'Без напоминаний'));
  await expect(button(picker, 'За час')).toHaveCount(0);
  await button(picker, 'Готово').click();
  await expect(picker).toHaveCount(0);
  // Confirming an untouched picker leaves the stored values alone, though it could not show them.
  await expect(page.getByTestId('soon')).toHaveText('1440, 60');

  // The form has long received the fitted reminders, and has re-rendered since.
  await expect(page.getByTestId('own')).toContainText('Форма слышала: fitted 10.');

  const inherited = page.getByTestId('inherited');
  await expectSelected(button(inherited, 'За 10 мин'));
  // The new reminder joins the inherited one instead of replacing it, so the form hears both 0 and
  // 10.
  await button(inherited, 'В момент').click();
  await expect(inherited).toContainText('Форма слышала: picked 0+10.');
});

test('a reminder disappears once its time passes, and “today” updates after a night asleep', async ({
  page,
}) => {
  await openSection(page, 'recordForm');
  await button(page, /^среда, 5 марта, сегодня/).click();
  await button(page, '13:00').click();
  await stopTime(page);
  // Ten minutes before 13:00 is 12:50:00, still ten seconds away.
  await wakeAt(page, '2025-03-05T12:49:50+03:00');
  await expectSelected(button(page, 'За 10 мин'));
  // Reaches 12:50:00 exactly. The reminder goes at that moment, and the choice falls to «В
  // момент».
  await page.clock.runFor(10_000);
  await expect(button(page, 'За 10 мин')).toHaveCount(0);
  await expectSelected(button(page, 'В момент'));

  // The clock jumps over midnight without running, so no timer can have updated «сегодня».
  await wakeAt(page, '2025-03-06T07:00:00+03:00');
  await expect(button(page, /^четверг, 6 марта, сегодня/)).toBeVisible();
});

test('a tap on the label of a text field focuses the field', async ({ page }) => {
  await openSection(page, 'textField');
  // The visible label differs from the field's accessible name, so the test presses one and looks
  // for the other.
  await page.getByText('Что не так').click();
  await expect(page.getByLabel('Заметка для Тамиро')).toBeFocused();
});
