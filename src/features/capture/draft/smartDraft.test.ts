import type { FamilyMember } from '@/contracts/members';
import { DEFAULT_REWARD } from '@/data/records/taskReward';
import { createSmartDraft, type Household } from './smartDraft';

const liza = {
  id: 'liza',
  displayName: 'Лиза',
  aliases: [],
  role: 'CHILD',
} as Partial<FamilyMember>;
const household: Household = {
  me: null,
  members: new Map([['liza', liza as FamilyMember]]),
  timeZone: 'Europe/Moscow',
  usualReward: DEFAULT_REWARD,
};

test('a letter of the title leaves the rest of the ticket the same objects', () => {
  const smart = createSmartDraft(household);
  smart.write('каждую субботу в 10 с Лизой бассей');
  const before = smart.get();
  smart.write('каждую субботу в 10 с Лизой бассейн');

  expect(smart.get().draft?.title).not.toBe(before.draft?.title);
  for (const part of ['outline', 'today', 'choices', 'household'] as const) {
    expect(smart.get()[part]).toBe(before[part]);
  }
});

test('choices last until the words are erased, and a space typed first erases nothing', () => {
  const smart = createSmartDraft(household, { kind: 'task' });
  smart.setKind('event');
  smart.write(' ');
  smart.write(' бассейн');
  expect(smart.get().draft?.kind).toBe('event');

  smart.write(' ');
  expect(smart.get().draft?.kind).toBe('task');
});

test('words already typed are read again when the family changes', () => {
  const smart = createSmartDraft({ ...household, members: new Map() });
  smart.write('Лизе к врачу');
  smart.setHousehold(household);
  expect(smart.get().draft?.participantIds).toEqual(['liza']);
});
