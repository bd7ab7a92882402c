/*
 * Derives every record from its index, so the list is the same on each load. Done records are
 * always tasks: 7 and 28 both leave 7 when divided by 21, and so 1 when divided by 3.
 */
import { people } from './people';

const TITLES = [
  'Плавание',
  'Забрать Льва из музыкальной школы',
  'Врач',
  'День рождения бабушки Константина Вячеславовича',
  'Купить корм коту',
];

/** A thousand records, every third one a task. */
export const longDay = Array.from({ length: 1000 }, (_, index) => ({
  id: String(index),
  isTask: index % 3 === 1,
  done: index % 21 === 7,
  time: `${8 + (index % 12)}:${index % 2 ? '30' : '00'}`,
  title: `${TITLES[index % TITLES.length]}, ${index + 1}`,
  people: people.slice(0, index % 5),
  seriesId: index % 3 === 0 ? 'series' : undefined,
  visibility: index % 4 === 0 ? ('PRIVATE' as const) : ('FAMILY' as const),
}));

export type DayRecord = (typeof longDay)[number];
