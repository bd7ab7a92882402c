/*
 * Tests of the chat answers that offer, make or undo changes to the family's records. Each test
 * asks the service through the API before it opens the chat, so the card under test comes from the
 * stored history. It then acts on the card and checks the text that the card ends with, and in
 * several tests the exact list of actions that were sent. A fault is set with service.spoil just
 * before the press that has to meet it.
 */
import { DEMO_SECOND_ACCOUNT } from '../../service/demo/demoFamily';
import { conversationOf } from '../../service/testing/conversation';
import { EVENTS } from '../capture/line';
import { holdAnswers } from '../holdAnswers';
import { atRest } from './reading';
import { ACTIONS, expect, LOST, MESSAGES, REFUSED, type Room, test } from './room';

const AN_ID = expect.any(String);

/** Opens a chat that already has the answer to this phrase. */
async function openOn(room: Room, text: string) {
  const answer = room.entry(await room.api.ask(text));
  await room.open();
  return answer;
}

test('a failed move can be retried, and its buttons are disabled during the request', async ({
  room,
  service,
}) => {
  const offer = await openOn(room, 'Перенеси стоматолога на пятницу в 12');
  // The \s in the pattern also accepts a no-break space around the arrow.
  await expect(offer).toContainText(/10:00\s→\sпт.*12:00/);
  const move = room.button(/^Перенести на /);

  await service.spoil(REFUSED);
  await move.click();
  await expect(offer.getByRole('alert')).toHaveText(REFUSED.message);

  // Holding the answers makes the busy state last long enough to be checked.
  const release = await holdAnswers(room.page, ACTIONS);
  await move.dblclick();
  await expect(move).toHaveAttribute('aria-busy', 'true');
  // The filter counts enabled buttons only, so zero means that the offer's other buttons are
  // blocked too, not just the pressed one.
  await expect(offer.getByRole('button', { disabled: false })).toHaveCount(0);
  release();
  await expect(offer).toHaveText(/^Перенесено на пт.*12:00$/);
  const request = { action: 'edit_apply', eventId: AN_ID };
  // One request was refused and one is the retry. A third would mean that the second half of the
  // double click got through.
  await expect.poll(() => room.actions()).toEqual([request, request]);
});

test('one of several matching records is cancelled, and another offer is declined', async ({
  room,
}) => {
  // Asked first, so that two undecided offers stand in the chat together and deciding one can be
  // seen to leave the other alone.
  const reminder = room.entry(await room.api.ask('Напоминай про стоматолога за 2 часа'));
  const several = await openOn(room, 'Отмени бассейн или утренник');

  await expect(several.getByRole('button')).toHaveText([
    /^Бассейн/,
    /^Утренник/,
    /^Вся серия/,
    'Не надо',
  ]);
  await room.press(/одна из этих\? Утренник, /);
  await expect(several).toHaveText(/^Отменено · вс/);
  // The other offer has already turned into its result, so this press is meant for the reminder's
  // button.
  await room.button('Не надо').press('Enter');
  await expect(reminder).toHaveText('Отклонено');
  await expect
    .poll(() => room.actions())
    .toEqual([{ action: 'edit_apply', eventId: AN_ID, scope: 'one' }, { action: 'edit_dismiss' }]);
});

test('a whole series is changed', async ({ room }) => {
  const series = await openOn(room, 'Переименуй бассейн в Плавание');
  await expect(series).toContainText('название — «Плавание»');
  await room.press('Вся серия «Бассейн»');
  await expect(series).toHaveText('Серия изменена');
  await expect
    .poll(() => room.actions())
    .toEqual([{ action: 'edit_apply', eventId: AN_ID, scope: 'series' }]);
});

test('an accepted offer can’t be declined while the history is being refetched', async ({
  room,
}) => {
  const offer = await openOn(room, 'Отмени стоматолога');
  await offer.waitFor();
  // Only the GET of the history is held. The action itself goes through, while the list still
  // shows the offer as it was before.
  const release = await holdAnswers(room.page, MESSAGES, 'GET');
  // The wait starts before the press, because a quick response could otherwise arrive unnoticed.
  const answered = room.page.waitForResponse((one) => one.url().endsWith('/action'));
  await room.press('Отменить запись');
  // Waiting for the whole body puts the check below after the request, so the button can't be
  // disabled merely because the request is still running.
  await (await answered).finished();
  await atRest(room);
  await expect(room.button('Не надо')).toBeDisabled();
  release();
  await expect(offer).toHaveText(/^Отменено/);
});

test('a change is applied to all matching records though the response is lost', async ({
  room,
  service,
}) => {
  const all = await openOn(room, 'Отмени все бассейны');
  // The card names five records and counts the rest: 5 + 13 = 18, the number on the button.
  await expect(all).toContainText('и ещё 13');
  await service.spoil(LOST);
  await room.press('Применить ко всем (18)');
  await expect(all).toHaveText('Готово — применил к 18 записям.');
  // A single action shows that the result reached the card without the change being sent a second
  // time.
  await expect.poll(() => room.actions()).toEqual([{ action: 'edit_apply_all' }]);
});

test('an automatic edit can be undone, after an error and with a lost response', async ({
  room,
  service,
}) => {
  const edit = await openOn(room, 'Стоматолога перенесли на пятницу');
  await service.spoil(REFUSED);
  await room.press('Отменить');
  await expect(edit.getByRole('alert')).toHaveText(REFUSED.message);

  await service.spoil(LOST);
  await room.button('Отменить').press('Enter');
  await expect(edit).toContainText('Вернул как было');
  // The message left by the refused attempt has to go once the undo has succeeded.
  await expect(edit.getByRole('alert')).toHaveCount(0);
});

test('an undo on another phone shows here, and Тамиро asks what was wrong', async ({ room }) => {
  const edit = await room.api.ask('Стоматолога перенесли на пятницу');
  await room.open();
  await expect(room.entry(edit)).toContainText('Перенёс «Стоматолог»');

  // The undo goes through the API, past the open page, which therefore has to learn of it from the
  // service.
  await room.api.act(edit.id, { action: 'edit_undo' });
  await room.press('Не то время');
  await expect(room.entry(edit)).toHaveText(/^Вернул как было.*Спасибо,\sисправлюсь$/);
});

test('nobody is asked what was wrong after saying it', async ({ room }) => {
  const edit = await openOn(room, 'Стоматолога перенесли на пятницу');
  await room.say('нет, на субботу');
  // A plain string is compared with the whole text of the card, so a question about what was wrong
  // would fail here.
  await expect(edit).toHaveText('Вернул как было');
});

test('an undo that comes too late says why', async ({ room, service }) => {
  const konstantin = conversationOf(
    service.client,
    await service.client.signIn(DEMO_SECOND_ACCOUNT),
  );
  const changed = await room.api.ask('Стоматолога перенесли на пятницу');
  const listedAnew = await room.api.ask('Убери хлеб из покупок');
  const late = await room.api.ask('Допиши к утреннику: взять корону');
  const cancelled = await room.api.ask('Утренник отменяется');
  // The type check narrows the answer to the kind that has candidates. The first one gives the id
  // of the record that the second account changes next.
  const [dentist] = changed.type === 'edit_offer' ? changed.payload.candidates : [];
  await konstantin.call(`PATCH ${EVENTS}/${dentist?.eventId}`, { location: 'Садовая, 3' });
  await konstantin.ask('Купить хлеб');
  await room.open();

  // The button is looked up inside its own entry, because several entries in this chat have one
  // with the same name.
  const undo = async (edit: { id: string }, note: string | RegExp) => {
    await room.entry(edit).getByRole('button', { name: 'Отменить' }).press('Enter');
    await expect(room.entry(edit)).toContainText(note);
  };
  await undo(changed, /^Перенесено на пт.*запись меняли после\sправки\.$/);
  await undo(listedAnew, 'покупку меняли после отмены');
  // The first two undos run before the clock moves, so their refusals come from the later changes
  // and not from the time that has passed.
  await service.moveClock('2025-03-04T07:00:00.000Z');
  await undo(late, 'Запись жива — поправь или отмени в её меню');
  await undo(cancelled, /запись меняли после\sправки\.$/);
});

test('a move offers no undo once the old time has passed', async ({ room }) => {
  const passed = await room.api.ask('Бассейн перенесли на среду в 18');
  const ahead = await room.api.ask('Стоматолога перенесли на пятницу');
  // Only the page's clock is moved, and before the chat opens, so the old time of one record is
  // already past when its card is first drawn.
  await room.page.clock.setSystemTime('2025-03-03T15:00:00.000Z');
  await room.open();
  await expect(room.entry(ahead).getByRole('button')).toHaveText('Отменить');
  // The pattern ends right after the time, so the label of a leftover undo button would break the
  // match.
  await expect(room.entry(passed)).toHaveText(/^Перенёс «Бассейн».*18:00\.$/);
});
