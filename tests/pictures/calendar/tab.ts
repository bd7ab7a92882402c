/*
 * Describes the calendar tab in its month and week views, from empty to overfull, loading and
 * failed. The `picture` helper turns a scene into a route, a sign-in at a given time, an optional
 * `first` step that fills or spoils the service, and a row of presses in the tab. A scene is ready
 * once its `shows` value is found on the page, so that value has to belong to the state wanted.
 */
import type { Page } from '@playwright/test';
import { busyYear, showRecords } from '../../calendar/busyYear';
import { calendarOn, ordinaryMarch } from '../../calendar/tab';
import { EVENTS } from '../../capture/line';
import type { FamilyService } from '../../familyService';
import { removeLiza, signInAt } from '../../people';
import type { Fault } from '../../serviceSwitches';
import type { Picture } from '../picture';

type Step = (page: Page, service: FamilyService) => Promise<unknown>;
/**
 * `day` goes into the route, while `now` is handed to the sign-in; the two are independent.
 * Without `press` nothing is pressed.
 */
type Scene = { day?: string; now?: string; first?: Step; press?: string[]; shows: string | RegExp };

const picture = (name: string, { day, now, first, press = [], shows }: Scene): Picture => ({
  name: `calendar tab: ${name}`,
  route: day ? `/calendar?day=${day}` : '/calendar',
  async before(page, service) {
    await signInAt(page, service, now);
    // Runs in `before`, so that records and faults are in place ahead of the presses.
    await first?.(page, service);
  },
  async after(page) {
    await calendarOn(page).press(...press);
    // The value may be an accessible label or plain text, so both are looked up. Several elements
    // can match, and `waitFor` rejects an ambiguous locator; `first()` prevents that.
    await page.getByLabel(shows).or(page.getByText(shows)).first().waitFor();
  },
});

const ordinary: Step = (_page, service) => ordinaryMarch(service);
const overfull: Step = async (page, service) => showRecords(page, await busyYear(service));
/**
 * `fault` is spread last, so a scene can replace the defaults; `{ status: 500 }` keeps both the
 * path and `times`.
 */
const spoiled =
  (fault: Partial<Fault>): Step =>
  (_page, service) =>
    service.spoil({ path: EVENTS, times: null, ...fault });
/**
 * The same records as `overfull`, on a viewport narrowed beforehand.
 */
const narrow: Step = async (page, service) => {
  await page.setViewportSize({ width: 320, height: 640 });
  await overfull(page, service);
};

/**
 * An array, so that more presses can follow: `[...WEEK, 'Анна']` folds the month first and then
 * picks the person.
 */
const WEEK = ['Свернуть месяц'];
const FREE = 'Свободный день';
const ADD = 'Новое событие';

/**
 * The patterns are anchored at both ends: `days on end` accepts a text like `с 07.03`, and `narrow
 * month` one like `09:00`, but neither matches inside a longer text.
 */
export const tabPictures: Picture[] = [
  picture('empty month', { shows: FREE }),
  picture('empty week', { press: WEEK, shows: FREE }),
  picture('month', { first: ordinary, shows: ADD }),
  picture('week', { first: ordinary, press: WEEK, shows: ADD }),
  picture('overfull month', { first: overfull, shows: ADD }),
  picture('overfull week', { first: overfull, press: WEEK, shows: ADD }),
  picture('a clash', { first: ordinary, day: '2025-03-04', shows: 'накладка' }),
  picture('days on end', { first: ordinary, day: '2025-03-07', press: WEEK, shows: /^с 0\d\.03$/ }),
  picture('one person', { first: ordinary, press: [...WEEK, 'Анна'], shows: ADD }),
  picture('somebody has left', {
    // The order matters: the March records are made while Лиза is still in the family, and she is
    // removed afterwards.
    first: async (_page, service) => ordinaryMarch(service).then(() => removeLiza(service)),
    day: '2025-03-27',
    shows: 'Утренник',
  }),
  picture('the last month', { day: '2025-09-30', shows: FREE }),
  picture('new year', { day: '2024-12-31', press: WEEK, shows: FREE }),
  picture('leap day', { now: '2024-02-29T20:00:00Z', shows: FREE }),
  picture('narrow month', { first: narrow, day: '2024-09-17', shows: /^\d\d:00$/ }),
  picture('narrow week', { first: narrow, press: WEEK, shows: ADD }),
  picture('loading', { first: spoiled({ connection: 'stall' }), shows: 'Загрузка' }),
  picture('failed', {
    first: spoiled({ status: 500, message: 'Что-то сломалось, уже чиним' }),
    press: WEEK,
    shows: 'Повторить',
  }),
  picture('failed month', { first: spoiled({ status: 500 }), shows: 'Записи не загрузились' }),
  picture('offline', { first: spoiled({ connection: 'drop' }), shows: 'Повторить' }),
];
