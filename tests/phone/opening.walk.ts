import { beforeEach, test } from '@jest/globals';
import { phone } from './device/phone';
import { family } from './family';
import { openApp } from './openApp';

/** What somebody who listens hears of what a press has opened. */
beforeEach(async () => {
  await family.signIn();
  phone.hasScreenReader = true;
  phone.vault.set('tamiro.push-preprompt', '1');
});

test('the pencil of a ticket leads to the first field that it opens', async () => {
  const app = await openApp();
  await app.act('Спроси Тамиро');
  await app.type(/Напиши или спроси/, 'Окулист завтра в 15:30');
  await app.act('Изменить, кнопка');
  await app.hear(/^Окулист, поле ввода, Название/);
});
