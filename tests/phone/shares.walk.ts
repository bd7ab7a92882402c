import { expect, test } from '@jest/globals';
import { doors } from './device/doors';
import { inCache, putFile } from './device/files';
import { family } from './family';
import { openApp } from './openApp';

const sent = () => family.requests('/chat/messages', 'POST');

test('a text from another app starts ours and becomes a message', async () => {
  await family.signIn();
  doors.share({ text: 'Собрание в четверг в 18:30' });
  const app = await openApp();
  await app.press('Вставить');
  await app.press('Отправить');
  await app.see(/четверг в 18:30.*Собрание/s);
  expect(await sent()).toMatchObject([
    { status: 200, body: { text: 'Собрание в четверг в 18:30' } },
  ]);
});

test.each(['Скидка 50%.jpg', 'a#b.jpg'])('a shared photo called «%s» arrives', async (fileName) => {
  await family.signIn();
  const filePath = inCache(fileName);
  putFile(filePath, 'a JPEG');
  doors.share({
    files: [{ contentUri: 'content://media/42', filePath, fileName, mimeType: 'image/jpeg' }],
  });
  const app = await openApp();
  await app.press('Отправить');
  await app.see('На фото не нашёл текста');
  expect(await sent()).toMatchObject([
    { status: 200, body: { payload: { kind: 'photo' }, media: { type: 'image/jpeg' } } },
  ]);
});
