/*
 * Describes pictures of the list of tasks and of the sheet of a single task. The service is filled
 * first, then changed by the scene if it wants to, and the member signs in last. Since `fill` runs
 * before each scene, a scene that needs fewer tasks plans its own afterwards. `next` then drives
 * the list through `choresOn`.
 */
import type { Page } from '@playwright/test';
import type { FamilyService } from '../../familyService';
import { ADDRESS, choresOn } from '../../lists/chores';
import { askAsAnna, leaveAnnaAndLeva, signInAs, type Who } from '../../people';
import { ANY_RECORD, HOMEWORK, march, plan, TASKS } from '../../records';
import type { Fault } from '../../serviceSwitches';
import type { Picture } from '../picture';

const LONG =
  'Забрать из химчистки зимние пуховики, отвезти бабушке лекарства и не забыть про показания счётчиков';

async function fill(service: FamilyService) {
  // `plan` gives back ids in the order of the records, so the first one is the light bulb, which
  // is marked as done below. The rest vary what a row can show: a long title on an earlier day, an
  // hour, a description, a private task and one without a date.
  const [done] = await plan(service, [
    { title: 'Поменять лампочку', startsAt: march(3), allDay: true },
    { title: LONG, startsAt: march(1, 18), participantIds: ['demo-konstantin'] },
    { ...HOMEWORK, startsAt: march(3), allDay: true },
    { title: 'Оплатить кружок', startsAt: march(3, 18), description: 'До пятого числа' },
    { title: 'Выбрать подарок', startsAt: march(7), allDay: true, visibility: 'PRIVATE' },
    { title: 'Записать Лизу к логопеду' },
  ]);
  const ask = await askAsAnna(service);
  await ask(`PATCH /events/${done}`, { done: true });
}

type Scene = {
  who?: Who;
  first?: (service: FamilyService) => Promise<unknown>;
  next?: (
    chores: ReturnType<typeof choresOn>,
    service: FamilyService,
    page: Page,
  ) => Promise<unknown>;
};

const picture = (name: string, { who = 'Анна', first, next }: Scene = {}): Picture => ({
  name: `tasks: ${name}`,
  route: ADDRESS,
  async before(page, service) {
    await fill(service);
    // Comes on top of `fill`, not in its place. The empty picture therefore counts on `plan` with
    // an empty list to remove what was planned before.
    await first?.(service);
    // Signing in last means that the first load of the page already meets the scene's tasks and
    // faults.
    await signInAs(who, page, service);
  },
  after: async (page, service) => next?.(choresOn(page), service, page),
});

/**
 * `Partial<Fault>` lets a scene name only what differs, and the compiler rejects a misspelled
 * field.
 */
const spoiled = (fault: Partial<Fault>) => (service: FamilyService) =>
  service.spoil({ path: TASKS, times: null, ...fault });

const shows =
  (text: string): Scene['next'] =>
  (_chores, _service, page) =>
    page.getByText(text).waitFor();

/**
 * Shared by planting and waiting, so the message looked for is the very one the service sends.
 */
const BROKEN = { status: 500, message: 'Что-то сломалось, уже чиним' };

export const tasksPictures: Picture[] = [
  picture('full', { next: (chores) => chores.completed.waitFor() }),
  picture('empty', { first: (service) => plan(service, []), next: shows('Задач нет') }),
  picture('loading', { first: spoiled({ connection: 'stall' }) }),
  picture('failed', { first: spoiled(BROKEN), next: shows(BROKEN.message) }),
  picture('all done', {
    // One task is left, so ticking it is enough to have everything done. The scene then opens the
    // completed ones to show it.
    first: (service) => plan(service, [{ title: LONG, startsAt: march(3, 18) }]),
    async next(chores) {
      await chores.box(LONG).click();
      await chores.completed.click();
    },
  }),
  picture('offline', {
    async next(chores, service, page) {
      // The task must be on screen before the service stops, otherwise there would be no box to
      // tick. The picture then waits for the notice that it wasn't saved.
      await chores.box(LONG).waitFor();
      await service.stop();
      await chores.box(LONG).click();
      await page.getByText('не сохранилась').waitFor();
    },
  }),
  picture('sheet', { next: (chores) => chores.open(LONG) }),
  picture('sheet of a private one', { next: (chores) => chores.open('Выбрать подарок') }),
  picture('sheet with stars, refused', {
    first: leaveAnnaAndLeva,
    async next(chores, service) {
      await chores.open(HOMEWORK.title);
      // The sheet is open by now and only `PATCH` fails, so the task can be read but not moved to
      // tomorrow. The message is looked for inside the sheet, not elsewhere on the page.
      await service.spoil({ path: ANY_RECORD, method: 'PATCH', ...BROKEN });
      await chores.button('На завтра').click();
      await chores.sheet.getByText(BROKEN.message).waitFor();
    },
  }),
  picture('sheet of a child', {
    who: 'Лёва',
    // The checkbox is searched within the sheet, because the list behind it has boxes of its own.
    async next(chores) {
      await chores.open(HOMEWORK.title);
      await chores.sheet.getByRole('checkbox').click();
    },
  }),
];
