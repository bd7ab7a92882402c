/*
 * Checks which chores a child is offered: past rewarded ones first, then the defaults, four in
 * total.
 */
import { sampleEntry } from '@/time/sampleEntry';
import { choreTemplates } from './choreTemplates';

const family = [
  { id: 'leva', displayName: 'Лёва', aliases: [] },
  { id: 'liza', displayName: 'Лиза', aliases: [] },
];
const chore = (title: string, rewardStars: number | null, day: number, done = true) =>
  sampleEntry({
    recordType: 'TASK',
    title,
    rewardStars,
    participantIds: ['leva'],
    createdAt: `2026-04-0${day}T09:00:00.000Z`,
    completedAt: done ? `2026-04-0${day}T10:00:00.000Z` : null,
  });
const offered = (tasks: ReturnType<typeof chore>[]) =>
  choreTemplates(tasks, 'leva', family).map(({ title, stars }) => `${title} ${stars}`);

test('a new family is offered the default chores', () => {
  expect(offered([])).toEqual([
    'Убрать комнату 2',
    'Сделать уроки 2',
    'Вынести мусор 1',
    'Почистить зубы 1',
  ]);
});

test('chores given before come first, with their latest stars, without duplicates and those of other children', () => {
  // All of these list Лёва as participant, so only «Лизе» in its title rules out the last one. The
  // unfinished homework also blocks the default chore of that name.
  const tasks = [
    chore(' вынести мусор ', 5, 4),
    chore('Вынести мусор', 3, 2),
    chore('Лёве полить цветы', 1, 3),
    chore('Просто дело', null, 5),
    chore('Сделать уроки', null, 5, false),
    chore('Лизе собрать игрушки', 1, 5),
  ];
  // «Вынести мусор» was given twice, so it leads, with the 5 stars of day 4 and not the 3 of day
  // 2.
  expect(offered(tasks)).toEqual([
    'вынести мусор 5',
    'Лёве полить цветы 1',
    'Убрать комнату 2',
    'Почистить зубы 1',
  ]);
});
