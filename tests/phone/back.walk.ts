import { expect, test } from '@jest/globals';
import { phone } from './device/phone';
import { family } from './family';
import { openApp } from './openApp';

test('«Назад» closes one thing after the other, and leaves the app from Today', async () => {
  await family.signIn();
  // Reminders were asked about on another day.
  phone.vault.set('tamiro.push-preprompt', '1');
  const app = await openApp();
  await app.press('Календарь');
  await app.waitFor('the calendar', () => app.path() === '/calendar');
  expect(await app.back()).toBe('stayed');
  await app.waitFor('Today', () => app.path() === '/today');

  await app.press(/Бассейн/);
  await app.press('Изменить');
  await app.press('Другой день');
  await app.see('Декабрь');
  await app.back();
  expect(app.words()).toMatch(/ПРАВКА(?!.*Декабрь)/s);
  await app.back();
  expect(app.words()).toMatch(/Перенести(?!.*ПРАВКА)/s);
  expect(await app.back()).toBe('stayed');
  await app.waitFor('Today', () => app.path() === '/today');
  expect(await app.back()).toBe('left');
});

test('«Назад» returns to the story that was left for a code, and leaves the app from there', async () => {
  const app = await openApp();
  await app.press('Пропустить');
  await app.press('У меня есть код');
  await app.see('Тебя позвали в семью');
  expect(await app.back()).toBe('stayed');
  await app.waitFor('the story', () => app.path() === '/onboarding');
  expect(await app.back()).toBe('left');
});
