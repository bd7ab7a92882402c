import { QueryClient } from '@tanstack/react-query';
import { openScreen } from '@/data/testing/openScreen';
import { sampleMemory } from '../sampleMemory';
import type { MemorySheetTarget } from './memoryDraft';
import { useMemoryDraft } from './useMemoryDraft';

const NEW: MemorySheetTarget = { mode: 'create' };
const EDIT: MemorySheetTarget = { mode: 'edit', item: sampleMemory({ text: 'Аллергия на орехи' }) };

const open = (target: MemorySheetTarget) =>
  openScreen(new QueryClient(), () => useMemoryDraft(target, 'FAMILY'));

/** The text with which the sheet opens. */
function begun(target: MemorySheetTarget) {
  const sheet = open(target);
  sheet.leave();
  return sheet.now.draft.text;
}

test('the draft of a new item survives closing the sheet, and returns if sending fails', async () => {
  const sheet = open(NEW);
  sheet.now.change({ text: 'Код 7314' });
  sheet.leave();
  expect(begun(NEW)).toBe('Код 7314');
  expect(begun({ mode: 'create', subjectMemberId: 'leva' })).toBe('');

  const answer = Promise.withResolvers<void>();
  const sending = open(NEW).now.handOver(() => answer.promise);
  expect(begun(NEW)).toBe('');
  answer.reject(new Error('Сбой'));
  await expect(sending).rejects.toThrow('Сбой');
  expect(begun(NEW)).toBe('Код 7314');
});

test('closing the sheet discards an unsaved correction', () => {
  const sheet = open(EDIT);
  sheet.now.change({ text: 'Аллергия на арахис' });
  sheet.leave();
  expect(begun(EDIT)).toBe('Аллергия на орехи');
});
