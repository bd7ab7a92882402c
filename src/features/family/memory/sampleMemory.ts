import type { MemoryItem } from '@/contracts/memory';

/** For tests. */
export const sampleMemory = (own: Partial<MemoryItem> = {}): MemoryItem => ({
  id: 'nuts',
  kind: 'FACT',
  subjectMemberId: null,
  label: null,
  text: 'Аллергия на орехи',
  authorMemberId: 'anna',
  visibility: 'FAMILY',
  source: 'TOLD',
  createdAt: '2025-03-03T06:00:00.000Z',
  updatedAt: '2025-03-03T06:00:00.000Z',
  ...own,
});
