/*
 * Checks how a newer list is merged into rows that are being held in place: ticks wait, while new,
 * renamed and deleted purchases show at once.
 */
import type { Purchase } from '@/contracts/lists';
import { purchaseRows } from './purchaseRows';

const AT = '2025-03-03T06:00:00.000Z';

const purchase = (title: string, boughtAt: string | null = null): Purchase => ({
  id: title,
  title,
  details: null,
  boughtAt,
  authorMemberId: null,
  visibility: 'FAMILY',
  createdAt: AT,
});

/**
 * Settled and placed are the same list here, so a difference can come only from latest.
 */
const still = (placed: Purchase[]) => ({
  placed,
  settled: placed,
  boughtCount: 0,
  shopping: false,
});

test('while the rows keep their places, only ticks wait', () => {
  const [bread, milk, soap] = [purchase('bread'), purchase('milk'), purchase('soap', AT)];
  // Chips are read as their joined ids and other rows as their key, so one array shows both order
  // and grouping.
  const read = (latest: Purchase[]) =>
    purchaseRows({ ...still([bread, milk, soap]), latest }).map((row) =>
      row.kind === 'chips' ? row.purchases.map(({ id }) => id).join() : row.key,
    );
  // Bread is already bought in the latest list but keeps its row. Soap was bought before, so it is
  // the one chip under the header.
  expect(read([purchase('bread', AT), milk, soap])).toEqual(['bread', 'milk', 'bought', 'soap']);
  expect(read([purchase('tea'), bread, milk, soap])).toContain('tea');
  const renamed = { ...milk, title: 'kefir' };
  const rows = { ...still([bread, milk]), latest: [bread, renamed] };
  expect(purchaseRows(rows)).toContainEqual(expect.objectContaining({ purchase: renamed }));
  // Cleared, though the tick is still held back.
  expect(read([milk])).toEqual(['milk']);
});
