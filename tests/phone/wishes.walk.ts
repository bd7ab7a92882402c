/*
 * Follows a child's request for a prize from the press to the parent's answer, by what the screen
 * reader says. The child acts in the app, while the parent's decision goes straight to the
 * service, so the app learns of it only when it fetches the rewards again.
 */
import { expect, test } from '@jest/globals';
import { DEMO_CHILD_CODE } from '../../service/demo/demoFamily';
import { phone } from './device/phone';
import { family } from './family';
import { openApp } from './openApp';

const WISHES = '/rewards/requests';

test('a child’s request for a prize is announced, and so is the granted prize', async () => {
  const { client } = family;
  const joined = await client.send('POST /auth/join-child', { body: { code: DEMO_CHILD_CODE } });
  phone.vault.set('tamiro.session-token', joined.body.token);
  phone.vault.set('tamiro.push-preprompt', '1');
  phone.hasScreenReader = true;

  const app = await openApp();
  await app.act('Семья');
  await app.act('Хочу, Мороженое, кнопка');
  const asked = 'Копить на «Мороженое», кнопка, 5 звёзд, Ждёт ответа';
  // The focus has to be on the prize in its new state, with «Ждёт ответа» at the end.
  await app.waitFor('the reader on the prize', () => app.focus() === asked);

  await app.act('Сегодня');
  await app.waitFor('the stars', () => app.stops().some((stop) => stop.startsWith('Копилка')));
  // Takes what was said so far, so that the last check hears only what follows the decision.
  app.heard();
  const token = await client.signIn();
  const { body } = await client.send('GET /rewards', { token });
  const [{ id }] = body.requests;
  await client.send(`POST ${WISHES}/${id}/decision`, { token, body: { grant: true } });
  // A tick refetches the rewards, and with them the decision about the prize.
  await app.act('Готово: Сделать уроки');
  expect(await app.hear(/твой!$/)).toEqual(['«Мороженое» — твой!']);
});
