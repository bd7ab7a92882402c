/*
 * Drives the notes wall in a browser and compares what it shows with what reaches the service.
 * Setup such as an emptied wall, a held answer, a planned failure or a substituted response comes
 * before the page opens, so that its first request already meets it. One test puts two phones on
 * the same wall, and one measures a long list frame by frame from inside the page.
 */
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { holdAnswers } from '../holdAnswers';
import { sectionTab } from '../named';
import { secondPhone } from '../people';
import { CODE, clearWall, manyNotes, NOTES, notesOn, SIZES, sentToNotes, WALL } from './wall';

test('the notes load, fail, are retried and are empty, then the first note is added', async ({
  signedInPage: page,
  service,
}) => {
  const notes = notesOn(page);
  await clearWall(service);
  const answer = await holdAnswers(page, NOTES, 'GET');
  await service.spoil({ path: NOTES, status: 500, message: 'Уже чиним' });

  await page.goto(WALL);
  // The progress bar is certain to be there only while the answer is held, so the wait comes
  // before the release.
  await page.getByRole('progressbar').waitFor();
  answer();
  await expect(page.getByText('Уже чиним')).toBeVisible();
  await notes.button('Повторить').click();
  await expect(page.getByText(/^Размеры, телефоны, адреса/)).toBeVisible();
  await expect(notes.search).toBeHidden();

  await notes.tile.dblclick();
  await expect(notes.field).toBeFocused();
  // Text of only a space and a line break must not become a note. The single POST expected below
  // proves that this round sent nothing.
  await notes.field.fill(' \n');
  await notes.done.click();
  await notes.tile.click();
  // The line break at the start and the space at the end must be trimmed, while the break between
  // the two lines stays.
  await notes.field.fill('\nWi-Fi\nпароль на роутере ');
  await notes.onlyMine.click();
  // The second click must not save the note again: the list of POST bodies below has exactly one
  // entry.
  await notes.done.dblclick();

  await expect(notes.card('Wi-Fi', 'только я')).toContainText('Анна · сегодня');
  await expect
    .poll(async () => (await service.requests(NOTES, 'POST')).map(({ body }) => body))
    .toEqual([{ text: 'Wi-Fi\nпароль на роутере', visibility: 'PRIVATE' }]);
  await expect(page.getByText('Заметка не сохранена')).toBeHidden();
});

test('search works offline, and is cleared when the section is left', async ({
  signedInPage: page,
  service,
}) => {
  const notes = notesOn(page);
  await page.goto(WALL);
  await notes.tile.waitFor();
  // An array makes the assertion check the number and the order of the cards as well as their
  // text.
  await expect(notes.cards).toHaveText([new RegExp(CODE), new RegExp(SIZES)]);
  // The cards are on the screen by now, so every search below has to work on notes that were
  // already loaded.
  await service.stop();

  await notes.search.fill('обувь ЛЕВА');
  await expect(notes.cards).toHaveText([new RegExp(SIZES)]);
  await expect(notes.tile).toBeHidden();
  // A query of spaces alone counts as no query, so the tile for a new note comes back.
  await notes.search.fill('  ');
  await expect(notes.tile).toBeVisible();
  await notes.search.fill('гараж');
  await expect(page.getByText('Ничего не нашлось')).toBeVisible();

  await sectionTab(page, 'Задачи').click();
  await sectionTab(page, 'Заметки').click();
  // «гараж» matched nothing, so two cards can be here only if the query was dropped on leaving.
  await expect(notes.cards).toHaveCount(2);
});

test('a stale note on a second phone is updated before it can be overwritten', async ({
  signedInPage: page,
  service,
  browser,
}) => {
  test.slow();
  const anna = notesOn(page);
  const hisPage = await secondPhone(browser, service);
  const kostya = notesOn(hisPage);
  // A fixed clock makes the notes on his phone stale without a wait.
  const later = (minutes: number) => hisPage.clock.setFixedTime(Date.now() + minutes * 60_000);
  await later(0);
  await Promise.all([page.goto(WALL), hisPage.goto(WALL)]);
  await kostya.card(CODE, 'закреплена').waitFor();

  await anna.card(SIZES).click();
  await expect(page.getByLabel('Видимость: Видно семье')).toBeVisible();
  await anna.field.fill('Лёва вырос: 152');
  await anna.done.click();
  await anna.card(CODE, 'закреплена').click();
  await anna.onlyMine.click();
  // Both of her changes, the text and the visibility, must have reached the service before he
  // opens anything.
  await expect.poll(async () => (await sentToNotes(service, 'PATCH')).length).toBe(2);

  // He opens a note whose cached text is stale. The editor must not save the old text.
  await later(5);
  await kostya.card(SIZES).click();
  await expect(kostya.field).toHaveValue('Лёва вырос: 152');
  await kostya.done.click();
  // One card is left on his wall, because she has made the other note private.
  await expect(kostya.cards).toHaveText([/Лёва вырос: 152/]);
  // The count is still hers alone: closing the editor with nothing changed must not send a third
  // PATCH.
  await expect.poll(() => sentToNotes(service, 'PATCH')).toHaveLength(2);
});

/** Scrolls by a step in each frame, and returns the rendering faults that it saw. */
const scrollWall = (page: Page, step: number, frames: number) =>
  notesOn(page).search.evaluate(
    async (field, { step, frames }) => {
      // Climbs from the search field to the nearest ancestor that scrolls, or stops at the root
      // element if there is none.
      let list = field;
      while (getComputedStyle(list).overflowY !== 'auto' && list.parentElement)
        list = list.parentElement;
      const tops = new Map<string | null, number>();
      const faults = new Set<string>();
      for (let frame = 0; frame < frames; frame++) {
        list.scrollTop += step;
        // Lets the browser reach its next frame, so that each step is measured separately.
        await new Promise(requestAnimationFrame);
        if (list.getAnimations({ subtree: true }).length > 0) faults.add('something is animated');
        for (const card of list.querySelectorAll('[aria-label^="Заметка"]')) {
          const { top, bottom } = card.getBoundingClientRect();
          if (bottom < 0 || top > innerHeight) continue;
          // Scrolling alone doesn't change this sum. A card at 300 with the list at 5000 gives
          // 5300, and after a step of -60 it is at 360 with the list at 4940, which is 5300 again.
          const place = Math.round(top + list.scrollTop);
          // A card seen for the first time has no stored place and is compared with itself, so it
          // can't be a fault.
          if ((tops.get(card.ariaLabel) ?? place) !== place) faults.add(`${card.ariaLabel} moved`);
          tops.set(card.ariaLabel, place);
        }
      }
      return { faults: [...faults], seen: tops.size };
    },
    { step, frames },
  );

test('of 500 notes only the visible ones render, without jumps, and the scroll position stays', async ({
  signedInPage: page,
}) => {
  const notes = notesOn(page);
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  await page.route(`**${NOTES}`, (route) => route.fulfill({ json: { notes: manyNotes(500) } }));
  await page.goto(WALL);
  await notes.card('№0').hover();

  // Each attempt scrolls three times by 5000 pixels, until the last rendered card has a number of
  // three digits, which means that the list is at least at №100.
  await expect(async () => {
    await scrollWall(page, 5000, 3);
    expect(await notes.cards.last().textContent()).toMatch(/№\d{3}/);
  }).toPass({ intervals: [0] });
  const { faults, seen } = await scrollWall(page, -60, 60);
  expect(faults).toEqual([]);
  // Without this, an empty list of faults could also mean that hardly any card was measured.
  expect(seen).toBeGreaterThan(20);
  expect(await notes.cards.count()).toBeLessThan(50);

  const card = notes.cards.nth(12);
  // The label identifies the card from here on, since the twelfth index may point to another card
  // once the list renders again.
  const name = (await card.getAttribute('aria-label')) ?? '';
  // Hovering scrolls the card into view if needed, so the click below doesn't shift the list after
  // the place was measured.
  await notes.button(name).hover();
  const place = await notes.button(name).boundingBox();
  await notes.button(name).click();
  await notes.back.click();
  await expect.poll(() => notes.button(name).boundingBox()).toEqual(place);

  await notes.search.fill('№499');
  await expect(notes.cards).toHaveText([/№499/]);
  // The list was scrolled far down, and the only match must still be visible without scrolling by
  // hand.
  await expect(notes.cards).toBeInViewport();
});
