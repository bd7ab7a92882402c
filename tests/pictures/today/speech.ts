/*
 * Builds the pictures of the speech bubble on the Today tab. For each one, `says` starts from the
 * same quiet Monday with homework as its task, lets `prepare` add the one thing to be spoken
 * about, and stores the session of the member who looks at it. Once the page is open, it presses
 * the listed answers and waits for the label of the expected bubble. Preparation comes before the
 * session, so the page finds its reason to speak when it loads.
 */
import type { Page } from '@playwright/test';
import { askAnnaTo, knock } from '../../family/door';
import type { FamilyService } from '../../familyService';
import { FAMILY, keepSession } from '../../people';
import { addEvents, HOMEWORK, march } from '../../records';
import { ADDRESS } from '../../today/day';
import { comeDue, join, quietMonday } from '../../today/speech';
import type { Picture } from '../picture';

type Family = Awaited<ReturnType<typeof quietMonday>>;
/**
 * Without a scene, Анна looks at 9:00 in the viewport the test already has.
 */
type Scene = {
  who?: 'anna' | 'leva';
  hour?: number;
  width?: number;
  /** Answers to press, which lead to his next words. */
  later?: string[];
};

const says = (
  /** The label above his words. */
  tag: string,
  name: string,
  prepare: (service: FamilyService, family: Family) => Promise<unknown>,
  { who = 'anna', hour = 9, width, later = [] }: Scene = {},
): Picture => ({
  name: `speech: ${name}`,
  route: ADDRESS,
  async before(page: Page, service) {
    if (width) await page.setViewportSize({ width, height: 844 });
    const family = await quietMonday(service, [HOMEWORK]);
    await prepare(service, family);
    await keepSession(page, family[who].token, march(3, hour));
  },
  async after(page) {
    // Order matters: each answer closes one bubble and brings the next, so «Не сейчас» can be
    // pressed only after «Понятно». `exact` keeps longer button names from matching.
    for (const answer of later) {
      await page.getByRole('button', { name: answer, exact: true }).press('Enter');
    }
    // The card of a child's savings has the same label.
    await page.getByText(tag, { exact: true }).first().waitFor();
  },
});

const nothing = async () => {};
/**
 * Лёва himself marks the first planned record as done. Homework needs a check, so this leaves Анна
 * something to confirm.
 */
const report = (_service: FamilyService, { leva, ids }: Family) =>
  leva.call(`PATCH ${FAMILY}/events/${ids[0]}`, { done: true });
/**
 * Returns a `prepare` step. Fields in `more` are added to the record, so a `recordType` of `TASK`
 * makes it a task.
 */
const remind = (title: string, more: object) => (service: FamilyService) =>
  comeDue(service, [{ title, ...more }]);
/**
 * Both events start at 12:00 and get Анна as their participant by default, which is what makes
 * them clash.
 */
const collide = (service: FamilyService) =>
  addEvents(
    service,
    ['Родительское собрание', 'Стоматолог'].map((title) => ({ title, startsAt: march(3, 12) })),
  );

/** One bubble of each kind, and the longest on the narrowest phones. */
export const speechPictures = [
  says('НАПОМИНАНИЕ · 12:00', 'an event', remind('Окулист', { location: 'Лесная, 12' }), {
    hour: 11,
  }),
  says(
    'НАПОМИНАНИЕ · 12:00',
    'a task for the day',
    remind('Забрать посылку', { recordType: 'TASK' }),
    { hour: 11 },
  ),
  says('ЗАВТРА В 10:00', 'a dentist tomorrow', (service) => service.moveClock(march(3, 11)), {
    hour: 11,
  }),
  says(
    'НАПОМИНАНИЕ · 12:00',
    'a long event on a small phone',
    remind('Купить подарок бабушке на юбилей', {
      recordType: 'TASK',
      location: 'Торговый центр «Европейский», второй этаж',
    }),
    { hour: 11, width: 320 },
  ),
  says('НА ПРОВЕРКЕ', 'a chore to check', report),
  says('ПРОСЬБА', 'a wish', (_service, { wish }) => wish('Час игры с папой')),
  says('ПРОСЬБА', 'a child at the door', (service) => knock(service, 'Соня')),
  says('ПРОСЬБА', 'a child’s new phone', (service) => knock(service, 'Лёва')),
  says('ПРОСЬБА', 'she should leave', (service) => askAnnaTo(service, 'leave')),
  says('ПРОСЬБА', 'she should be a child', (service) => askAnnaTo(service, 'be a child'), {
    width: 320,
  }),
  says('КОПИЛКА', 'a prize within reach', nothing, { who: 'leva' }),
  says('НАКЛАДКА', 'a clash', collide),
  says('СЕМЬЯ', 'a new face', (service) => join(service, 'Людмила Аркадьевна')),
  says('НОВОЕ', 'news', nothing),
  says('СОВЕТ', 'the voice', nothing, { later: ['Понятно'] }),
  says('СОВЕТ', 'Telegram', nothing, { later: ['Понятно', 'Не сейчас'], width: 360 }),
];
