/*
 * Builds a table of moments, each pairing a way to fill the service with what the Today tab must
 * then show: the focused card and the text of the chores block. The Monday rows share one set of
 * records, with the chores open or done, so they differ mainly by the clock. Times are written in
 * Moscow time and kept as UTC ISO strings, so 08:00 becomes 05:00Z.
 */
import type { FamilyService } from '../familyService';
import { askAsAnna } from '../people';
import { addEvents, plan } from '../records';
import { chore } from './kidDay';

/** A clock time of a day in March 2025 in Moscow. */
const at = (day: number, time: string) =>
  new Date(`2025-03-${String(day).padStart(2, '0')}T${time}+03:00`).toISOString();

const [ANNA, LEVA, LIZA] = ['demo-anna', 'demo-leva', 'demo-elizaveta'];

/** Monday: a morning at work, the dentist with Лёва, and two chores that wait for a free moment. */
async function ordinaryMonday(service: FamilyService) {
  // Only the chores' ids are returned, because finishedMonday completes exactly these; the events
  // are added separately below.
  const ids = await plan(service, [
    { title: 'Оплатить кружок', startsAt: at(3, '15:00'), participantIds: [ANNA] },
    chore('Полить цветы', 3, { startsAt: at(3, '18:00') }),
  ]);
  await addEvents(service, [
    { title: 'Планёрка', startsAt: at(3, '10:00'), endsAt: at(3, '11:00') },
    {
      title: 'Стоматолог',
      startsAt: at(3, '13:00'),
      endsAt: at(3, '14:00'),
      location: 'Лесная, 12',
      participantIds: [LEVA, ANNA],
    },
    { title: 'Утренник', startsAt: at(4, '09:00'), participantIds: [LIZA, ANNA] },
  ]);
  return ids;
}

/**
 * With both chores done, the count goes from 0/2 to 2/2, and once the day's events are over the
 * card moves on to tomorrow.
 */
async function finishedMonday(service: FamilyService) {
  const ids = await ordinaryMonday(service);
  const ask = await askAsAnna(service);
  for (const id of ids) await ask(`PATCH /events/${id}`, { done: true });
}

type Hour = {
  name: string;
  now: string;
  /**
   * The result is unknown because one filler yields ids and another nothing; the caller just
   * awaits it.
   */
  prepare: (service: FamilyService) => Promise<unknown>;
  /** The accessible name of the card on which Тамиро stands. */
  focus: string;
  /**
   * The block's texts run together without spaces: 'Дела сегодня', '0/2', 'Оплатить кружок'.
   */
  tasks: string;
};

/** What the Today tab shows Анна at different hours. */
export const HOURS: Hour[] = [
  {
    name: 'a morning',
    now: at(3, '08:00'),
    prepare: ordinaryMonday,
    focus: 'дальше · через 2 ч: Планёрка, 10:00, Анна',
    tasks: 'Дела сегодня0/2Оплатить кружок',
  },
  {
    name: 'half an hour before an appointment',
    now: at(3, '12:35'),
    prepare: ordinaryMonday,
    focus: 'дальше · через 25 мин · пора выходить: Стоматолог, 13:00, Лесная, 12, Лёва, Анна',
    tasks: 'Дела сегодня0/2Оплатить кружок',
  },
  {
    name: 'in the middle of it',
    now: at(3, '13:20'),
    prepare: ordinaryMonday,
    focus: 'идёт · до 14:00: Стоматолог, 13:00, Лесная, 12, Лёва, Анна',
    tasks: 'Дела сегодня0/2Оплатить кружок',
  },
  {
    name: 'an afternoon with a chore forgotten',
    now: at(3, '19:00'),
    prepare: ordinaryMonday,
    focus: 'просрочено: Оплатить кружок, 15:00, Анна',
    tasks: 'Дела сегодня0/2Просрочено: 2Оплатить кружок',
  },
  {
    name: 'an evening with all done',
    now: at(3, '20:00'),
    prepare: finishedMonday,
    focus: 'завтра: Утренник, 09:00, Елизавета, Анна',
    tasks: 'Дела сегодня2/2Всё сделано',
  },
  {
    name: 'a night',
    now: at(3, '23:30'),
    prepare: finishedMonday,
    focus: 'завтра: Утренник, 09:00, Елизавета, Анна',
    tasks: 'Дела сегодня2/2Всё сделано',
  },
  {
    name: 'a free Sunday',
    now: at(9, '11:00'),
    // 9 March is a Sunday. The empty focus below tells the test to look for 'Планов нет' instead
    // of a card.
    prepare: (service) => plan(service, []),
    focus: '',
    tasks: 'Дела сегодняНа сегодня дел нет',
  },
];
