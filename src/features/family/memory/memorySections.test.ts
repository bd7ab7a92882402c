/*
 * Checks how items are grouped into sections, when filter chips are offered, and which items a
 * member's card lists. All three use the same small family, with items deliberately out of section
 * order.
 */
import { memberMemory, memoryFilters, memorySections } from './memorySections';
import { sampleMemory } from './sampleMemory';

const members = [
  { id: 'anna', displayName: 'Анна' },
  { id: 'kostya', displayName: 'Костя' },
  { id: 'leva', displayName: 'Лёва' },
];
const pool = sampleMemory({ id: 'pool', kind: 'PLACE' });
const shoes = sampleMemory({ id: 'shoes', subjectMemberId: 'leva' });
/**
 * Covers the grouping rules: «teacher» is about Лёва but goes to people, and «granny» is not among
 * the members, so her item falls to the whole family. Костя has no items, so his section never
 * appears.
 */
const items = [
  pool,
  shoes,
  sampleMemory({ id: 'teacher', kind: 'PERSON', subjectMemberId: 'leva' }),
  sampleMemory({ id: 'of-one-who-left', subjectMemberId: 'granny' }),
  sampleMemory({ id: 'coffee', subjectMemberId: 'anna' }),
  sampleMemory({ id: 'keys' }),
  sampleMemory({ id: 'nuts', subjectMemberId: 'leva' }),
];

test.each([
  [
    'all',
    [
      'Анна: coffee',
      'Лёва: shoes,nuts',
      'Вся семья: of-one-who-left,keys',
      'Люди вокруг: teacher',
      'Места: pool',
    ],
  ],
  ['member:leva', ['Лёва: shoes,nuts']],
  ['people', ['Люди вокруг: teacher']],
  ['member:kostya', []],
])('sections under the filter %s', (filter, expected) => {
  const sections = memorySections(items, members, filter);
  // The template turns the array of ids into a comma-separated string, so order within a section
  // is checked too.
  expect(sections.map((one) => `${one.title}: ${one.items.map(({ id }) => id)}`)).toEqual(expected);
});

test('filter chips appear from the second section on', () => {
  // Two items but one section, so there is nothing to filter.
  expect(memoryFilters([shoes, shoes], members)).toEqual([]);
  expect(memoryFilters([pool, shoes, shoes], members)).toEqual([
    { key: 'all', label: 'Всё', count: 3 },
    { key: 'member:leva', label: 'Лёва', count: 2 },
    { key: 'places', label: 'Места', count: 1 },
  ]);
});

test("a child's card also lists the people around the child", () => {
  expect(memberMemory(items, 'leva').map(({ id }) => id)).toEqual(['shoes', 'teacher', 'nuts']);
});
