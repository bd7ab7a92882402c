/*
 * Checks what a draft becomes on its way to the service: toldIn for new items, then toldIn and
 * memoryPatch together for corrections. Each row lists only the fields typed over the draft that
 * draftOf gives.
 */
import { sampleMemory } from '../sampleMemory';
import { draftOf, type MemoryDraft, memoryPatch, toldIn } from './memoryDraft';

// Null marks a draft that can't be saved: a blank text, or a person without a name. In the last
// row, a name left over from another kind is dropped for a fact.
test.each<[Partial<MemoryDraft>, object | null]>([
  [{ text: ' \n ' }, null],
  [{ kind: 'PERSON', label: '  ', text: 'Тренер' }, null],
  [
    { kind: 'PLACE', label: ' Дача ', text: 'Ключ у соседа\n' },
    { kind: 'PLACE', label: 'Дача', text: 'Ключ у соседа' },
  ],
  [
    { label: 'Осталось от человека', text: 'Левша' },
    { kind: 'FACT', label: null, text: 'Левша' },
  ],
])('a new item typed as %j is sent as %j', (typed, told) => {
  const draft = { ...draftOf({ mode: 'create', subjectMemberId: 'leva' }, 'PRIVATE'), ...typed };
  // The subject and visibility are the same in each row, so they are added here and not repeated
  // in the table.
  expect(toldIn(draft)).toEqual(
    told && { ...told, subjectMemberId: 'leva', visibility: 'PRIVATE' },
  );
});

const item = sampleMemory({
  kind: 'PERSON',
  label: 'Олег',
  text: 'Тренер',
  subjectMemberId: 'leva',
});

test.each<[Partial<MemoryDraft>, object | null]>([
  [{ text: ' Тренер \n', label: 'Олег ' }, null],
  [{ label: 'Олег Петрович ' }, { label: 'Олег Петрович' }],
  [{ subjectMemberId: null }, { subjectMemberId: null }],
  [
    { text: 'Врач', visibility: 'PRIVATE' },
    { text: 'Врач', visibility: 'PRIVATE' },
  ],
])('the correction %j sends %j', (typed, patch) => {
  const told = toldIn({ ...draftOf({ mode: 'edit', item }, 'PRIVATE'), ...typed });
  // Null here means that nothing differs after trimming. A draft that can't be saved gives
  // 'refused', so the two can't be confused.
  expect(told ? memoryPatch(told, [item]) : 'refused').toEqual(patch);
});
