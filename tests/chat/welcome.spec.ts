/*
 * Checks the empty chat of a first visit: the demo that types example phrases, the button that
 * puts a phrase into the field, and the suggestions. Motion is switched on for these tests, since
 * the demo is an animation. The clock runs at first, stands still while one frame of the typing is
 * checked, and must run again before the suggestions are pressed.
 */
import { stopTime } from '../stopTime';
import { inList, saidIn } from './dock';
import { expect, test } from './room';

test.use({ reducedMotion: 'no-preference' });

const SERIES = 'Каждую субботу в 11 бассейн у Льва';

test('the first visit: a demo types itself, and its phrase can be tried', async ({
  room,
  page,
}) => {
  await room.open();
  await expect(page.getByText('Доброе утро, Анна')).toBeVisible();
  await expect(room.field).not.toBeFocused();
  await expect(room.button('Что завтра?')).toHaveCount(0);
  const dot = (number: number) => page.getByRole('tab', { name: `Пример ${number}` });

  await dot(4).click();
  await expect(page.getByText('«Код домофона у бабушки — 7314»')).toBeVisible();
  await expect(page.getByText('Код домофона · 7314')).toBeVisible();
  // Nothing is pressed here: the demo itself has to go on from example 4 to example 1.
  await expect(dot(1)).toHaveAttribute('aria-selected', 'true', { timeout: 15_000 });

  await stopTime(page);
  await dot(2).press('Enter');
  // The stopped clock holds the typing before its first letter, while the accessible name already
  // has the whole phrase.
  await expect(page.getByRole('group', { name: SERIES })).toHaveText('«|');
  await room.button(`Попробовать: ${SERIES}`).press('Enter');
  await expect(room.field).toHaveValue(SERIES);
  await expect(room.field).toBeFocused();
  await expect(room.field).toHaveJSProperty('scrollLeft', 0);

  await page.clock.resume();
  await room.press('Список покупок. Продиктуй — разложу');
  await expect(room.field).toHaveValue('Купить ');
  await room.press('Что на выходных?. Загляну в календарь');
  await expect(inList(room, 'Что у нас на выходных?')).toBeVisible();
  await expect(page.getByText('Что запишем?')).toHaveCount(0);
  // The earlier suggestion just filled in «Купить », so the question is the one message sent.
  await expect.poll(() => saidIn(room)).toEqual(['Что у нас на выходных?']);
});
