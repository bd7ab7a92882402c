/*
 * Edits notes in a browser while requests fail, hang or cross with edits from another phone, and
 * checks that no words are lost, doubled or shown to the wrong people. The service starts with two
 * notes, CODE and SIZES. A test first arranges the trouble, with spoil() for a failure and
 * holdAnswers() for a delay, then acts on the page and calls letGo() when the late request may go
 * on. Results are read both from the screen and from what the service was sent or has stored. The
 * last group turns notes into tasks under a fixed clock.
 */
import { DEMO_SECOND_ACCOUNT } from '../../service/demo/demoFamily';
import { conversationOf } from '../../service/testing/conversation';
import type { Note } from '../../src/contracts/lists';
import type { FamilyService } from '../familyService';
import { expect, test } from '../fixtures';
import { holdAnswers } from '../holdAnswers';
import { sectionTab } from '../named';
import { askAsAnna, FAMILY } from '../people';
import { storedTasks, TASKS } from '../records';
import {
  CODE,
  editorOf,
  idOf,
  NEW_NOTE,
  NOTES,
  notesOn,
  SIZES,
  sentToNotes,
  storedNotes,
  WALL,
} from './wall';

const EVENTS = `${FAMILY}/events`;
const ONE_NOTE = `${NOTES}/*`;
/**
 * The service does what it was asked, but the app gets a 502, so the answer alone can't tell it
 * whether the record exists. Tests spread this into spoil() together with a path and a method.
 */
const LOST = { status: 502, message: 'Ответ потерялся', carriedOut: true };
/** With this, the app can't check either whether the task was created. */
const BLIND = { path: TASKS, method: 'GET', status: 502 };

/**
 * Lists what the service was sent, one entry per request, so comparing the whole list also catches
 * a request that was sent twice.
 */
const bodies = async (service: FamilyService, path: string, method: string) =>
  (await service.requests(path, method)).map(({ body }) => body);

test('pin and visibility are saved at once, the text with «Готово», then the note is deleted', async ({
  signedInPage: page,
  service,
}) => {
  const notes = notesOn(page);
  await page.goto(WALL);
  await notes.card(CODE, 'закреплена').click();
  await expect(page.getByText(/^Анна · .+, \d\d:\d\d$/)).toBeVisible();
  await notes.field.fill('Код — 9021 ');

  // Without `times`, a spoil is used up by one request. The first unpinning is refused and the
  // button goes back to «Закреплено»; the second click, with the same body, succeeds.
  await service.spoil({ path: ONE_NOTE, status: 500, message: 'Уже чиним' });
  await notes.pin.click();
  await expect(page.getByText('Уже чиним')).toBeVisible();
  await expect(notes.pin).toHaveText('Закреплено');
  await notes.pin.click();
  await expect(notes.pin).toHaveText('Закрепить');
  await notes.onlyMine.click();
  await notes.done.click();
  await expect(notes.field).toBeHidden();
  await notes.card('Код — 9021', 'только я').click();
  // The refused unpinning, its repetition and the lock come first, as each is sent at once. The
  // text was typed before them but waits for «Готово». It is sent without its last space, with
  // `replaces` naming the text it was based on, and with the visibility repeated.
  await expect
    .poll(() => sentToNotes(service, 'PATCH'))
    .toEqual([
      { pinned: false },
      { pinned: false },
      { visibility: 'PRIVATE' },
      { text: 'Код — 9021', replaces: CODE, visibility: 'PRIVATE' },
    ]);

  await notes.field.fill(' ');
  await expect(notes.done).toBeDisabled();
  await expect(page.getByText('Пустую заметку не сохранить')).toBeVisible();
  await notes.button('Удалить заметку').click();
  await notes.button('Точно удалить заметку').click();
  await expect(notes.cards).toHaveText([new RegExp(SIZES)]);
  await expect.poll(() => sentToNotes(service, 'DELETE')).toHaveLength(1);
});

test('words typed under «Только я» stay a secret, even if the lock’s own request fails', async ({
  signedInPage: page,
  service,
}) => {
  const notes = notesOn(page);
  const offer = page.getByText('Заметка не сохранена');
  await page.goto(WALL);
  await notes.card(CODE, 'закреплена').click();
  await service.spoil({ path: ONE_NOTE, status: 500, message: 'Уже чиним' });
  await notes.onlyMine.click();
  await expect(page.getByText('Уже чиним')).toBeVisible();
  await notes.field.fill('Косте — часы');
  await notes.back.click();
  await expect(offer).toBeVisible();

  await notes.card(CODE, 'закреплена').click();
  await expect(offer).toBeHidden();
  await expect(notes.onlyMine).toBeChecked();
  // The box is still checked although its own request failed, and the PATCH with the text carries
  // PRIVATE itself. If it relied on the earlier request, the secret would be saved in a note that
  // the family can read.
  await notes.done.click();
  await expect
    .poll(() => sentToNotes(service, 'PATCH'))
    .toEqual([
      { visibility: 'PRIVATE' },
      { text: 'Косте — часы', replaces: CODE, visibility: 'PRIVATE' },
    ]);
});

test('a note opened by a link is read-only until it has loaded', async ({
  signedInPage: page,
  service,
}) => {
  const notes = notesOn(page);
  const address = editorOf(await idOf(service, SIZES));
  // Loading goes through three stages here. While the GET is held, the editor shows that it is
  // opening the note and takes no text. letGo() then brings the 500, which offers a retry, and the
  // retry succeeds because the spoil is used up.
  const letGo = await holdAnswers(page, NOTES, 'GET');
  await service.spoil({ path: NOTES, status: 500 });
  await page.goto(address);
  await page.getByText('Открываю заметку…').waitFor();
  await expect(notes.field).not.toBeEditable();
  await expect(notes.done).toBeDisabled();

  letGo();
  await notes.button('Повторить загрузку заметки').click();
  await expect(notes.field).toHaveValue(SIZES);
  // A line break at the end is no change once the text is trimmed, so «Готово» has to leave the
  // editor without sending a PATCH.
  await notes.field.fill(`${SIZES}\n`);
  await notes.done.click();
  await expect(page).toHaveURL('/lists');
  expect(await sentToNotes(service, 'PATCH')).toEqual([]);
});

test('malformed, outdated and unknown links to the editor each open a fitting screen', async ({
  signedInPage: page,
}) => {
  test.slow();
  // The address has two noteId values, which name no single note. The editor still has to open,
  // with its field ready for typing.
  await page.goto(`${editorOf('a')}&noteId=b`);
  await notesOn(page).field.waitFor();
  await expect(notesOn(page).field).toBeFocused();
  await page.goto('/compose?mode=event');
  await page.waitForURL('/calendar');
  // `constructor` is a property that plain JavaScript objects inherit. Looking the mode up in such
  // an object without checking for its own keys would find something, and the unknown link
  // wouldn't reach «Экран не найден».
  await page.goto('/compose?mode=constructor');
  await page.getByText('Экран не найден').waitFor();
  await notesOn(page).back.click();
  await expect(page).toHaveURL('/lists');
});

test('unsaved text survives leaving the note, a late failure and a lost connection', async ({
  signedInPage: page,
  service,
}) => {
  const notes = notesOn(page);
  await page.goto(WALL);
  await notes.card(SIZES).click();
  await notes.field.fill('Лёва — 152');
  await page.goBack();
  await expect(page.getByText('Заметка не сохранена')).toBeVisible();
  await notes.button('Вернуть').click();
  await expect(notes.field).toHaveValue('Лёва — 152');

  // With the PATCH held, the author is back on the wall and sees the new text on the card before
  // the service has accepted it. The refusal thus arrives when the editor is closed, and the offer
  // on the wall has to bring the words back.
  const letGo = await holdAnswers(page, ONE_NOTE, 'PATCH');
  await service.spoil({ path: ONE_NOTE, status: 500, message: 'Уже чиним' });
  await notes.done.click();
  await notes.back.click();
  await expect(notes.card('Лёва — 152')).toBeVisible();
  letGo();
  await expect(page.getByText('Не сохранилось. Уже чиним')).toBeVisible();
  await notes.button('Вернуть').click();

  // `times: null` keeps dropping the connection until mend(). The editor stays open with its text
  // meanwhile, so the same «Готово» can be pressed again once the service answers.
  await service.spoil({ path: NOTES, connection: 'drop', times: null });
  await notes.done.click();
  await expect(page.getByText(/интернет/).last()).toBeVisible();
  await service.mend();
  await notes.done.click();
  await expect(notes.field).toBeHidden();
  await expect
    .poll(async () => (await storedNotes(service)).map(({ text }) => text))
    .toContain('Лёва — 152');

  // The restored text was used once, and isn't in the next new note.
  await notes.tile.click();
  await expect(notes.field).toHaveValue('');
});

test('unsaved text reappears in its note, or in the next new note, after another failure', async ({
  signedInPage: page,
  service,
}) => {
  const notes = notesOn(page);
  await page.goto(WALL);
  for (const [note, words] of [
    [notes.tile, 'Кеды — 36'],
    [notes.card(SIZES), 'Лёва — 152'],
  ] as const) {
    await note.click();
    await notes.field.fill(words);
    await notes.back.click();
    await expect(page.getByText('Заметка не сохранена')).toBeVisible();
  }

  // A failure in another section shows its own message. «Вернуть» isn't pressed after it, so each
  // draft has to come back just by opening its note: the one for SIZES in that card, the one
  // without a note behind the tile.
  await service.spoil({ path: `${FAMILY}/events/*`, method: 'PATCH', status: 500 });
  await sectionTab(page, 'Задачи').click();
  await page.getByRole('checkbox').first().click();
  await expect(page.getByText(/^Отметка .+ не\sсохранилась/)).toBeVisible();

  await sectionTab(page, 'Заметки').click();
  await notes.card(SIZES).click();
  await expect(notes.field).toHaveValue('Лёва — 152');
  await notes.done.click();
  await notes.tile.click();
  await expect(notes.field).toHaveValue('Кеды — 36');
  await notes.done.click();
  await notes.tile.click();
  await expect(notes.field).toHaveValue('');
  // The edited note keeps its place and the new one comes last. Three entries also show that
  // neither draft was saved twice.
  const texts = (await storedNotes(service)).map(({ text }) => text);
  expect(texts).toEqual([CODE, 'Лёва — 152', 'Кеды — 36']);
});

test('simultaneous edits of one note are merged, and the second author is told', async ({
  signedInPage: page,
  service,
}) => {
  const notes = notesOn(page);
  const noteId = await idOf(service, SIZES);
  await page.goto(WALL);
  await notes.card(SIZES).click();
  await notes.field.fill(`${SIZES}\nЛиза — 128`);
  // Lands after the editor has loaded SIZES, so the page's edit is based on a text that is no
  // longer stored. Both authors added a line after SIZES. The merged note has the line stored
  // first, «Кеды — 36», and then the page's «Лиза — 128». The first await gets the asking
  // function, the second its answer.
  await (await askAsAnna(service))(`PATCH /notes/${noteId}`, { text: `${SIZES}\nКеды — 36` });
  await notes.done.click();
  await expect(page.getByText('Текст успели изменить — обе правки сохранены')).toBeVisible();
  await notes.card(SIZES).click();
  await expect(notes.field).toHaveValue(`${SIZES}\nКеды — 36\nЛиза — 128`);
});

test('text typed into a note deleted on another phone can be saved as a new note', async ({
  signedInPage: page,
  service,
}) => {
  const notes = notesOn(page);
  const noteId = await idOf(service, SIZES);
  await page.goto(editorOf(noteId));
  await notes.field.fill('Лёва — 152');
  await (await askAsAnna(service))(`DELETE /notes/${noteId}`);
  await notes.done.click();
  await expect(page.getByText('Заметка не найдена')).toBeVisible();
  await expect(notes.field).not.toBeEditable();
  await expect(notes.pin).toBeHidden();

  // The note is gone, so this press can't save into it. It leaves the editor and brings up the
  // offer, and «Вернуть» opens the words as a new note. They are then sent by a single POST, with
  // the FAMILY visibility.
  await notes.done.click();
  await notes.button('Вернуть').click();
  await expect(page).toHaveURL(NEW_NOTE);
  await notes.done.click();
  await expect
    .poll(() => bodies(service, NOTES, 'POST'))
    .toEqual([{ text: 'Лёва — 152', visibility: 'FAMILY' }]);
});

for (const isSaved of [true, false]) {
  const how = isSaved ? 'saved and left at once' : 'left unsaved';
  test(`text of a deleted note that is ${how} is in the next new note`, async ({
    signedInPage: page,
    service,
  }) => {
    const notes = notesOn(page);
    // Installed before the page loads, so that the app's timers run on the clock that
    // fastForward() moves.
    await page.clock.install();
    await page.goto(WALL);
    await notes.card(SIZES).click();
    await notes.field.fill('Лёва — 152');
    await (await askAsAnna(service))(`DELETE /notes/${await idOf(service, SIZES)}`);
    const letGo = await holdAnswers(page, ONE_NOTE, 'PATCH');
    // When the text is saved, the PATCH meets a note that is already deleted. When it isn't,
    // nothing is held and letGo() has nothing to release. Both ways have to end with an alert and
    // with the words kept for the next new note.
    if (isSaved) await notes.done.click();
    await notes.back.click();
    letGo();
    await page.getByRole('alert').waitFor();
    await page.clock.fastForward(60_000);
    await expect(notes.card(SIZES)).toBeHidden();
    await notes.tile.click();
    await expect(notes.field).toHaveValue('Лёва — 152');
  });
}

test('text saved as a new note doesn’t return in the one it was typed into', async ({
  signedInPage: page,
  service,
}) => {
  const notes = notesOn(page);
  const { call } = conversationOf(service.client, await service.client.signIn(DEMO_SECOND_ACCOUNT));
  const id = await idOf(service, SIZES);
  // The other adult hides the note from this page or shows it again. The minute that passes
  // afterwards lets the wall catch up with the change.
  const show = async (visibility: Note['visibility']) => {
    await call(`PATCH ${NOTES}/${id}`, { visibility });
    await page.clock.fastForward(60_000);
  };
  await page.clock.install();
  await page.goto(WALL);
  await notes.card(SIZES).click();
  await notes.field.fill('Лёва — 152');
  await notes.back.click();
  await show('PRIVATE');
  await expect(notes.card(SIZES)).toBeHidden();
  await notes.tile.click();
  await notes.done.click();
  await expect(notes.card('Лёва — 152')).toBeVisible();
  // The draft went into a new note while its own was out of sight, so it is used up. When SIZES
  // comes back, it has to open with its stored text, or the same words could be saved a second
  // time.
  await show('FAMILY');
  await notes.card(SIZES).click();
  await expect(notes.field).toHaveValue(SIZES);
});

test('a new note that was saved while another one was open takes no more words', async ({
  signedInPage: page,
}) => {
  const notes = notesOn(page);
  await page.goto(WALL);
  await notes.card(SIZES).click();
  await notes.field.fill('Лёва — 152');
  await notes.back.click();
  await notes.tile.click();
  await notes.field.fill('Кеды');
  const letGo = await holdAnswers(page, NOTES);
  await notes.done.click();
  await notes.button('Вернуть').click();
  // Two editors are in the page now. «Вернуть» opened the one for SIZES over the new note whose
  // saving is held, so last() picks the upper one.
  await expect(notes.field.last()).toHaveValue('Лёва — 152');
  const saved = page.waitForResponse(`**${NOTES}`);
  letGo();
  await saved;
  await notes.back.last().click();
  await expect(notes.field).toHaveValue('Кеды');
  // The note was saved while its editor lay underneath. Words typed here now would belong to a new
  // note that is already finished, so the field is locked and «Готово» just leaves.
  await expect(notes.field).not.toBeEditable();
  await notes.done.click();
  await expect(notes.card('Кеды')).toBeVisible();
});

test('a new note has the default visibility, and lost responses don’t duplicate it', async ({
  signedInPage: page,
  service,
}) => {
  const notes = notesOn(page);
  await service.client.send('PATCH /families/members/self', {
    token: await service.client.signIn(),
    body: { defaultRecordVisibility: 'PRIVATE' },
  });
  await page.goto(WALL);
  await notes.tile.click();
  await expect(notes.onlyMine).toBeChecked();
  await notes.field.fill('Wi-Fi');
  await service.spoil({ path: NOTES, method: 'POST', ...LOST });
  // The POST is carried out but reported as failed, and the next GET fails as well, so the app
  // can't learn from the list that the note has arrived. Pressing «Готово» again could easily
  // create a second one.
  await service.spoil({ path: NOTES, method: 'GET', status: 502 });
  await notes.done.click();
  await expect(page.getByText(LOST.message)).toBeVisible();

  await notes.back.click();
  await notes.button('Вернуть').click();
  // The default made the box checked, so this click clears it. The second save has to change the
  // note that already exists: its card no longer says «только я», while the list of POSTs still
  // has one entry, the PRIVATE one from the first try.
  await notes.onlyMine.click();
  await notes.done.click();
  await expect(notes.cards.filter({ hasText: 'Wi-Fi' })).toHaveAccessibleName('Заметка: Wi-Fi');
  await expect
    .poll(() => bodies(service, NOTES, 'POST'))
    .toEqual([{ text: 'Wi-Fi', visibility: 'PRIVATE' }]);
});

test('a note that arrived unseen isn’t replaced by the next one, typed over its words', async ({
  signedInPage: page,
  service,
}) => {
  const notes = notesOn(page);
  await page.goto(WALL);
  await notes.tile.click();
  await notes.field.fill('Позвонить Марине');
  await service.spoil({ path: NOTES, method: 'POST', ...LOST });
  await service.spoil({ path: NOTES, method: 'GET', status: 502 });
  await notes.done.click();
  await expect(page.getByText(LOST.message)).toBeVisible();
  await notes.back.click();
  await expect(notes.card('Позвонить Марине')).toBeVisible();

  await notes.tile.click();
  await expect(notes.field).toHaveValue('Позвонить Марине');
  await notes.field.press('ControlOrMeta+a');
  // Typed key by key, the text is for a moment exactly «Позвонить Марине», the words of the note
  // that has already arrived. The app mustn't take the longer text for an edit of that note: both
  // cards have to be there in the end. fill() would skip this moment.
  await notes.field.pressSequentially('Позвонить Марине Сергеевне');
  await notes.done.click();
  await expect(notes.card('Позвонить Марине Сергеевне')).toBeVisible();
  await expect(notes.card('Позвонить Марине')).toBeVisible();
});

test('a note keeps its last words if the edit before is refused late', async ({
  signedInPage: page,
  service,
}) => {
  const notes = notesOn(page);
  await page.goto(WALL);
  const letGo = await holdAnswers(page, ONE_NOTE, 'PATCH');
  await service.spoil({ path: ONE_NOTE, status: 500, message: 'Уже чиним' });
  // The first edit will be refused, but its PATCH is held, so the second one starts from words
  // that the service hasn't stored: SIZES becomes 152, then 152 becomes 158. The service has to
  // end up with 158, and 152 isn't offered back, since newer words have replaced it.
  for (const [before, words] of [
    [SIZES, 'Лёва — 152'],
    ['Лёва — 152', 'Лёва — 158'],
  ] as const) {
    await notes.card(before).click();
    await notes.field.fill(words);
    await notes.done.click();
    await notes.back.click();
  }
  letGo();
  await expect
    .poll(async () => (await storedNotes(service)).map(({ text }) => text))
    .toEqual([CODE, 'Лёва — 158']);
  await expect(notes.button('Вернуть')).toBeHidden();
  // The words of the refused edit don't wait in the editor.
  await notes.card('Лёва — 158').click();
  await expect(notes.field).toHaveValue('Лёва — 158');
});

test('a note opened again while it is being saved has its new line, and keeps the next one', async ({
  signedInPage: page,
  service,
}) => {
  const notes = notesOn(page);
  // Found by the line that stays the same, because the card's text grows with each edit.
  const card = notes.cards.filter({ hasText: SIZES });
  const stored = async () => (await storedNotes(service)).map(({ text }) => text);
  const [first, both] = [`${SIZES}\nКеды — 36`, `${SIZES}\nКеды — 36\nКуртка — 152`];
  await page.goto(WALL);
  const letGo = await holdAnswers(page, ONE_NOTE, 'PATCH');
  await card.click();
  await notes.field.fill(first);
  await notes.done.click();
  await notes.back.click();
  // Another new note refetches the list, which lacks the line.
  await notes.tile.click();
  await notes.field.fill('Wi-Fi');
  await notes.done.click();
  await expect(notes.card('Wi-Fi')).toBeVisible();

  await card.click();
  await expect(notes.field).toHaveValue(first);
  await notes.field.fill(both);
  await notes.back.click();
  // Lets the first PATCH through. `both` was typed but left without «Готово», so the service gets
  // just `first` now, and the longer text waits behind «Вернуть» until it is saved in its turn.
  letGo();
  await expect.poll(stored).toContain(first);
  await notes.button('Вернуть').click();
  await expect(notes.field).toHaveValue(both);
  await notes.done.click();
  await expect.poll(stored).toContain(both);
});

test('an edit that ends with a space is offered if it is refused late, too', async ({
  signedInPage: page,
  service,
}) => {
  const notes = notesOn(page);
  await page.goto(WALL);
  await notes.card(SIZES).click();
  await notes.field.fill('Кеды — 36 ');
  await service.spoil({ path: ONE_NOTE, method: 'PATCH', status: 500, message: 'Уже чиним' });
  const letGo = await holdAnswers(page, ONE_NOTE, 'PATCH');
  await notes.done.click();
  await notes.back.click();
  // The card may show the new text or the old one while the PATCH is held, so either is accepted.
  // Opening the note and leaving it unchanged mustn't use up the words: the refusal comes later
  // and still has to offer them. The typed text ends with a space and the saved one doesn't, which
  // mustn't count as a newer edit.
  await notes.cards.filter({ hasText: 'Кеды' }).or(notes.card(SIZES)).click();
  await notes.back.click();
  letGo();
  await notes.button('Вернуть').click();
  await expect(notes.field).toHaveValue('Кеды — 36');
});

test('a deleted note disappears even if the response or the refetch is lost', async ({
  signedInPage: page,
  service,
}) => {
  const notes = notesOn(page);
  const remove = async () => {
    await notes.cards.first().click();
    await notes.button('Удалить заметку').click();
    await notes.button('Точно удалить заметку').click();
  };
  await page.goto(WALL);
  await service.spoil({ path: ONE_NOTE, method: 'DELETE', ...LOST });
  await remove();
  await expect(notes.field).toBeHidden();
  await expect(notes.cards).toHaveText([new RegExp(SIZES)]);

  // These GETs are never let go, so the second card has to disappear because of the deletion
  // itself, without a fresh list. The first deletion had a lost answer instead.
  await holdAnswers(page, NOTES, 'GET');
  await remove();
  await expect(page.getByText(/^Размеры, телефоны, адреса/)).toBeVisible();
});

test.describe('on Wednesday at three', () => {
  // Three in the afternoon on the family's clock, which is three hours ahead of UTC. So 09:00
  // today has passed and 19:00 hasn't, and a task for tomorrow at 12:00 is sent as 09:00 UTC on 6
  // March.
  const NOW = '2031-03-05T12:00:00.000Z';
  const ordinary = {
    requestKey: expect.stringMatching(/^app-[0-9a-f]{32}$/),
    recordType: 'TASK',
    visibility: 'FAMILY',
    participantIds: ['demo-anna'],
  };

  // Each test below starts inside the editor of SIZES. The clock is set before the page loads, so
  // that the app sees this time from its start.
  test.beforeEach(async ({ signedInPage: page }) => {
    await page.clock.install({ time: NOW });
    await page.goto(WALL);
    await notesOn(page).card(SIZES).click();
  });

  test('a note becomes one task, even if the first response is lost', async ({ page, service }) => {
    const notes = notesOn(page);
    const sheet = notes.sheet('Сделать задачей');
    const submit = sheet.getByRole('button', { name: 'Сделать задачей' });
    const title = page.getByLabel('Название задачи');
    const fromNoteId = await idOf(service, SIZES);
    await notes.field.fill('Заказать форму\nЛёва — 146');
    await notes.button('Сделать задачей').click();
    await expect(title).toHaveValue('Заказать форму');
    await title.fill(' ');
    await expect(submit).toBeDisabled();
    await title.fill('Заказать кеды ');

    await page.getByRole('radio', { name: 'Другая дата' }).click();
    await notes.sheet('Когда').getByText('Завтра', { exact: true }).click();
    await notes.sheet('Когда').getByRole('radio', { name: '12:00' }).click();
    await notes.sheet('Когда').getByRole('button', { name: 'Готово' }).click();
    await expect(page.getByRole('radio', { name: '6.03, 12:00' })).toBeChecked();

    await service.spoil({ path: EVENTS, method: 'POST', ...LOST });
    await service.spoil(BLIND);
    await submit.click();
    await expect(sheet.getByText(/перейдёт/)).toBeHidden();
    // The first press created the task, but its answer was lost and the check after it failed.
    // This press can check, finds the task and goes on to the list without another POST, which is
    // why `again` is empty below.
    await submit.click();
    await expect(sectionTab(page, 'Задачи')).toHaveAttribute('aria-selected', 'true');
    // Hidden elements count too, so a second lists screen left underneath the visible one would
    // make this fail.
    await expect(page.getByRole('tab', { name: 'Списки', includeHidden: true })).toHaveCount(1);
    await expect(page.getByText('Заметка не сохранена')).toBeHidden();

    const [first, ...again] = await bodies(service, EVENTS, 'POST');
    // The first line of the note was offered as the title and then replaced by hand, and the rest
    // became the description. The title is trimmed, and 12:00 on the family's clock is 09:00 UTC.
    expect(first).toEqual({
      ...ordinary,
      title: 'Заказать кеды',
      startsAt: '2031-03-06T09:00:00.000Z',
      allDay: false,
      reminderOffsetsMin: [60],
      description: 'Лёва — 146',
      fromNoteId,
    });
    expect(again).toEqual([]);
    expect(await sentToNotes(service, 'PATCH')).toEqual([]);
    await sectionTab(page, 'Заметки').click();
    await expect(notes.cards).toHaveText([new RegExp(CODE)]);
  });

  test('text typed while a note becomes a task is added to the task', async ({ page, service }) => {
    const notes = notesOn(page);
    const letGo = await holdAnswers(page, EVENTS);
    await notes.makeTask();
    await page.keyboard.press('Escape');
    // The task has already been asked for with SIZES alone. The line added since then has to
    // follow it into the description, because the note disappears once it has become a task.
    await notes.field.fill(`${SIZES}\nКеды — 36`);
    letGo();
    await expect(sectionTab(page, 'Задачи')).toHaveAttribute('aria-selected', 'true');
    const task = (await storedTasks(service)).find(({ title }) => title === SIZES);
    expect(task?.description).toBe('Кеды — 36');
  });

  test('text typed while the task gets the last words is added, too', async ({ page, service }) => {
    const notes = notesOn(page);
    const letGo = await holdAnswers(page, EVENTS);
    const letGoAgain = await holdAnswers(page, `${EVENTS}/*`, 'PATCH');
    // Until the list has come without the note, its text can be edited.
    await holdAnswers(page, NOTES, 'GET');
    await notes.makeTask();
    await page.keyboard.press('Escape');
    await notes.field.fill(`${SIZES}\nКеды`);
    const adding = page.waitForRequest((request) => request.method() === 'PATCH');
    letGo();
    // Waits until the PATCH with «Кеды» is on its way. Typing earlier would put the whole line
    // into that request, and the test wouldn't reach the case where the text changes during the
    // adding itself and has to be sent once more.
    await adding;
    await notes.field.fill(`${SIZES}\nКеды — 36`);
    letGoAgain();
    await expect(sectionTab(page, 'Задачи')).toHaveAttribute('aria-selected', 'true');
    const task = (await storedTasks(service)).find(({ title }) => title === SIZES);
    expect(task?.description).toBe('Кеды — 36');
  });

  test('words that are still being saved when their note becomes a task are only there', async ({
    page,
    service,
  }) => {
    const notes = notesOn(page);
    const letGo = await holdAnswers(page, ONE_NOTE, 'PATCH');
    await notes.field.fill('Кеды — 36');
    await notes.done.click();
    await notes.makeTask();
    await expect(sectionTab(page, 'Задачи')).toHaveAttribute('aria-selected', 'true');
    const late = page.waitForResponse((response) => response.request().method() === 'PATCH');
    // The PATCH reaches the service when the note has already become a task, hence the 404. It is
    // no loss, as the task was made from the newest words, so the app mustn't report it or keep
    // the words for a new note.
    letGo();
    expect((await late).status()).toBe(404);
    expect((await storedTasks(service)).map(({ title }) => title)).toContain('Кеды — 36');

    await sectionTab(page, 'Заметки').click();
    await notes.tile.click();
    await expect(notes.field).toHaveValue('');
    await expect(page.getByText(/Не сохранилось/)).toBeHidden();
  });

  test('a secret typed while its note becomes a task is one there, too', async ({
    page,
    service,
  }) => {
    const notes = notesOn(page);
    const sheet = notes.sheet('Сделать задачей');
    await notes.back.click();
    await notes.card(CODE, 'закреплена').click();
    const letGo = await holdAnswers(page, EVENTS);
    await notes.makeTask();
    await page.keyboard.press('Escape');
    // Nothing seems to happen, so she looks again.
    await expect(sheet).toBeHidden();
    await notes.button('Сделать задачей').click();
    await expect(sheet).toBeVisible();
    await page.keyboard.press('Escape');
    // The task was asked for while the note was open to the family. The lock has to follow it
    // along with the new line: if just the text did, the secret would stand in a task that
    // everybody in the family sees.
    await notes.onlyMine.click();
    await notes.field.fill(`${CODE}\nКосте — часы`);
    letGo();
    await expect(sectionTab(page, 'Задачи')).toHaveAttribute('aria-selected', 'true');
    const task = (await storedTasks(service)).find(({ title }) => title === CODE);
    expect(task).toMatchObject({ description: 'Косте — часы', visibility: 'PRIVATE' });
  });

  test('a note that is saved while its task gets a title stays open, with everybody’s lines', async ({
    page,
    service,
  }) => {
    const notes = notesOn(page);
    const sheet = notes.sheet('Сделать задачей');
    const ask = await askAsAnna(service);
    const letGo = await holdAnswers(page, ONE_NOTE, 'PATCH');
    await notes.field.fill(`${SIZES}\nЛиза — 128`);
    await notes.done.click();
    await notes.button('Сделать задачей').click();
    await page.getByLabel('Название задачи').fill('Купить кеды');
    await ask(`PATCH /notes/${await idOf(service, SIZES)}`, { text: `${SIZES}\nКеды — 36` });
    // The page's PATCH now meets the line added by the other request, and the answer has both. The
    // editor has to take over the merged text and stay open under the sheet, or the task would be
    // made without «Кеды — 36». SIZES was the first line, so the typed title replaces it.
    letGo();
    await expect(notes.field).toHaveValue(`${SIZES}\nКеды — 36\nЛиза — 128`);
    await sheet.getByRole('button', { name: 'Сделать задачей' }).click();
    await expect(sectionTab(page, 'Задачи')).toHaveAttribute('aria-selected', 'true');
    const task = (await storedTasks(service)).find(({ title }) => title === 'Купить кеды');
    expect(task?.description).toBe('Кеды — 36\nЛиза — 128');
  });

  test('refused words are offered until they are seen, even if their task is refused, too', async ({
    page,
    service,
  }) => {
    const notes = notesOn(page);
    const letGoNote = await holdAnswers(page, ONE_NOTE, 'PATCH');
    const letGoTask = await holdAnswers(page, EVENTS);
    await service.spoil({ path: ONE_NOTE, method: 'PATCH', status: 500, message: 'Уже чиним' });
    await service.spoil({ path: EVENTS, method: 'POST', status: 400, message: 'Не вышло' });
    await notes.field.fill('Кеды — 36 ');
    await notes.done.click();
    await notes.makeTask();
    await page.keyboard.press('Escape');
    await notes.back.click();
    // The order matters: the note's refusal comes first and the task's then takes over the alert.
    // «Вернуть» wasn't pressed in between, so it still has to lead to the words, including their
    // last space.
    letGoNote();
    await expect(page.getByRole('alert')).toContainText('Уже чиним');
    letGoTask();
    await expect(page.getByRole('alert')).toContainText('Не вышло');
    await notes.button('Вернуть').click();
    await expect(notes.field).toHaveValue('Кеды — 36 ');
  });

  for (const isRefused of [false, true]) {
    const hears = isRefused ? 'has the words back if it is refused' : 'hears nothing of it';
    test(`an author who leaves a note while it becomes a task ${hears}`, async ({
      page,
      service,
    }) => {
      const notes = notesOn(page);
      const words = `${SIZES}\nКеды — 36`;
      const letGo = await holdAnswers(page, EVENTS);
      if (isRefused) await service.spoil({ path: EVENTS, method: 'POST', status: 400 });
      await notes.field.fill(words);
      await notes.makeTask();
      await page.keyboard.press('Escape');
      await notes.button('Назад').click();
      await expect(notes.card(SIZES)).toBeVisible();
      // Unsaved words are usually offered as soon as their note is left. These are already on
      // their way in a task, so nothing is offered until the service has decided.
      await expect(page.getByRole('alert')).toHaveCount(0);

      letGo();
      if (isRefused) {
        await page.getByRole('alert').getByRole('button', { name: 'Вернуть' }).click();
        await expect(notes.field).toHaveValue(words);
      } else {
        await expect(notes.card(SIZES)).toBeHidden();
        await expect(page.getByRole('alert')).toHaveCount(0);
        const task = (await storedTasks(service)).find(({ title }) => title === SIZES);
        expect(task?.description).toBe('Кеды — 36');
      }
    });
  }

  test('words that have become a task aren’t in the next new note', async ({ page }) => {
    const notes = notesOn(page);
    const letGo = await holdAnswers(page, EVENTS);
    await notes.field.fill('Кеды — 36');
    await notes.makeTask();
    await page.keyboard.press('Escape');
    await notes.back.click();
    // Opening and leaving the note again gives the app another chance to keep the words as a
    // draft. The text of a note that was deleted does move to the next new note, but this one went
    // into a task, where it would then exist twice.
    await notes.card(SIZES).click();
    await notes.back.click();
    letGo();
    await expect(notes.card(SIZES)).toBeHidden();
    await notes.tile.click();
    await expect(notes.field).toHaveValue('');
  });

  test('a note that fails to become a task keeps what is typed into it by then', async ({
    page,
    service,
  }) => {
    const notes = notesOn(page);
    const letGo = await holdAnswers(page, EVENTS);
    await service.spoil({ path: EVENTS, method: 'POST', status: 400, message: 'Уже чиним' });
    await notes.makeTask();
    await page.keyboard.press('Escape');
    await notes.back.click();
    await notes.card(SIZES).click();
    await notes.field.fill('Кеды — 36');
    // The refusal arrives with the note open again and a newer text in it. Bringing back the words
    // that the task was asked for would overwrite that text.
    letGo();
    await expect(page.getByText('Задача не создана. Уже чиним')).toBeVisible();
    await expect(notes.field).toHaveValue('Кеды — 36');
  });

  test('a reminder needs «Готово», and can’t be set for a time that has passed', async ({
    page,
    service,
  }) => {
    const notes = notesOn(page);
    // Chooses a day without confirming it; pick() adds «Готово». The Escape after look('Завтра')
    // thus has to leave no request behind, which the list of POSTs proves at the end.
    const look = async (day: string) => {
      await notes.button('Выбрать день и время').click();
      await notes.sheet('Когда').getByText(day, { exact: true }).last().click();
    };
    const pick = async (day: string) => {
      await look(day);
      await notes.sheet('Когда').getByRole('button', { name: 'Готово' }).click();
    };
    await notes.button('Напомнить').click();
    await look('Завтра');
    await page.keyboard.press('Escape');
    // The reminder is for 09:00 and it is already 15:00, so today is refused with a message and
    // nothing is sent.
    await pick('Сегодня');
    await expect(notes.sheet('Напомнить').getByText(/прошло/)).toBeVisible();
    await pick('Завтра');
    await expect(page.getByText('Напомню завтра в 09:00 — задача в «Списках»')).toBeVisible();

    await notes.button('Напомнить').click();
    // The second click of the pair mustn't create another reminder. Two POSTs are expected in all:
    // tomorrow at 09:00, sent as 06:00 UTC, and Saturday at 10:00, sent as 07:00 UTC.
    await notes.button('В субботу, 10:00').dblclick();
    await expect(page.getByText('Напомню 8.03 в 10:00')).toBeVisible();
    await expect(notes.field).toHaveValue(SIZES);

    const sent = await bodies(service, EVENTS, 'POST');
    const reminder = { ...ordinary, title: SIZES, allDay: false, description: null };
    expect(sent).toEqual([
      { ...reminder, startsAt: '2031-03-06T06:00:00.000Z', reminderOffsetsMin: [0] },
      { ...reminder, startsAt: '2031-03-08T07:00:00.000Z', reminderOffsetsMin: [0] },
    ]);
    // Two reminders from the same note have the same title, so each needs its own key to count as
    // a separate request.
    expect(new Set(sent.map((body) => (body as typeof ordinary).requestKey)).size).toBe(2);
  });

  test('after a lost response, the confirmation names the time that was really saved', async ({
    page,
    service,
  }) => {
    const notes = notesOn(page);
    await service.spoil({ path: EVENTS, method: 'POST', ...LOST });
    await service.spoil(BLIND);
    await notes.button('Напомнить').click();
    await notes.button('Вечером, 19:00').click();
    await expect(notes.sheet('Напомнить').getByText(LOST.message)).toBeVisible();
    // The reminder for 19:00 exists although its answer was lost and the check failed. This tap
    // finds it, so the confirmation has to say 19:00 today; naming the time tapped last would
    // promise a reminder that wasn't made.
    await notes.button('Завтра, 09:00').click();
    await expect(page.getByText(/^Напомню/)).toContainText('сегодня в 19:00');
  });
});
