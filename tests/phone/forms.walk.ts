/*
 * Checks where the screen reader goes, and what it says, when the calendar changes its month and
 * when an event is corrected. `openCalendar` brings the app to today, and `hearTaps` then turns a
 * series of taps into one line of speech for each, which the walks compare as a whole. The second
 * walk needs `rehearse` before the app is opened, because it corrects one event of a series.
 */
import { beforeEach, expect, test } from '@jest/globals';
import { capitalize } from '../../src/contracts/rules/capitalize';
import { phone } from './device/phone';
import { family } from './family';
import { type App, openApp } from './openApp';

beforeEach(async () => {
  await family.signIn();
  phone.hasScreenReader = true;
  // The app has already asked about reminders.
  phone.vault.set('tamiro.push-preprompt', '1');
});

/** An event today, and again in a week. */
async function rehearse() {
  const start = new Date();
  const again = new Date(start.getTime() + 7 * 24 * 60 * 60_000);
  await family.client.send('POST /calendar/families/demo-family/events', {
    token: await family.client.signIn(),
    body: {
      requestKey: `app-${'0'.repeat(32)}`,
      title: 'Хор',
      startsAt: start.toISOString(),
      reminderOffsetsMin: [],
      repeat: { weekdays: [start.getDay()], endsOn: again.toISOString().slice(0, 10) },
    },
  });
}

/** Double taps, each with all that is announced until the app is quiet. */
async function hearTaps(app: App, ...taps: (string | RegExp)[]) {
  // Announcements after the same tap are joined with « | », so a repetition makes the line differ
  // from the expected one. A tap that is followed by silence fails in `hear`.
  const heard: string[] = [];
  for (const tap of taps) {
    await app.act(tap);
    heard.push((await app.hear(/./)).join(' | '));
  }
  return heard;
}

async function openCalendar() {
  const app = await openApp();
  await app.act('Календарь');
  await app.waitFor('today', () =>
    app.stops().some((stop) => /сегодня, кнопка, выбрано/.test(stop)),
  );
  return app;
}

test('changing the month announces the new one once, and opening the calendar none', async () => {
  const monthIn = (months: number) => {
    // Without a day, the date is the first of the month, so no short month is skipped. In
    // December, month 11 + 1 becomes January of the next year.
    const day = new Date(new Date().getFullYear(), new Date().getMonth() + months);
    return capitalize(day.toLocaleDateString('ru', { month: 'long' }));
  };
  const app = await openCalendar();
  expect(app.heard()).not.toContain(monthIn(0));
  // Uses up what is said about the day, so that the next expectation begins with the month.
  await hearTaps(app, /сегодня, кнопка/);
  expect(await hearTaps(app, 'Вперёд: месяц', 'Назад: месяц')).toEqual([monthIn(1), monthIn(0)]);
});

test('the focus moves into the form, to its question, and back to the card', async () => {
  await rehearse();
  const app = await openCalendar();
  await app.act('Хор');
  await app.waitFor('the card to be read', () => app.heard().includes('Хор, заголовок'));
  // In the last pattern, `[^|]*` allows no second announcement after the question.
  expect(await hearTaps(app, 'Изменить', 'Видно всей семье', 'Весь день', 'Сохранить')).toEqual([
    'ПРАВКА, заголовок',
    'Видно только мне',
    'отмечено',
    expect.stringMatching(/^Это занятие из серии[^|]*$/),
  ]);
  expect(await hearTaps(app, 'Назад к правке', 'Отмена')).toEqual([
    'ПРАВКА, заголовок',
    'Хор, заголовок',
  ]);
  await app.back();
  await app.waitFor('the row that had opened it', () => app.focus()?.startsWith('Хор, '));
});
