/*
 * Describes the toast that answers a message, from queued to added. A scene gives the text to send
 * and the text to wait for. `first` can change how the service behaves before the message goes
 * out, and `next` goes on from the toast that has appeared.
 */
import { expect, type Page } from '@playwright/test';
import { lineOn, MESSAGES } from '../capture/line';
import { ACTIONS, NEVER_MS, say, thinkFor } from '../capture/talk';
import type { FamilyService } from '../familyService';
import { holdAnswers } from '../holdAnswers';
import { signInAt } from '../people';
import { stopTime } from '../stopTime';
import type { Picture } from './picture';

const QUESTION = 'что у нас завтра?';
const TWO_RECORDS =
  'Как обычно, большое собрание о выпускном и поездке всего класса в Санкт-Петербург завтра в 18:30; хор в пятницу';

type Scene = {
  text: string;
  /** The text for which the scenario waits before `next`. */
  shows: string;
  first?: (service: FamilyService) => Promise<unknown>;
  next?: (page: Page) => Promise<unknown>;
};

const picture = (name: string, { text, shows, first, next }: Scene): Picture => ({
  name: `toast: ${name}`,
  route: '/today',
  before: signInAt,
  async after(page, service) {
    // The thinking time is set to 0 before `first` runs, so a scene can replace it: `waiting` sets
    // `NEVER_MS` and keeps its toast.
    await thinkFor(service, 0);
    await first?.(service);
    await say(lineOn(page), text);
    // Looks inside the toast only, so the same words elsewhere on the page don't end the wait.
    await page.getByTestId('capture-toast').getByText(shows).waitFor();
    await next?.(page);
  },
});

const waiting: Scene = {
  text: QUESTION,
  first: (service) => thinkFor(service, NEVER_MS),
  shows: 'Тамиро разбирает',
};
const card: Scene = { text: TWO_RECORDS, shows: 'Добавить' };

async function beginAdding(page: Page) {
  // The answers have to be held before the tap, or the adding could be over before the screenshot.
  await holdAnswers(page, ACTIONS);
  await lineOn(page).press('Добавить');
}

/** Stops the clock, or the toast would close before the screenshot. */
async function add(page: Page) {
  await stopTime(page);
  // Sends the event directly, without the checks of an ordinary click, which wait until the
  // element stands still.
  await lineOn(page).button('Добавить').dispatchEvent('click');
  // The page's clock is stopped, so an attempt moves it by 20 ms and then looks for the text for
  // up to 100 ms. Such small steps reach the text without running far past it into the closing of
  // the toast. The attempts end after 10 seconds.
  await expect(async () => {
    await page.clock.runFor(20);
    await expect(page.getByText('Добавил в календарь')).toBeVisible({ timeout: 100 });
  }).toPass({ timeout: 10_000 });
}

/** The toast that follows a message to Тамиро, in each of its states. */
export const toastPictures: Picture[] = [
  picture('queued', {
    text: QUESTION,
    // The dropped connection lasts beyond the first try, so the message stays in the queue.
    first: (service) => service.spoil({ path: MESSAGES, connection: 'drop', times: null }),
    shows: 'Отправлю',
  }),
  picture('waiting', waiting),
  picture('late', { ...waiting, next: (page) => page.clock.fastForward(30_000) }),
  picture('answer', { text: QUESTION, shows: 'Ответ готов' }),
  picture('question', { text: 'Как обычно, зарядка по будням в 8', shows: 'Ответить' }),
  picture('card', card),
  picture('adding', { ...card, next: beginAdding }),
  picture('added', { ...card, next: add }),
];
