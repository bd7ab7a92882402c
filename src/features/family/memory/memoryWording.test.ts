/*
 * Checks the captions under remembered items and the summary line on the family card. Dates are
 * compared as calendar days in the given time zone, not as elapsed hours.
 */
import type { MemoryItem } from '@/contracts/memory';
import { memoryHubSub, memoryMeta, memoryMetaContext } from './memoryWording';
import { sampleMemory } from './sampleMemory';

const members = [
  { id: 'anna', displayName: 'Анна', colorKey: 0 },
  { id: 'kostya', displayName: 'папа Костя', colorKey: 1 },
];
// 23:59 on 3 March in Vladivostok.
const now = new Date('2025-03-03T13:59:00Z');

// 14:30 UTC on 2 March is 00:30 on 3 March in Vladivostok, hence today; 13:59 UTC is 23:59 on the
// 2nd, hence yesterday. An unknown or null author is left out, and the caption's first letter is
// still a capital.
test.each<[Partial<MemoryItem>, string]>([
  [{ createdAt: '2025-03-02T14:30:00Z' }, 'Ты · сегодня'],
  [{ createdAt: '2025-03-02T13:59:00Z' }, 'Ты · вчера'],
  [{ authorMemberId: 'kostya', createdAt: '2025-03-01T06:00:00Z' }, 'Папа Костя · 1 мар'],
  [{ source: 'CALENDAR' }, 'По календарю · сегодня'],
  [{ authorMemberId: 'gone' }, 'Сегодня'],
  [{ authorMemberId: null, createdAt: '2024-05-12T06:00:00Z' }, '12 мая 2024'],
])('the caption of %j: %s', (item, caption) => {
  const context = memoryMetaContext(members, { id: 'anna' }, now, 'Asia/Vladivostok');
  expect(memoryMeta(sampleMemory(item), context)).toBe(caption);
});

// 3, 11 and 21 take three different Russian plural forms.
test.each([
  [undefined, 'Привычки, люди, места'],
  [0, 'Скажи «запомни, что у Льва 34-й размер обуви» — Тамиро учтёт в ответах'],
  [3, '3 сведения · привычки, люди, места'],
  [11, '11 сведений · привычки, люди, места'],
  [21, '21 сведение · привычки, люди, места'],
])('the card of %s items says «%s»', (count, subtitle) => {
  expect(memoryHubSub(count)).toBe(subtitle);
});
