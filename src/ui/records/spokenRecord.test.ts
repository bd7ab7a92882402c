/*
 * Pins the exact wording and order of a row's spoken label: title, time, details, people, stars,
 * marks.
 */
import { expect, test } from 'vitest';
import { sampleEntry } from '@/time/sampleEntry';
import { spokenRecord } from './spokenRecord';

const [lev, anna] = [{ name: 'Лев' }, { name: 'Анна' }];
/**
 * Both traits at once, to fix the order of their words.
 */
const marks = sampleEntry({ seriesId: 'swimming', visibility: 'PRIVATE' });

// «Весь день · Дача» is split in two, so the separate «Дача» adds nothing. Empty, null and false
// parts and zero stars leave no stray comma.
test.each<[Parameters<typeof spokenRecord>[0], string]>([
  [{ title: 'Хлеб' }, 'Хлеб'],
  [
    { title: 'Врач', when: ['10:00', 'до 11:00'], details: ['накладка', 'Лесная'], people: [lev] },
    'Врач, 10:00, до 11:00, накладка, Лесная, Лев',
  ],
  [
    { title: 'Каникулы', when: '', details: ['Весь день · Дача', 'Дача'], people: [lev, anna] },
    'Каникулы, Весь день, Дача, Лев, Анна',
  ],
  [
    { title: 'Посуда', when: 'завтра в 18:30', details: null, stars: 3, marks },
    'Посуда, завтра в 18:30, 3 звезды, повторяется, личное',
  ],
  [{ title: 'Купить · подарить', details: false, stars: 0 }, 'Купить, подарить'],
])('%j is read out as «%s»', (told, spoken) => {
  expect(spokenRecord(told)).toBe(spoken);
});
