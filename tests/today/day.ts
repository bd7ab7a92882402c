/*
 * Holds what the Today specs share: the tab's address, locators for its parts, and a seeded
 * Monday. The locators look an element up only when they are used, so todayOn may be called before
 * the page has rendered. busyMonday just writes records to the service; the caller chooses the
 * moment at which they are viewed.
 */
import type { Page } from '@playwright/test';
import type { FamilyService } from '../familyService';
import { addEvents, march, type Wish } from '../records';

export const ADDRESS = '/today';

const [ANNA, KOSTYA, LEVA, LIZA] = ['demo-anna', 'demo-konstantin', 'demo-leva', 'demo-elizaveta'];

/**
 * The extra fields are spread last, so they win over the ones set here.
 */
const task = (title: string, startsAt: string | null, more?: Partial<Wish>): Wish => ({
  recordType: 'TASK',
  title,
  startsAt,
  ...more,
});

/** The Today tab's blocks, by their accessible names. */
export function todayOn(page: Page) {
  // Exact matching concerns strings only: Playwright ignores it for a pattern, which is how tasks
  // and purchases match names with a changing count.
  const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true });
  return {
    button,
    heading: (name: string) => page.getByRole('heading', { name, exact: true }),
    tasks: button(/^Дела сегодня/),
    purchases: button(/^Купить: /),
  };
}

/** Monday, 3 March, in a busy family. */
export async function busyMonday(service: FamilyService) {
  // The meeting and the pool overlap from 17:00 to 18:00 and share a participant. The haircut on
  // the 5th lies beyond tomorrow.
  await addEvents(service, [
    task('Забрать посылку', march(2, 18)),
    { title: 'Планёрка', startsAt: march(3, 10), endsAt: march(3, 11), participantIds: [KOSTYA] },
    {
      title: 'Стоматолог',
      startsAt: march(3, 13),
      endsAt: march(3, 14),
      location: 'Лесная, 12',
      participantIds: [ANNA, LEVA],
    },
    {
      title: 'Родительское собрание в школе искусств',
      startsAt: march(3, 17),
      endsAt: march(3, 18),
      participantIds: [ANNA, KOSTYA],
    },
    {
      title: 'Бассейн',
      startsAt: march(3, 17),
      endsAt: march(3, 18),
      location: 'СК «Дельфин»',
      participantIds: [LEVA, ANNA],
      repeat: { weekdays: [1], endsOn: '2025-04-14' },
    },
    task('Оплатить кружок', march(3, 11), { participantIds: [ANNA] }),
    task('Полить цветы', march(3, 19), { participantIds: [LEVA] }),
    { title: 'Подарок Косте', startsAt: march(3, 20), visibility: 'PRIVATE' },
    {
      title: 'Каникулы',
      startsAt: march(3),
      endsAt: march(5),
      allDay: true,
      location: 'Дача',
      participantIds: [LEVA, LIZA],
    },
    { title: 'Утренник', startsAt: march(4, 9), participantIds: [LIZA, ANNA, KOSTYA, LEVA] },
    { title: 'Поезд', startsAt: march(4, 22), endsAt: march(5, 2), participantIds: [KOSTYA] },
    { title: 'Стрижка', startsAt: march(5, 10), participantIds: [LEVA] },
  ]);
}
