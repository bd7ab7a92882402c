/*
 * Shares texts and photos with the app before it opens, then follows them to the chat request that
 * the service receives. The cases cover a plain text, awkward file names, a sign-in between
 * sharing and sending, and a photo that can't be read.
 */
import { expect, test } from '@jest/globals';
import { doors } from './device/doors';
import { inCache, lendFile, putFile } from './device/files';
import { family } from './family';
import { openApp } from './openApp';
import { signIn } from './signing';

/**
 * The expectations compare whole arrays, so a message that was sent twice fails them too.
 */
const sent = () => family.requests('/chat/messages', 'POST');

test('a text shared from another app starts ours and can be sent as a message', async () => {
  await family.signIn();
  doors.share({ text: 'Собрание в четверг в 18:30' });
  const app = await openApp();
  await app.press('Вставить');
  await app.press('Отправить');
  // The shared text has «Собрание» before the time, so this matches only when the word appears
  // once more after it. The `s` flag lets the match run across lines.
  await app.see(/четверг в 18:30.*Собрание/s);
  expect(await sent()).toMatchObject([
    { status: 200, body: { text: 'Собрание в четверг в 18:30' } },
  ]);
});

// Both names break a URI if they are put into it unescaped: «%.j» is no valid escape, and
// everything after «#» is a fragment.
test.each(['Скидка 50%.jpg', 'a#b.jpg'])('a shared photo called «%s» is sent', async (fileName) => {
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

/** As shared by Android's own «Файлы». Other apps can't read the path. */
const FROM_FILES = {
  contentUri: 'content://com.android.externalstorage.documents/document/primary%3ADownload%2Fa.jpg',
  filePath: '/storage/emulated/0/Download/a.jpg',
  fileName: 'a.jpg',
  mimeType: 'image/jpeg',
};

test('a photo shared from «Файлы» is sent even if the member has to sign in first', async () => {
  // The photo is lent only until `takeBack`, which is called before the sign-in. What is sent
  // afterwards has to come from what the app took while it could still read the photo.
  const { takeBack } = lendFile(FROM_FILES.contentUri, 'a JPEG');
  doors.share({ files: [FROM_FILES] });
  const app = await openApp();
  await app.waitFor('the story', () => app.path() === '/onboarding');
  await app.press('Пропустить');
  takeBack();
  await signIn(app);
  await app.press('Отправить');
  await app.see('На фото не нашёл текста');
  expect(await sent()).toMatchObject([{ status: 200, body: { payload: { kind: 'photo' } } }]);
});

test('a shared photo that can’t be read isn’t reported as a connection error', async () => {
  await family.signIn();
  // Nothing is lent for this address here, unlike in the test above.
  doors.share({ files: [FROM_FILES] });
  const app = await openApp();
  await app.see('Не получилось открыть фото');
  expect(app.path()).toBe('/today');
});
