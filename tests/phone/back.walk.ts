/*
 * Presses the system's «Назад» again and again and checks that each press undoes one layer.
 * `app.back` answers `stayed` while the app still had something to close, and `left` once the
 * press went out of it. After a press the tests wait for the path or the words to change, since
 * closing takes time.
 */
import { expect, test } from '@jest/globals';
import { capitalize } from '../../src/contracts/rules/capitalize';
import { phone } from './device/phone';
import { family } from './family';
import { openApp } from './openApp';

/** An event that has just begun, so that it is on Today at any hour. */
async function beAtTheFair() {
  const inMinutes = (count: number) => new Date(Date.now() + count * 60_000).toISOString();
  await family.client.send('POST /calendar/families/demo-family/events', {
    token: await family.client.signIn(),
    body: {
      requestKey: `app-${'0'.repeat(32)}`,
      title: 'Ярмарка',
      startsAt: inMinutes(-1),
      endsAt: inMinutes(60),
      reminderOffsetsMin: [],
    },
  });
}

test('«Назад» closes one sheet or screen at a time, and leaves the app from Today', async () => {
  await family.signIn();
  await beAtTheFair();
  // The month's name, such as «Март», is the sign that the day picker is open.
  const month = capitalize(new Date().toLocaleDateString('ru', { month: 'long' }));
  // The app has already asked about reminders.
  phone.vault.set('tamiro.push-preprompt', '1');
  const app = await openApp();
  await app.press('Календарь');
  await app.waitFor('the calendar', () => app.path() === '/calendar');
  expect(await app.back()).toBe('stayed');
  await app.waitFor('Today', () => app.path() === '/today');

  await app.press(/Ярмарка/);
  await app.press('Изменить');
  await app.press('Другой день');
  await app.see(month);
  await app.back();
  // Matches when the month appears nowhere after «ПРАВКА», so the picker has closed but the form
  // is still there. The `s` flag lets the dot cross line breaks; without it, a month on a later
  // line would go unnoticed.
  const form = new RegExp(`ПРАВКА(?!.*${month})`, 's');
  await app.waitFor('the form alone', () => form.test(app.words()));
  await app.back();
  // The same test one layer down: the card's «Перенести» is there, with no form after it.
  await app.waitFor('the card alone', () => /Перенести(?!.*ПРАВКА)/s.test(app.words()));
  expect(await app.back()).toBe('stayed');
  await app.waitFor('Today', () => app.path() === '/today');
  expect(await app.back()).toBe('left');
});

test('«Назад» returns from the code screen to onboarding, and leaves the app from there', async () => {
  const app = await openApp();
  await app.press('Пропустить');
  await app.press('У меня есть код');
  await app.see('Тебя позвали в семью');
  expect(await app.back()).toBe('stayed');
  await app.waitFor('the story', () => app.path() === '/onboarding');
  expect(await app.back()).toBe('left');
});
