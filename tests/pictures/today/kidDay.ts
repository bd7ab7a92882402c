/*
 * Builds the pictures of a child's Today tab, each from a `Scene` and a text that proves its state
 * was reached. `picture` splits a scene in two: `before` arranges tasks, prizes and faults on the
 * service and then signs Лёва in, and `after` works on the open page and waits for the text. The
 * data must be ready before the page loads, or the picture could show the demo family's own tasks.
 */
import { signInAs } from '../../people';
import { HOMEWORK, march, plan, TASKS, type Wish } from '../../records';
import { ADDRESS } from '../../today/day';
import { chore, kidDayOn, prizesOf } from '../../today/kidDay';
import type { Picture } from '../picture';

const LONG_PRIZE = 'Поход в аквапарк всей семьёй с бабушкой, дедушкой и лучшим другом Тимофеем';

const FEW = [
  chore('Полить цветы', 3, { startsAt: march(3, 18) }),
  { ...HOMEWORK, startsAt: march(4), allDay: true },
];

const MANY = [
  ...FEW,
  chore('Заправить кровать', 1, {
    startsAt: march(3, 10),
    repeat: { weekdays: [1, 2, 3, 4, 5], endsOn: null },
  }),
  chore('Разобрать рюкзак, сложить учебники на полку и собрать форму на физкультуру', 10),
  chore('Позвонить бабушке'),
  chore('Покормить кота', 1),
];

type Scene = {
  tasks?: Wish[];
  tasksFault?: { status?: number; delayMs?: number };
  /**
   * Runs before the sign-in and changes prizes through the service, while `next` runs on the
   * loaded page and presses things as the child would.
   */
  first?: (prizes: Awaited<ReturnType<typeof prizesOf>>) => Promise<unknown>;
  next?: (day: ReturnType<typeof kidDayOn>) => Promise<unknown>;
  narrow?: boolean;
};

const picture = (
  name: string,
  shows: string,
  { tasks = FEW, tasksFault, first, next, narrow }: Scene,
): Picture => ({
  name: `child's day: ${name}`,
  route: ADDRESS,
  async before(page, service) {
    await plan(service, tasks);
    await first?.(await prizesOf(service));
    // Set after `plan`, which reads the task list itself: a fault hits one request by default and
    // could be used up there.
    if (tasksFault) await service.spoil({ path: TASKS, ...tasksFault });
    await signInAs('Лёва', page, service);
    // A high viewport, since his goal is below his tasks.
    await page.setViewportSize({ width: narrow ? 320 : 390, height: 1200 });
  },
  async after(page) {
    await next?.(kidDayOn(page));
    await page.getByText(shows).waitFor();
  },
});

const saveForLongPrize: Scene['first'] = async (prizes) => {
  await prizes.add(LONG_PRIZE, 10);
  await prizes.saveFor(LONG_PRIZE);
};

export const kidDayPictures: Picture[] = [
  picture('full', 'в «Делах»', { tasks: MANY }),
  picture('enough stars, narrow', 'Хватает!', {
    tasks: MANY,
    first: saveForLongPrize,
    narrow: true,
  }),
  picture('waiting for the adults', 'ждём ответа', {
    first: saveForLongPrize,
    async next(day) {
      // Homework has `needsCheck`, so ticking it leaves it with the adults.
      await day.box(HOMEWORK.title).click();
      await day.want.click();
    },
  }),
  picture('a prize won', 'Выбери следующий приз', {
    async first(prizes) {
      await prizes.give('Мороженое');
      await prizes.saveFor(null);
    },
  }),
  picture('no tasks, no goal', 'на который копишь', {
    tasks: [],
    first: (prizes) => prizes.saveFor(null),
  }),
  picture('tasks on their way', 'КОПИЛКА', { tasksFault: { delayMs: 30_000 } }),
  picture('tasks did not come', 'Не получилось загрузить', { tasksFault: { status: 500 } }),
];
