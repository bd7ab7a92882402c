/*
 * Drives the draft store as the composer does, with text, taps and edits in turn, and checks the
 * draft that comes out. A draft is worked out anew from the text and the choices at every change,
 * so the cases are about which choices outlast new words and which give way to them. The order of
 * steps matters: the same taps on other words, or before other words, give another result. Cases
 * that depend on the date run on a fixed clock.
 */
import type { FamilyMember } from '@/contracts/members';
import { DEFAULT_REWARD } from '@/data/records/taskReward';
import { wallWeekday } from '@/time/wallDate';
import { dayPicked, repeatPicked } from '../phrase/edits';
import { createSmartDraft, type Household, type SmartDraft } from './smartDraft';

const liza = {
  id: 'liza',
  displayName: 'Лиза',
  aliases: [],
  role: 'CHILD',
} as Partial<FamilyMember>;
/**
 * Without `me` there is no default visibility and no own id, so tests that need either put in
 * their own `me`.
 */
const household: Household = {
  me: null,
  members: new Map([['liza', liza as FamilyMember]]),
  timeZone: 'Europe/Moscow',
  usualReward: DEFAULT_REWARD,
  secrets: () => [],
};

test('typing in the title keeps the identity of all other parts of the state', () => {
  const smart = createSmartDraft(household);
  smart.write('каждую субботу в 10 с Лизой бассей');
  const before = smart.get();
  // One more letter changes the title and nothing else. The store merges the new state into the
  // old one with replaceEqualDeep, so parts with equal content stay the same objects.
  smart.write('каждую субботу в 10 с Лизой бассейн');

  expect(smart.get().draft?.title).not.toBe(before.draft?.title);
  for (const part of ['outline', 'today', 'choices', 'household'] as const) {
    // Compares by identity, not by content: a fresh but equal object would re-render whatever
    // reads that part.
    expect(smart.get()[part]).toBe(before[part]);
  }
});

/** A tap on the lock, on the kind until it is a task, or on a person. */
type Tap = 'lock' | 'task' | 'liza' | 'anna';

// The columns are the words, the default visibility, the taps, and then the expected lock and
// participants. A second tap on a person takes back the first, and the lock returns with it: «врач
// завтра в 15», private by default, is open with Лиза after one tap and private with nobody after
// two.
test.each<[string, FamilyMember['defaultRecordVisibility'], Tap[], boolean, string[]]>([
  // Added by mistake, and taken off again.
  ['врач завтра в 15', 'PRIVATE', ['liza'], false, ['liza']],
  ['врач завтра в 15', 'PRIVATE', ['liza', 'liza'], true, []],
  ['врач завтра в 15, только для меня', 'FAMILY', ['liza'], false, ['liza']],
  ['врач завтра в 15, только для меня', 'FAMILY', ['liza', 'liza'], true, []],
  ['врач завтра в 15', 'FAMILY', ['lock', 'liza'], false, ['anna', 'liza']],
  ['врач завтра в 15', 'FAMILY', ['lock', 'liza', 'liza'], true, ['anna']],
  ['врач завтра в 15', 'FAMILY', ['lock', 'liza', 'lock'], true, ['anna']],
  // It is about her.
  ['утренник у Лизы завтра в 15', 'PRIVATE', ['liza'], true, []],
  ['утренник у Лизы завтра в 15', 'PRIVATE', ['liza', 'liza'], true, ['liza']],
  ['утренник у Лизы завтра в 15', 'PRIVATE', ['liza', 'anna'], true, ['anna']],
  ['утренник у Лизы завтра в 15', 'PRIVATE', ['task'], true, []],
  ['утренник у Лизы завтра в 15', 'PRIVATE', ['lock'], false, ['liza']],
  // It is for her, not with her.
  ['подарок Лизе завтра в 15', 'PRIVATE', [], true, []],
  // She has to do it.
  ['Лиза к врачу завтра в 15', 'PRIVATE', ['task'], false, ['liza']],
  ['Лиза к врачу завтра в 15', 'PRIVATE', ['liza', 'liza', 'task'], false, ['liza']],
  ['Лиза к врачу завтра в 15', 'PRIVATE', ['task', 'liza'], true, []],
  ['Лиза к врачу завтра в 15', 'PRIVATE', ['task', 'liza', 'liza'], false, ['liza']],
])('«%s», by default %s, after taps on %j', (words, byDefault, taps, onlyMine, people) => {
  const me = { id: 'anna', role: 'ADULT', defaultRecordVisibility: byDefault } as FamilyMember;
  const smart = createSmartDraft({ ...household, me });
  smart.write(words);
  for (const tap of taps) {
    if (tap === 'task') smart.setKind('task');
    else if (tap === 'lock') smart.setOnlyMine(!smart.get().draft?.onlyMine);
    else smart.toggleMember(tap);
  }
  const { draft } = smart.get();
  expect([draft?.onlyMine, draft?.participantIds]).toEqual([onlyMine, people]);
});

test('a wish for privacy that is typed after a tap on somebody hides the record', () => {
  const smart = createSmartDraft(household);
  smart.write('врач завтра');
  smart.setOnlyMine(true);
  smart.toggleMember('liza');
  expect(smart.get().draft).toMatchObject({ onlyMine: false, participantIds: ['liza'] });
  // The new words ask for privacy and the old ones didn't, while the record is shown to Лиза. So
  // write drops the choice made by hand, and the phrase decides.
  smart.write('врач завтра, Лизе не сказала');
  expect(smart.get().draft).toMatchObject({ onlyMine: true, participantIds: [] });
  smart.setOnlyMine(false);
  // The text before this one asked for privacy too, so it is no new wish, and the lock switched
  // off by hand stays off.
  smart.write('врач завтра, Лизе не сказала!');
  expect(smart.get().draft?.onlyMine).toBe(false);
});

test('choices are reset when the text is erased, but not by a leading space', () => {
  const smart = createSmartDraft(household, { kind: 'task' });
  smart.setKind('event');
  // The text was empty before, so nothing has been erased and the chosen kind stays.
  smart.write(' ');
  smart.write(' бассейн');
  expect(smart.get().draft?.kind).toBe('event');

  // Now there were words to erase, so the choices go back to those of the preset, and the kind is
  // a task again.
  smart.write(' ');
  expect(smart.get().draft?.kind).toBe('task');
});

test('the place and the note survive new text; a cleared title is read from it again', () => {
  const smart = createSmartDraft(household);
  smart.write('врач завтра');
  smart.edit({ title: '', location: 'Поликлиника', note: 'Взять полис' });
  expect(smart.get().draft?.title).toBe('');
  // An empty title holds until the next write, which turns it into no choice at all; then the
  // title comes from the text.
  smart.write('врач завтра в 9');
  expect(smart.get().draft?.title).toBe('Врач');

  smart.edit({ title: 'Окулист' });
  // Erasing the text drops «Окулист», which belonged to the old words, but keeps the place and the
  // note.
  smart.write('');
  smart.write('зубной в пятницу');
  expect(smart.get().draft).toMatchObject({
    title: 'Зубной',
    location: 'Поликлиника',
    note: 'Взять полис',
  });
});

test('the typed text is parsed again when the family changes', () => {
  const smart = createSmartDraft({ ...household, members: new Map() });
  smart.write('Лизе к врачу');
  // The text isn't written again: setHousehold rebuilds the draft from the words already there,
  // and now «Лизе» matches a member.
  smart.setHousehold(household);
  expect(smart.get().draft?.participantIds).toEqual(['liza']);
});

describe('a series begins on the day that the ticket shows', () => {
  // A Monday, 10:00 in Moscow. The store asks the clock for both the last keystroke and today, so
  // «завтра» is Tuesday, 4 March.
  beforeEach(() => void vi.useFakeTimers({ now: new Date('2025-03-03T10:00:00+03:00') }));
  afterEach(() => void vi.useRealTimers());

  const march = (day: number) => ({ year: 2025, month: 3, day });

  /** A tap on «Каждую неделю», a tap on a day of March, or other text. */
  type Step = 'weekly' | number | `${string} ${string}`;
  const take = (smart: SmartDraft, step: Step) => {
    // Read anew at each step, since an earlier step may have moved the day.
    const { draft } = smart.get();
    if (!draft?.day) throw new Error('It has no day');
    if (step === 'weekly') {
      // Repeats on the weekday of the day shown now: for 4 March that is [2].
      smart.edit({ repeat: repeatPicked([wallWeekday(draft.day)], draft.day) });
    } else if (typeof step === 'number') smart.edit(dayPicked(march(step), draft));
    else smart.write(step);
  };

  // The weekday follows the day: after «weekly» on Tuesday the 4th, a tap on the 6th moves the
  // series from [2] to [4]. With several weekdays the day follows the series instead: the 8th is a
  // Saturday, so «по будням» starts on Monday the 10th.
  test.each<[string, Step[], number, number[] | null]>([
    ['завтра в 17 бассейн', [6], 6, null],
    ['завтра в 17 бассейн', ['weekly', 6], 6, [4]],
    ['завтра в 17 бассейн', ['weekly', 'в пятницу в 17 бассейн'], 7, [5]],
    ['каждый вторник бассейн', [6], 6, [4]],
    ['по будням зарядка', [8], 10, [1, 2, 3, 4, 5]],
  ])('«%s», then %j: on %i March, %j', (words, steps, day, repeat) => {
    const smart = createSmartDraft(household);
    smart.write(words);
    for (const step of steps) take(smart, step);
    expect(smart.get().draft).toMatchObject({ day: march(day), repeat });
  });

  test('«каждый вторник» typed for a Thursday in the calendar starts on the next Tuesday', () => {
    const smart = createSmartDraft(household, { kind: 'event', day: march(6) });
    smart.write('каждый вторник бассейн');
    // Counted from the preset's Thursday, the 6th, and not from today, which would give the 4th.
    expect(smart.get().draft).toMatchObject({ day: march(11), repeat: [2] });
  });
});
