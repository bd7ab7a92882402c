/*
 * Fills an already created family with records, lists, facts, prizes and stars. Most rows go
 * through the same functions as real requests, with a member as the author; prizes, the bought and
 * pinned marks and Лёва's goal are written to the store directly. Dates are counted in days from
 * the service's clock in Анна's time zone, so the data stays around "today" whenever it is filled.
 * Order matters in places: the matinee must exist before the purchase tied to it, and the bicycle
 * before it becomes a goal.
 */
import type { CreateEventRequest } from '@/contracts/calendar';
import {
  addWallDays,
  getZonedParts,
  type WallDate,
  zonedTimeToUtc,
} from '@/contracts/rules/zonedTime';
import { dayKey } from '@/time/wallDate';
import { remember } from '../family/memory';
import { addNote } from '../lists/notes';
import { addPurchase } from '../lists/purchases';
import { createRecord } from '../records/records';
import { setDone } from '../records/taskDone';
import { bookStars } from '../rewards/stars';
import type { MemberRow } from '../store/rows';
import { newId } from '../store/secrets';
import type { Service } from '../store/service';

type People = Record<'anna' | 'konstantin' | 'leva' | 'elizaveta', MemberRow>;
/**
 * Only the title is required. `repeat` is left out because `event` builds it from its weekdays
 * argument.
 */
type Wish = Partial<Omit<CreateEventRequest, 'requestKey' | 'repeat'>> & { title: string };

/** A week of a family's life, past and future, with short titles and long ones. */
export function fillDemoRecords(service: Service, people: People) {
  const { store, now } = service;
  const { anna, konstantin, leva, elizaveta } = people;
  const zone = anna.profile.timezone;
  const day = (offset: number): WallDate => addWallDays(getZonedParts(now(), zone), offset);
  // Turns wall time into a UTC instant: `at(1, 10, 30)` is tomorrow at 10:30 in the zone, and
  // `at(3)` is the midnight that begins the third day from today.
  const at = (offset: number, hour = 0, minute = 0) =>
    zonedTimeToUtc({ ...day(offset), hour, minute }, zone).toISOString();

  // The wish is spread after the defaults, so it can replace the record type, the empty start or
  // the visibility; `task` relies on this. The participants come after the wish and so always win.
  // Without weekdays nothing is spread and the record has no `repeat`; with them it repeats until
  // the 60th day from today.
  const event = (author: MemberRow, participants: MemberRow[], wish: Wish, weekdays?: number[]) =>
    createRecord(service, author, {
      recordType: 'EVENT',
      startsAt: null,
      visibility: 'FAMILY',
      ...wish,
      participantIds: participants.map(({ id }) => id),
      ...(weekdays && { repeat: { weekdays, endsOn: dayKey(day(60)), cadence: null } }),
    });
  const task = (author: MemberRow, participants: MemberRow[], wish: Wish) =>
    event(author, participants, { ...wish, recordType: 'TASK' });

  // Events
  const { weekday } = getZonedParts(now(), zone);
  // Repeats on today's weekday and the one three days on. The remainder wraps round the week: 5
  // gives 8 % 7 = 1.
  event(
    anna,
    [leva],
    {
      title: 'Бассейн',
      startsAt: at(0, 17, 30),
      endsAt: at(0, 18, 30),
      location: 'СК «Дельфин»',
      reminderOffsetsMin: [60],
    },
    [weekday, (weekday + 3) % 7],
  );
  event(anna, [anna], {
    title: 'Стоматолог',
    startsAt: at(1, 10),
    endsAt: at(1, 11),
    location: 'Лесная, 12',
    reminderOffsetsMin: [1440, 60],
  });
  event(konstantin, [konstantin, anna, leva, elizaveta], {
    title: 'Поездка к бабушке с ночёвкой и шашлыками на даче',
    startsAt: at(3),
    endsAt: at(5),
    allDay: true,
  });
  // Overlaps the dentist above from 10:30 to 11:00 tomorrow, but the two events have different
  // participants.
  event(konstantin, [konstantin], {
    title: 'Родительское собрание',
    startsAt: at(1, 10, 30),
    endsAt: at(1, 11, 30),
    location: 'Школа № 7, кабинет 214',
  });
  // The row is kept because a purchase below is tied to its id.
  const matinee = event(anna, [elizaveta, anna], {
    title: 'Утренник',
    startsAt: at(6, 9),
    endsAt: at(6, 10),
    description: 'Костюм снежинки и сменная обувь',
  });
  // The one record here that overrides the FAMILY visibility.
  event(anna, [anna], {
    title: 'Подарок Косте',
    startsAt: at(2, 19),
    visibility: 'PRIVATE',
  });

  // Tasks
  const done = (author: MemberRow, row: ReturnType<typeof task>) =>
    setDone(service, author, row, true);
  task(anna, [konstantin], { title: 'Оплатить кружок', startsAt: at(0), allDay: true });
  // Without a start the default null stays, so this task has no date.
  task(konstantin, [anna], { title: 'Записать Лизу к логопеду' });
  // Dated yesterday and left undone.
  task(anna, [anna], { title: 'Забрать заказ из пункта выдачи', startsAt: at(-1), allDay: true });
  task(anna, [leva], {
    title: 'Сделать уроки',
    startsAt: at(0),
    allDay: true,
    rewardStars: 2,
    needsCheck: true,
  });
  task(anna, [elizaveta], { title: 'Полить цветы', rewardStars: 1 });
  done(leva, task(anna, [leva], { title: 'Убрать комнату', rewardStars: 2, needsCheck: true }));
  done(konstantin, task(anna, [konstantin], { title: 'Поменять лампочку в коридоре' }));

  // Lists and memory
  for (const [title, details] of [
    ['Молоко', '2 л'],
    ['Хлеб', null],
    ['Яйца', '10 шт'],
    ['Стиральный порошок для цветного белья', null],
  ] as const) {
    addPurchase(service, anna, { title, details });
  }
  addPurchase(service, anna, { title: 'Белые колготки' }, matinee.id);
  const { purchase } = addPurchase(service, konstantin, { title: 'Сыр', details: '300 г' });
  // The same row is put back with a purchase time, today's midnight, so the list also shows
  // something bought.
  store.purchases.put({ ...purchase, boughtAt: at(0) });
  const code = addNote(service, anna, 'Код домофона у бабушки — 7314');
  store.notes.put({ ...code, pinnedAt: code.createdAt });
  addNote(service, konstantin, 'Размеры для заказа: Лёва — 146, обувь 35. Лиза — 122, обувь 30.');
  const fact = { kind: 'FACT', label: null } as const;
  remember(service, anna, { ...fact, subjectMemberId: leva.id, text: 'Аллергия на орехи' }, 'TOLD');
  remember(
    service,
    anna,
    { kind: 'PERSON', subjectMemberId: null, label: 'Мария Ивановна', text: 'Учительница Лёвы' },
    'TOLD',
  );
  const pool = { kind: 'PLACE', subjectMemberId: null, label: 'Бассейн «Дельфин»' } as const;
  for (const item of [
    { ...fact, subjectMemberId: elizaveta.id, text: 'Засыпает только с ночником' },
    { ...fact, subjectMemberId: null, text: 'По воскресеньям обедаем у бабушки' },
    { ...pool, text: 'Вход со двора, без шапочки не пускают' },
  ]) {
    remember(service, konstantin, item, 'TOLD');
  }

  // Stars and prizes
  const prize = (title: string, price: number, repeatable: boolean) =>
    store.prizes.put({
      id: newId(),
      familyId: anna.familyId,
      title,
      price,
      repeatable,
      archived: false,
    });
  prize('Мороженое', 5, true);
  prize('Час игры с папой', 8, true);
  const bicycle = prize('Велосипед', 60, false);
  // The whole row is written from the argument, so any change made to Лёва's stored row earlier in
  // this function would be overwritten here.
  store.members.put({ ...leva, goalPrizeId: bicycle.id });
  // A bonus of 12 covers either the ice cream at 5 or the game at 8, but not both, and is far from
  // the bicycle at 60. Елизавета's 4 is one short of the cheapest prize.
  bookStars(service, leva, { delta: 12, kind: 'BONUS', title: null });
  bookStars(service, elizaveta, { delta: 4, kind: 'BONUS', title: null });
}
