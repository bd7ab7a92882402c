/*
 * Checks that records meant to be secret stay so, from the ticket down to what Костя can read. A
 * test brings a secret about by a default, by words, by the lock or by an earlier record, and then
 * reads the service as Костя. Before that it waits until the record has gone through, because
 * something not yet saved is absent for him, too.
 */
import { NOTES } from '../lists/wall';
import { asAnna } from '../people';
import { seenByKostya } from '../readingAlong';
import { addEvents, march } from '../records';
import { EVENTS, expect, MESSAGES, test } from './line';
import { thinkFor } from './talk';

test('a secret that somebody was added to by mistake is one again once they are off', async ({
  page,
  line,
  service,
  posted,
}) => {
  // Set before the page loads, so that the line starts out with private records as the default.
  await asAnna(service, 'PATCH /families/members/self', { defaultRecordVisibility: 'PRIVATE' });
  await page.goto('/today');
  await line.open('подарок Косте завтра в 15');
  await line.press('Изменить', 'Елизавета');
  // Adding a participant widens the record to the family; taking her off has to bring back the
  // private default.
  await expect(line.ticket).toContainText('Семья');
  await line.press('Елизавета');
  await expect(line.ticket).toContainText('Только я');
  await line.press('Добавить');
  await expect(line.field).toHaveCount(0);
  expect(await posted(EVENTS)).toMatchObject([{ title: 'Подарок Косте', visibility: 'PRIVATE' }]);
  expect(await seenByKostya(service)).not.toContain('Подарок Косте');
});

test('what somebody hasn’t been told yet isn’t in their calendar', async ({
  page,
  line,
  service,
}) => {
  await page.goto('/today');
  await line.open('собеседование завтра в 11, Косте пока не сказала');
  await expect(line.ticket).toContainText('Только я');
  await line.press('Добавить');
  await expect(line.field).toHaveCount(0);
  // The first letter is left out so that the check catches the title whether it was capitalised or
  // not.
  expect(await seenByKostya(service)).not.toContain('обеседование');
});

test('a reminder of a secret is one, too', async ({ page, line, service }) => {
  const secret = { title: 'Сюрприз Косте', visibility: 'PRIVATE' as const };
  await addEvents(service, [{ ...secret, startsAt: march(3, 19) }]);
  await page.goto('/today');
  // The phrase below has no word of secrecy in it. The page must have loaded the secret record for
  // the line to recognise its title.
  await expect(page.getByText('Сюрприз Косте').first()).toBeVisible();
  await line.open('напомни завтра в 10 про сюрприз Косте');
  await expect(line.ticket).toContainText('Только я');
  await line.press('Добавить');
  await expect(line.field).toHaveCount(0);
  expect(await seenByKostya(service)).not.toContain('юрприз');
});

test('words that were a secret record still are one as a message to Тамиро', async ({
  page,
  line,
  service,
  posted,
}) => {
  await thinkFor(service, 0);
  await page.goto('/today');
  await line.open('код от сейфа');
  await line.press('Видно всей семье');
  await line.field.fill('код от сейфа 9917');
  await expect(line.ticket).toContainText('Только я');
  await line.press('Отправить');
  await expect(line.field).toHaveCount(0);
  // A message is plain text, so the privacy chosen on the ticket travels as words added to its
  // end.
  expect(await posted(MESSAGES)).toMatchObject([{ text: 'код от сейфа 9917, только для меня' }]);
  // Anna's notes must contain the number first; otherwise its absence for Костя would prove
  // nothing.
  await expect
    .poll(async () => JSON.stringify(await asAnna(service, `GET ${NOTES}`)))
    .toContain('9917');
  expect(await seenByKostya(service)).not.toContain('9917');
});

test('a suggestion to repeat a secret makes another secret', async ({ page, line, service }) => {
  const secret = { title: 'Психолог', visibility: 'PRIVATE' as const };
  await addEvents(
    service,
    [1, 2].map((day) => ({ ...secret, startsAt: march(day, 15) })),
  );
  await page.goto('/today');
  await line.open();
  await line.press('Ещё раз: Психолог');
  // The suggestion has filled the line, so the day is typed after its text; `fill` would replace
  // the words that make it a repeat.
  await line.field.press('End');
  await line.field.pressSequentially('завтра');
  await expect(line.ticket).toContainText('Только я');
  await line.press('Добавить');
  await expect(line.field).toHaveCount(0);
  expect(await seenByKostya(service)).not.toContain('Психолог');
});
