/*
 * Types phrases into the input line and checks where each ends up: as a calendar record, as
 * purchases or as a message to Тамиро. A table drives the first tests along one path, from the
 * ticket's preview to the posted body, the toast and the emptied line. Later ones check the
 * toast's place and its «Отменить», a suggestion drawn from past records, and the ticket's flight
 * to its tab. Where time on screen matters, the page's clock is stopped and moved by hand.
 */
import { addEvents, march } from '../records';
import { stopTime } from '../stopTime';
import { A_REQUEST_KEY, AN_EXTERNAL_ID, EVENTS, expect, MESSAGES, PURCHASES, test } from './line';

/**
 * Each entry gives the words on the ticket, the one request expected and the toast's text. Today
 * is Monday, 3 March, and Moscow is at UTC+3, so «завтра в 10» is sent as 07:00 UTC on the 4th. An
 * event without a stated end gets one hour; a task gets no end. Bodies are compared as a whole, so
 * a field that isn't listed, such as reminders for «врач», must not be sent.
 */
const PHRASES = [
  {
    phrase: 'завтра в 10 врач',
    shows: ['Завтра', '10:00', '4 марта', 'СОБЫТИЕ', 'Врач'],
    path: EVENTS,
    body: {
      requestKey: A_REQUEST_KEY,
      recordType: 'EVENT',
      title: 'Врач',
      startsAt: '2025-03-04T07:00:00.000Z',
      allDay: false,
      endsAt: '2025-03-04T08:00:00.000Z',
      visibility: 'FAMILY',
    },
    says: /^Записано\s·\s.*4\sмар.*\s10:00.*Отменить/,
  },
  {
    // Her default reminder, «за день», would be in the past.
    phrase: 'собрание сегодня в 18',
    shows: ['Сегодня', '18:00', 'СОБЫТИЕ', 'Собрание'],
    path: EVENTS,
    body: {
      requestKey: A_REQUEST_KEY,
      recordType: 'EVENT',
      title: 'Собрание',
      startsAt: '2025-03-03T15:00:00.000Z',
      allDay: false,
      endsAt: '2025-03-03T16:00:00.000Z',
      reminderOffsetsMin: [60],
      visibility: 'FAMILY',
    },
    says: /^Записано\s·\s.*18:00.*Отменить/,
  },
  {
    phrase: 'каток 5.01.24 в 12',
    shows: ['Пятница', '12:00', '5 янв 2024', 'СОБЫТИЕ', 'Каток'],
    path: EVENTS,
    body: {
      requestKey: A_REQUEST_KEY,
      recordType: 'EVENT',
      title: 'Каток',
      startsAt: '2024-01-05T09:00:00.000Z',
      allDay: false,
      endsAt: '2024-01-05T10:00:00.000Z',
      visibility: 'FAMILY',
    },
    says: /^Записано\s·\s.*5\sянв\.\s2024\s12:00.*Отменить/,
  },
  {
    phrase: 'по будням в 19 Лёве делать уроки',
    shows: ['Сегодня', '19:00', 'ЗАДАЧА', 'по будням', 'Лёва'],
    path: EVENTS,
    body: {
      requestKey: A_REQUEST_KEY,
      recordType: 'TASK',
      title: 'Лёве делать уроки',
      startsAt: '2025-03-03T16:00:00.000Z',
      allDay: false,
      participantIds: ['demo-leva'],
      repeat: { weekdays: [1, 2, 3, 4, 5], endsOn: null },
      rewardStars: 1,
      needsCheck: true,
      visibility: 'FAMILY',
    },
    says: /^Записано\s·\s.*19:00$/,
  },
  {
    phrase: 'Лёва: убрать комнату за 3 звезды',
    shows: ['ЗАДАЧА', 'Убрать комнату', 'Лёва', '3'],
    path: EVENTS,
    body: {
      requestKey: A_REQUEST_KEY,
      recordType: 'TASK',
      title: 'Убрать комнату',
      startsAt: null,
      participantIds: ['demo-leva'],
      rewardStars: 3,
      needsCheck: true,
      visibility: 'FAMILY',
    },
    says: /^Записано/,
  },
  {
    phrase: 'купить кефир 3,2% и гречку',
    shows: ['ПОКУПКА', 'Кефир 3,2%, Гречка'],
    path: PURCHASES,
    body: { items: [{ title: 'Кефир 3,2%' }, { title: 'Гречка' }] },
    says: 'В покупках · Кефир 3,2%, Гречка',
  },
  {
    phrase: 'купить подарок Косте, только для меня',
    shows: ['ПОКУПКА', 'Только я', 'Подарок Косте'],
    path: PURCHASES,
    body: { items: [{ title: 'Подарок Косте', visibility: 'PRIVATE' }] },
    says: 'В покупках · Подарок Косте',
  },
  {
    phrase: 'забери меня завтра в 17',
    shows: ['Завтра', '17:00', 'ЗАДАЧА', 'Константин'],
    path: EVENTS,
    body: {
      requestKey: A_REQUEST_KEY,
      recordType: 'TASK',
      title: 'Забери меня',
      startsAt: '2025-03-04T14:00:00.000Z',
      allDay: false,
      participantIds: ['demo-konstantin'],
      visibility: 'FAMILY',
    },
    says: /^Записано\s·\s.*17:00/,
  },
];

for (const { phrase, shows, path, body, says } of PHRASES) {
  test(`«${phrase}» is filed once, by a double tap too`, async ({ page, line, posted }) => {
    await page.goto('/today');
    await line.open();
    await expect(line.field).toBeFocused();
    await page.keyboard.type(phrase);
    for (const words of shows) await expect(line.ticket).toContainText(words);

    // The second click may come before the line has closed, and the body must still arrive just
    // once.
    await line.button('Добавить').dblclick();
    const toast = page.getByRole('alert');
    await expect(toast).toHaveText(says);
    await expect(line.field).toHaveCount(0);
    await expect.poll(() => posted(path)).toEqual([body]);
    expect(await posted(MESSAGES)).toEqual([]);
    await expect(page).toHaveURL('/today');

    // Opened again to see that the filed phrase isn't kept as a draft.
    await line.open();
    await expect(line.field).toHaveValue('');
  });
}

test('a slow double tap on «Добавить» doesn’t press the tab beneath', async ({ page, line }) => {
  await page.goto('/today');
  await line.open('купить соль');
  // A double click has to count as one change; two would bring the visibility back to the whole
  // family.
  await page.getByRole('button', { name: 'Видно всей семье' }).dblclick();
  await expect(line.ticket).toContainText('Только я');
  const box = await line.button('Добавить').boundingBox();
  if (!box) throw new Error('«Добавить» is out of sight');
  await stopTime(page);
  for (const pause of [700, 1000]) {
    // Clicks at fixed coordinates, as the button may be gone by the second one and a locator would
    // wait for it. With the clock stopped, 700 ms of the page's time lie between the two clicks.
    await page.mouse.click(box.x + box.width / 2, box.y + box.height / 2);
    await page.clock.runFor(pause);
  }
  await page.clock.resume();
  await expect(line.field).toHaveCount(0);
  await expect(page).toHaveURL('/today');
});

for (const [phrase, hint] of [
  ['что у нас завтра?', 'Похоже на вопрос'],
  ['перенеси футбол на пятницу', 'Похоже на правку записи'],
]) {
  test(`«${phrase}» goes to Тамиро`, async ({ page, line, posted }) => {
    await page.goto('/calendar');
    // The spaces around the phrase must not reach the message, which is expected without them.
    await line.open(`  ${phrase} `);
    await expect(line.ticket).toContainText(`${hint} — отправь`);
    await line.button('Отправить').dblclick();

    await expect(line.button(/^(Открыть|Ответить)/)).toBeVisible();
    await expect
      .poll(() => posted(MESSAGES))
      .toEqual([{ text: phrase, externalId: AN_EXTERNAL_ID }]);
    expect(await posted(EVENTS)).toEqual([]);

    // Opening the input line closes the toast. The line starts empty.
    await line.open();
    await expect(line.field).toHaveValue('');
    await line.close();
    await expect(line.button(/^(Открыть|Ответить)/)).toHaveCount(0);
  });
}

test('«сантехник завтра не придёт» goes to Тамиро, as the calendar has the plumber', async ({
  page,
  line,
  service,
  posted,
}) => {
  await addEvents(service, [{ title: 'Сантехник', startsAt: march(4, 12) }]);
  await page.goto('/today');
  // The record has to be on the page before the phrase is typed: it is the plumber's entry that
  // makes these words a message and not a new event.
  await expect(page.getByText('Сантехник')).toBeVisible();
  await line.open('сантехник завтра не придёт');
  await line.press('Добавить');
  await expect.poll(() => posted(MESSAGES)).toHaveLength(1);
});

test('the toast doesn’t cover the dock, and its «Отменить» deletes the record', async ({
  page,
  line,
  service,
}) => {
  await page.goto('/today');
  await line.open('позвонить в школу');
  await line.field.press('Enter');
  const toast = await page.getByRole('alert').boundingBox();
  const dock = await line.button('Спроси Тамиро').boundingBox();
  // Without a box the values become NaN and the comparison fails, so a missing toast or dock can't
  // pass.
  expect(Number(toast?.y) + Number(toast?.height)).toBeLessThan(Number(dock?.y));

  await line.press('Отменить');
  await expect.poll(() => service.requests('', 'DELETE')).toHaveLength(1);
});

test('the toast leaves room for the next ticket, and its «Отменить» still works', async ({
  page,
  line,
  service,
}) => {
  // What a keyboard leaves of a small phone.
  await page.setViewportSize({ width: 360, height: 440 });
  await page.goto('/family');
  await line.open('завтра в 10 врач');
  await line.press('Добавить');
  const toast = page.getByRole('alert');
  await toast.waitFor();
  await line.press('Спроси Тамиро');
  await expect(line.field).toHaveValue('');
  // The clock stands still from here on, so the toast can't run out while it is measured. Each
  // pass below moves it by 500 ms for the layout to settle, first with the small ticket, then with
  // the expanded one.
  await stopTime(page);
  await line.field.fill('завтра в 11 родительское собрание');
  for (const isExpanded of [false, true]) {
    if (isExpanded) await line.press('Изменить');
    await page.clock.runFor(500);
    const [above, below] = [await toast.boundingBox(), await line.ticket.boundingBox()];
    expect(Number(above?.y) + Number(above?.height)).toBeLessThan(Number(below?.y));
  }
  await line.press('Отменить');
  await expect.poll(() => service.requests('', 'DELETE')).toHaveLength(1);
});

test('the toast of a record doesn’t cover what Тамиро says about the next phrase', async ({
  page,
  line,
}) => {
  await page.goto('/today');
  await line.open('завтра в 10 врач');
  await line.press('Добавить');
  const toast = page.getByRole('alert');
  await toast.waitFor();
  await stopTime(page);
  await line.press('Спроси Тамиро');
  await line.field.fill('что у нас завтра?');
  await line.field.press('Enter');
  const answer = page.getByTestId('capture-toast');
  // With the clock stopped, only these steps of 100 ms make time pass. They go on until the input
  // line has closed, and only then are the two boxes compared.
  await expect.poll(() => page.clock.runFor(100).then(() => line.field.count())).toBe(0);
  const [above, below] = [await toast.boundingBox(), await answer.boundingBox()];
  expect(Number(above?.y) + Number(above?.height)).toBeLessThan(Number(below?.y));
});

test('a regularly added record is suggested, and a tap fills the input line', async ({
  page,
  line,
  service,
  posted,
}) => {
  const token = await service.client.signIn();
  // Two Tuesdays in a row at 14:30 UTC, which is 17:30 in Moscow, are enough for a suggestion. The
  // index makes the request keys differ: 32 zeros for the first, 32 ones for the second.
  for (const [key, day] of ['2025-02-18', '2025-02-25'].entries()) {
    const body = {
      requestKey: `app-${String(key).repeat(32)}`,
      title: 'Сходить на каток',
      startsAt: `${day}T14:30:00.000Z`,
      participantIds: ['demo-elizaveta'],
    };
    await service.client.send(`POST ${EVENTS}`, { token, body });
  }

  await page.goto('/today');
  await line.open();
  await line.press('Ещё раз: Сходить на каток');
  await expect(line.field).toHaveValue('Сходить на каток в 17:30 ');
  // The suggestion ends in a space, so the typing continues it; the newline presses Enter.
  await page.keyboard.type('завтра\n');
  await expect(line.field).toHaveCount(0);
  // The two records from February were posted first, so the new one has index 2.
  await expect
    .poll(async () => (await posted(EVENTS))[2])
    .toMatchObject({
      recordType: 'EVENT',
      title: 'Сходить на каток',
      startsAt: '2025-03-04T14:30:00.000Z',
      participantIds: ['demo-elizaveta'],
    });
});

test.describe('in motion', () => {
  test.use({ reducedMotion: 'no-preference' });

  for (const [phrase, tab] of [
    ['завтра в 10 врач', 'Календарь'],
    ['купить гречку', 'Списки'],
  ]) {
    test(`«${phrase}» flies to the tab «${tab}», which hops`, async ({ page, line }) => {
      await page.goto('/family');
      const slot = await page.getByRole('tab', { name: tab }).boundingBox();
      await line.open(phrase);
      // A trial click waits until the button is visible and has stopped moving, but doesn't press
      // it. So the flight starts from a settled ticket.
      await line.button('Добавить').click({ trial: true });

      // Observed inside the page: on a busy machine Playwright could miss a frame.
      const watching = await line.ticket.evaluateHandle((ticket) => {
        const seen = { x: 0, y: 0, words: '', underToast: '', hopped: new Set<string | null>() };
        const field = document.querySelector('input');
        const wordsNow = () => `${ticket.textContent} ${field?.value}`;
        const words = wordsNow();
        new MutationObserver((changes) => {
          const { x, y, width, height } = ticket.getBoundingClientRect();
          // A ticket that has shrunk to nothing or left the page has no width. Its last real
          // centre is kept.
          if (width > 0) Object.assign(seen, { x: x + width / 2, y: y + height / 2 });
          // The words must stay the same for as long as the ticket is in the page; after that the
          // field may be emptied.
          if (ticket.isConnected && wordsNow() !== words) seen.words = 'changed';
          // The first opacity seen together with the toast is kept: even '0' is a non-empty
          // string, so later changes don't replace it.
          if (document.querySelector('[role=alert]'))
            seen.underToast ||= getComputedStyle(ticket).opacity;
          for (const { target } of changes) {
            const icon = target as HTMLElement;
            const place = icon.closest('[role=tab]');
            // Matches an enlarged icon such as scale(1.2), not one at rest with scale(1).
            if (place && /scale\(1\.\d/.test(icon.style.transform))
              seen.hopped.add(place.ariaLabel);
          }
        }).observe(document.body, { subtree: true, attributeFilter: ['style'] });
        return seen;
      });
      await line.press('Добавить');

      // Spread into an array, as a Set can't be handed out of the page as it is. A single entry
      // means that no other tab hopped.
      await expect.poll(() => watching.evaluate(({ hopped }) => [...hopped])).toEqual([tab]);
      await expect(line.field).toHaveCount(0);
      const { x, y, words, underToast } = await watching.jsonValue();
      expect(words).toBe('');
      expect(underToast).toBe('0');
      // With 0 digits the centres may differ by less than half a pixel.
      expect(x).toBeCloseTo(Number(slot?.x) + Number(slot?.width) / 2, 0);
      expect(y).toBeCloseTo(Number(slot?.y) + Number(slot?.height) / 2, 0);
    });
  }

  test('pressing Escape during the ticket’s flight doesn’t suppress the confirmation', async ({
    page,
    line,
  }) => {
    await page.goto('/today');
    await line.open('завтра в 10 врач');
    await line.press('Добавить');
    // The first number of the matrix is the horizontal scale. Once it begins with 0 the ticket is
    // shrinking, so Escape falls within the flight.
    await expect(line.ticket).toHaveCSS('transform', /matrix\(0/);
    await page.keyboard.press('Escape');
    await expect(page.getByRole('alert')).toContainText('Записано');
  });
});
