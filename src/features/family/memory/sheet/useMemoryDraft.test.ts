/*
 * Checks how long the words in a sheet live through closing, sending and failure. The hook runs on
 * a test screen: `leave` plays the part of closing the sheet, and `begun` opens another one to see
 * which text it starts with. Promises settled by hand hold a request open, so the state in between
 * can be checked.
 */
import { QueryClient } from '@tanstack/react-query';
import { dropOtherDrafts } from '@/data/stores/drafts';
import { openScreen } from '@/data/testing/openScreen';
import { sampleMemory } from '../sampleMemory';
import type { MemorySheetTarget } from './memoryDraft';
import { useMemoryDraft } from './useMemoryDraft';

const NEW: MemorySheetTarget = { mode: 'create' };
const EDIT: MemorySheetTarget = { mode: 'edit', item: sampleMemory({ text: 'Аллергия на орехи' }) };

// Kept drafts outlive the screen that wrote them, so words from one test could otherwise turn up
// in the next.
beforeEach(() => dropOtherDrafts('somebody else'));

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
  // Drafts are kept by subject, so one about the family doesn't appear in a sheet opened for a
  // member.
  expect(begun({ mode: 'create', subjectMemberId: 'leva' })).toBe('');

  const answer = Promise.withResolvers<void>();
  const sending = open(NEW).now.handOver(() => answer.promise);
  // While the request is pending, the draft is out of the store and a new sheet starts empty.
  expect(begun(NEW)).toBe('');
  answer.reject(new Error('Сбой'));
  await expect(sending).rejects.toThrow('Сбой');
  expect(begun(NEW)).toBe('Код 7314');
});

test('a new item that couldn’t be saved waits until the next one has been sent', async () => {
  const answer = Promise.withResolvers<void>();
  const first = open(NEW);
  first.now.change({ text: 'Аллергия на пенициллин' });
  // `handOver` sends the draft of the render it belongs to, so the change has to be rendered
  // before it is called.
  await vi.waitFor(() => expect(first.now.draft.text).not.toBe(''));
  const sending = first.now.handOver(() => answer.promise);
  first.leave();

  const second = open(NEW);
  second.now.change({ text: 'Собака боится грозы' });
  // The first request fails only after the second sheet has words of its own, so the failed draft
  // is put behind them and not in front.
  answer.reject(new Error('Сбой'));
  await expect(sending).rejects.toThrow('Сбой');
  expect(begun(NEW)).toBe('Собака боится грозы');
  // Once the second item is sent, the first is at the front again.
  await second.now.handOver(async () => {});
  expect(begun(NEW)).toBe('Аллергия на пенициллин');
});

test('a correction that couldn’t be saved is in the next sheet', async () => {
  const target = { mode: 'edit', item: sampleMemory({ id: 'code', text: 'Код 7314' }) } as const;
  const sheet = open(target);
  sheet.now.change({ text: 'Код 9021' });
  await vi.waitFor(() => expect(sheet.now.draft.text).toBe('Код 9021'));
  // A correction enters the store when it is sent, not when it is typed, which is why this one is
  // found after a failure.
  const sending = sheet.now.handOver(() => Promise.reject(new Error('Сбой')));
  sheet.leave();
  await expect(sending).rejects.toThrow('Сбой');
  expect(begun(target)).toBe('Код 9021');
});

test('closing the sheet discards an unsaved correction', () => {
  const sheet = open(EDIT);
  // For an existing item, `change` touches only the state of the open sheet, and that ends with
  // it.
  sheet.now.change({ text: 'Аллергия на арахис' });
  sheet.leave();
  expect(begun(EDIT)).toBe('Аллергия на орехи');
});
