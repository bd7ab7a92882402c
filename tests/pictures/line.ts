/*
 * Describes pictures of the input line over the calendar as short scripts. Each script is a list
 * of steps, made by the small factories here, and `picture` plays them in order for a family of
 * eight. The order carries meaning: a fault comes before the sending it should strike, records
 * come before the line that offers them, and a change of size may come before or after the
 * opening.
 */
import type { Page } from '@playwright/test';
import { familyOfEight } from '../capture/familyOfEight';
import { EVENTS, lineOn, MESSAGES } from '../capture/line';
import type { FamilyService } from '../familyService';
import { keepSession } from '../people';
import type { Picture } from './picture';

type Step = (
  line: ReturnType<typeof lineOn>,
  page: Page,
  service: FamilyService,
) => Promise<unknown>;

const DAY_MS = 24 * 60 * 60_000;
const EVERYBODY = 'Анна, Костя, Лёва, Лиза, Екатерина, Максимилиан, Вера и Игорь';
/**
 * The names take 61 characters, the space one and the four repeats 188. These 250 are cut to 200,
 * so the title ends in the middle of the phrase.
 */
const LONGEST_TITLE =
  `${EVERYBODY} ${'едут к бабушке на дачу с ночёвкой и шашлыками, '.repeat(4)}`.slice(0, 200);
const CROWDED = `каждый понедельник в 18:30 ${LONGEST_TITLE}`;
const ANOTHER_YEAR = '30.12.2024 в 12:30 Максимилиан и Екатерина каток';

function picture(name: string, ...steps: Step[]): Picture {
  return {
    name: `line: ${name}`,
    route: '/calendar',
    before: async (page, service) => keepSession(page, await familyOfEight(service)),
    async after(page, service) {
      // Each step is awaited before the next starts, as later steps rely on what earlier ones left
      // on the page.
      for (const step of steps) await step(lineOn(page), page, service);
    },
  };
}

/**
 * Without a text the line is only opened. The remembered picture uses this after closing, to show
 * what the line has kept.
 */
const open =
  (text?: string): Step =>
  (line) =>
    line.open(text);
const press =
  (...names: string[]): Step =>
  (line) =>
    line.press(...names);
/**
 * Doesn't wait for the outcome, so the same step serves records that are filed, stalled or
 * refused.
 */
const send: Step = (line) => line.field.press('Enter');
const close: Step = (line) => line.close();

/**
 * Placed before `open`, the line is laid out in the small window from the start; placed last, as
 * in the crowded picture over a keyboard, fields that are already open have to shrink.
 */
const sized =
  (width: number, height: number): Step =>
  (_line, page) =>
    page.setViewportSize({ width, height });
const narrow = sized(320, 640);
/** The size that an open keyboard leaves. */
const keyboard = sized(390, 520);

/**
 * Limited to `POST`, so the calendar can still read its records while sending fails.
 */
const spoil =
  (path: string, fault: object): Step =>
  (_line, _page, service) =>
    service.spoil({ path, method: 'POST', ...fault });

const habits: Step = async (_line, _page, { client }) => {
  const token = await client.signIn();
  const titles = ['Шахматы', 'Логопед', 'Английский с Маргаритой Константиновной в библиотеке'];
  // The three titles go in twice, six records in all, so that each occurs more than once.
  for (const [index, title] of [...titles, ...titles].entries()) {
    // Counts back from the real present: index 0 is one day ago and index 5 six days ago. The two
    // records of one title thus lie three days apart.
    const startsAt = new Date(Date.now() - (index + 1) * DAY_MS).toISOString();
    // The repeated digit gives each record a key of its own with 32 characters after the prefix.
    // This holds for up to ten records; index 10 would already give 64.
    const body = { requestKey: `app-${String(index).repeat(32)}`, title, startsAt };
    await client.send(`POST ${EVENTS}`, { token, body });
  }
};

/** The input line in each of its states. */
export const composerPictures: Picture[] = [
  picture('empty', open()),
  picture('empty and narrow', narrow, open()),
  picture('frequent records', habits, open()),
  picture('event', open('завтра в 10 врач')),
  picture('all day', open('послезавтра день рождения Веры')),
  picture('another year', open(ANOTHER_YEAR)),
  picture('fields of another year', open(ANOTHER_YEAR), press('Изменить')),
  picture('series', open('по воскресеньям в 20:00 футбол Льва')),
  picture('series and narrow', narrow, open('по воскресеньям в 20:00 тренировка Льва')),
  picture('task', open('позвонить в школу')),
  picture('purchases', open('купить молоко, хлеб и яйца')),
  picture('question', open('что у нас завтра?')),
  picture('edit request', open('перенеси футбол на пятницу')),
  picture('fields of an event', open('завтра в 10 врач с Лизой'), press('Изменить')),
  picture('fields of a task', open('Лёве полить цветы'), press('Изменить')),
  picture('fields over a keyboard', keyboard, open('завтра в 10 врач'), press('Изменить')),
  picture('crowded', open(CROWDED)),
  picture('crowded fields', open(CROWDED), press('Изменить')),
  picture('crowded over a keyboard', open(CROWDED), press('Изменить'), keyboard),
  picture('crowded and narrow', narrow, open(CROWDED)),
  picture('remembered', open('завтра в 10 врач'), close, open()),
  picture('not enough', open('купить'), send),
  picture('under way', spoil(EVENTS, { connection: 'stall' }), open('завтра в 10 врач'), send),
  picture(
    'no connection',
    spoil(EVENTS, { connection: 'drop', times: null }),
    open('завтра в 10 врач'),
    send,
  ),
  picture(
    'question refused',
    spoil(MESSAGES, { status: 429, message: 'Слишком много сообщений — подожди минуту' }),
    open('что у нас завтра?'),
    send,
  ),
  picture('filed', open('завтра в 10 врач'), send),
  picture('filed in another year', open(ANOTHER_YEAR), send),
];
