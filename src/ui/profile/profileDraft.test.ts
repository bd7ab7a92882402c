/*
 * Tests the draft behind the profile form, along with the parsing of aliases and the choice of the
 * status text. The cases take a draft through editing, sending, saving and following the server.
 * No step changes the draft it is given, so the cases about a pending save can share `sending`.
 */
import { parseAliases } from './parseAliases';
import {
  beginSubmit,
  editDraft,
  followMember,
  isDirty,
  markSaved,
  startDraft,
  unsavedChange,
} from './profileDraft';
import { profileStatus } from './profileStatus';

/**
 * As draft text, these aliases read «мама, мамуля».
 */
const lena = { id: 'lena', displayName: 'Лена', aliases: ['мама', 'мамуля'] };

test('alias text: blanks and empty items go, the first 20 stay', () => {
  // The second «мама» stays: duplicates are not removed.
  expect(parseAliases(' мама , ,мамуля,, мама ')).toEqual(['мама', 'мамуля', 'мама']);
  expect(parseAliases('')).toEqual([]);
  const many = Array.from({ length: 25 }, (_, i) => `имя${i}`);
  expect(parseAliases(many.join(','))).toEqual(many.slice(0, 20));
});

// Texts are compared once trimmed and parsed: «мама,, мамуля ,» becomes «мама, мамуля», which the
// server has. The order of the aliases counts. An emptied name is dirty, too, although it can't be
// sent.
test.each([
  ['name', ' Лена  ', false],
  ['name', 'Алёна', true],
  ['name', '', true],
  ['aliases', 'мама,, мамуля ,', false],
  ['aliases', 'мамуля, мама', true],
] as const)('%s edited to «%s» is dirty: %s', (field, text, dirty) => {
  expect(isDirty(editDraft(startDraft(lena), field, text), lena)).toBe(dirty);
});

test('only the field that was not edited follows the server', () => {
  const edited = editDraft(startDraft(lena), 'name', 'Алёна');
  const elsewhere = { ...lena, displayName: 'Елена', aliases: ['мам'] };
  expect(followMember(edited, elsewhere).texts).toEqual({ name: 'Алёна', aliases: 'мам' });
});

// A new id starts a new draft, whatever was touched. Having no member counts as the id null and
// empties both texts.
test('another account throws away the edits', () => {
  const edited = editDraft(startDraft(lena), 'name', 'Алёна');
  const draft = followMember(edited, { id: 'gleb', displayName: 'Глеб', aliases: [] });
  expect(draft.texts).toEqual({ name: 'Глеб', aliases: '' });
  expect(followMember(draft, null).texts).toEqual({ name: '', aliases: '' });
});

test('a blank name is never sent, the other names go without it', () => {
  const blank = editDraft(startDraft(lena), 'name', '  ');
  // Null, not an empty change: there is nothing to send.
  expect(unsavedChange(blank, lena)).toBeNull();
  expect(unsavedChange(editDraft(blank, 'aliases', 'мам'), lena)).toEqual({ aliases: ['мам'] });
});

describe('typing while a save is on its way', () => {
  const sending = beginSubmit(editDraft(startDraft(lena), 'name', 'Алёна'));
  const answer = { ...lena, displayName: 'Алёна' };

  // followMember compares the member with `draft.server`, not with the text. That still holds
  // «Лена», so the old member is no news and «Алёна» stays, while «Алена» is taken over.
  test('what was sent follows the server again, whenever its answer arrives', () => {
    const saved = markSaved(sending);
    // The session may still hold the old member for a moment: the old name must not flash back.
    expect(followMember(saved, lena).texts.name).toBe('Алёна');
    expect(followMember(saved, { ...answer, displayName: 'Алена' }).texts.name).toBe('Алена');
    expect(isDirty(saved, answer)).toBe(false);
  });

  test.each([
    ['name', 'Алёнушка', { displayName: 'Алёнушка', aliases: ['мама', 'мамуля'] }],
    // Back to the old name: the server has the new one by now.
    ['name', 'Лена', { displayName: 'Лена', aliases: ['мама', 'мамуля'] }],
    ['aliases', 'мама', { displayName: 'Алёна', aliases: ['мама'] }],
  ] as const)('%s «%s» survives the answer and still has to be saved', (field, text, change) => {
    // The edit makes the field differ from `sent`, so markSaved puts it into `overtaken`. Without
    // that, «Лена» would equal the name in the outdated `lena` and never be sent.
    const saved = markSaved(editDraft(sending, field, text));
    expect(unsavedChange(saved, lena)).toEqual(change);
    const followed = followMember(saved, answer);
    expect(followed.texts[field]).toBe(text);
    // The name goes along even when only the aliases are unsaved.
    expect(unsavedChange(followed, answer)).toEqual(change);
  });
});

// Each row drops the fact that won in the row before: empty name, error, busy, saved.
test.each([
  [{ emptyName: true, error: 'Нет связи', busy: true, saved: true }, 'Имя не может быть пустым'],
  [{ emptyName: false, error: 'Нет связи', busy: true, saved: true }, 'Нет связи'],
  [{ emptyName: false, error: null, busy: true, saved: true }, 'Сохраняю…'],
  [{ emptyName: false, error: null, busy: false, saved: true }, 'Сохранено'],
  [{ emptyName: false, error: null, busy: false, saved: false }, undefined],
])('%o reads %s', (facts, text) => {
  expect(profileStatus(facts)?.text).toBe(text);
});
