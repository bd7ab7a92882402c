/*
 * Checks what becomes of a record when the line is used again before its response arrives or after
 * it fails. `sendAndReopen` holds the response back and reopens the line with the sent phrase
 * still in it; a test then changes the text, sends again and releases the response. The outcome is
 * read from the service, which shows whether there are two records, one, or a corrected one.
 */
import type { Page } from '@playwright/test';
import type { CalendarEntry } from '../../src/contracts/calendar';
import type { FamilyService } from '../familyService';
import { holdAnswers } from '../holdAnswers';
import { listed, stock } from '../lists/shop';
import { askAsAnna } from '../people';
import { march } from '../records';
import { EVENTS, expect, type lineOn, PURCHASES, test } from './line';

const WEDNESDAY = 'гитара в среду в 17';
const FRIDAY = 'гитара в пятницу в 17';

test.beforeEach(async ({ page, line }) => {
  await page.goto('/today');
  await line.button('Спроси Тамиро').waitFor();
});

async function lessons(service: FamilyService) {
  const ask = await askAsAnna(service);
  // The range starts on Monday 3 March, so it covers the Wednesday and Friday lessons, the 5th and
  // the 7th. The result keeps the service's order, which the comparisons below rely on.
  const { events } = await ask(`GET /events?from=${march(3)}&to=${march(20)}`);
  return (events as CalendarEntry[])
    .filter(({ title }) => title === 'Гитара')
    .map(({ startsAt }) => startsAt);
}

type Line = ReturnType<typeof lineOn>;

/** Sends a phrase, closes the line and opens it again, all before the response. */
async function sendAndReopen(page: Page, line: Line, path: string, phrase: string) {
  // The hold must be in place before «Добавить», or the response could slip through. The caller
  // gets `release` and has to call it.
  const release = await holdAnswers(page, path);
  await line.open(phrase);
  await line.press('Добавить');
  await line.close();
  await line.open();
  await expect(line.field).toHaveValue(phrase);
  return release;
}

for (const isAnswered of [true, false]) {
  const when = isAnswered ? 'after' : 'before';
  test(`the next record, sent ${when} the response, leaves the first one in the calendar`, async ({
    page,
    line,
    service,
  }) => {
    const release = await sendAndReopen(page, line, EVENTS, WEDNESDAY);
    if (isAnswered) {
      release();
      // The response itself empties the line; waiting for that makes sure that the second phrase
      // starts from a settled state.
      await expect(line.field).toHaveValue('');
    }
    await line.field.fill(FRIDAY);
    await line.press('Добавить');
    // In the `before` case the first response gets through only now, when the second record has
    // already been sent.
    release();
    await expect.poll(() => lessons(service)).toEqual([march(5, 17), march(7, 17)]);
  });
}

test('the same words, typed again while the response comes, are the same record', async ({
  page,
  line,
  service,
  posted,
}) => {
  const release = await sendAndReopen(page, line, EVENTS, WEDNESDAY);
  // The line must hold other words when the response arrives, so that typing the phrase again is a
  // fresh entry and not the untouched draft.
  await line.field.fill('');
  await line.field.fill('гитара');
  release();
  await expect(page.getByRole('alert')).toHaveText(/^Записано/);
  await line.field.fill(WEDNESDAY);
  await line.press('Добавить');
  // Two requests but one lesson: the calendar is read only after the second request is seen, as
  // one lesson before it would prove nothing.
  await expect.poll(() => posted(EVENTS)).toHaveLength(2);
  expect(await lessons(service)).toEqual([march(5, 17)]);
});

test('the next purchase leaves the first one on the list', async ({ page, line, service }) => {
  await stock(service, []);
  const release = await sendAndReopen(page, line, PURCHASES, 'купить рис 1 кг');
  await line.field.fill('купить рис для суши');
  await line.press('Добавить');
  release();
  // Sorting makes the check independent of which purchase is stored first.
  const titles = async () => (await listed(service)).map(({ title }) => title).sort();
  await expect.poll(titles).toEqual(['Рис 1 кг', 'Рис для суши']);
});

for (const { path, phrase, title } of [
  { path: EVENTS, phrase: 'психолог в среду в 17', title: 'Психолог' },
  { path: EVENTS, phrase: 'психолог по средам в 17', title: 'Психолог' },
  { path: PURCHASES, phrase: 'купить удочку', title: 'Удочку' },
]) {
  for (const way of ['words', 'lock']) {
    test(`«${phrase}», hidden by ${way} before the response, is visible to nobody else`, async ({
      page,
      line,
      service,
    }) => {
      const release = await sendAndReopen(page, line, path, phrase);
      if (way === 'words') await line.field.fill(`${phrase}, Косте не говори`);
      else await line.press('Видно всей семье');
      await line.press('Добавить');
      release();
      await expect(page.getByRole('alert')).toHaveText(/^(Записано|В\sпокупках)/);
      await expect(line.field).toHaveCount(0);

      const ask = await askAsAnna(service);
      const { events } = await ask(`GET /events?from=${march(3)}&to=${march(20)}`);
      const records = [...events, ...(await listed(service))].filter((one) => one.title === title);
      // Occurrences of a weekly event share their `seriesId` and collapse into one string. A first
      // copy left visible to the family would add a second string, and no record at all would give
      // a size of 0.
      const seen = records.map(({ seriesId, visibility }) => `${seriesId} ${visibility}`);
      expect(new Set(seen).size).toBe(1);
      expect(seen[0]).toContain('PRIVATE');
    });
  }
}

test('after an error, the next lesson leaves the first one in the calendar', async ({
  line,
  service,
}) => {
  // The service answers 502 although it saves the record, so the first lesson exists while the
  // line shows an error.
  await service.spoil({ path: EVENTS, method: 'POST', status: 502, carriedOut: true });
  await line.open(WEDNESDAY);
  await line.press('Добавить');
  await expect(line.ticket.getByRole('alert')).toBeVisible();
  await line.field.fill(FRIDAY);
  await line.press('Добавить');
  await expect.poll(() => lessons(service)).toEqual([march(5, 17), march(7, 17)]);
});

test('a record that fails after the line was closed can still be corrected', async ({
  page,
  line,
  service,
}) => {
  await service.spoil({ path: EVENTS, method: 'POST', status: 502, carriedOut: true });
  const release = await holdAnswers(page, EVENTS);
  await line.open(WEDNESDAY);
  await line.press('Добавить');
  await line.close();
  release();
  await expect(page.getByRole('alert')).toContainText('Не записано');
  await line.open();
  // Only the hour changes, from 17 to 18, and a single lesson at 18 is expected; in the test
  // above, another day gives two lessons.
  await line.field.fill('гитара в среду в 18');
  await line.press('Добавить');
  await expect.poll(() => lessons(service)).toEqual([march(5, 18)]);
});
