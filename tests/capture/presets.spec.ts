/*
 * Opens the input line from the presets on /capture and checks what each tested preset fills in,
 * whose draft it shows and how it behaves beside the voice panel. Presses go through `line`, and
 * `posted` shows the resulting record as the service received it.
 */
import { stopTime } from '../stopTime';
import { refuseDevices } from './devices';
import { A_REQUEST_KEY, EVENTS, expect, test } from './line';

test.use({ reducedMotion: 'reduce' });

test.beforeEach(async ({ page, line }) => {
  await page.goto('/capture');
  await line.button('Спроси Тамиро').waitFor();
});

test('the preset for a child’s task opens a ticket, which requires a title', async ({
  page,
  line,
  posted,
}) => {
  await line.press('Задание ребёнку');
  await expect(line.field).toBeFocused();
  await expect(page.getByText('Что сделать?')).toBeVisible();
  await expect(line.button('Убрать: Лёва')).toBeVisible();
  await expect(line.button('Добавить')).toHaveCount(0);
  // The title is still empty, so Enter has to end in the alert and not in a request.
  await line.field.press('Enter');
  await expect(page.getByRole('alert')).toHaveText('Напиши, что за задача');

  await page.getByRole('textbox', { name: 'Название' }).fill('вынести мусор');
  await line.press('Добавить');
  await expect(line.field).toHaveCount(0);
  // Polling allows for a request that arrives after the line has gone. The whole list is compared,
  // so a record sent on the empty Enter would fail here.
  await expect
    .poll(() => posted(EVENTS))
    .toEqual([
      {
        requestKey: A_REQUEST_KEY,
        recordType: 'TASK',
        title: 'Вынести мусор',
        startsAt: null,
        participantIds: ['demo-leva'],
        rewardStars: 1,
        needsCheck: true,
        visibility: 'FAMILY',
      },
    ]);
});

test('each preset has its own draft, and its day takes precedence over a typed one', async ({
  page,
  line,
  posted,
}) => {
  await line.press('Событие через неделю');
  await expect(page.getByText('Что за событие?')).toBeVisible();
  await line.field.fill('завтра в 10 врач');
  await line.close();

  for (const opener of ['Спроси Тамиро', 'Новое дело']) {
    await line.press(opener);
    await expect(line.field).toHaveValue('');
    // A preset shows its ticket before anything is typed, while the dock shows none for an empty
    // line.
    await expect(line.ticket).toHaveCount(opener === 'Новое дело' ? 1 : 0);
    await line.close();
  }

  // The draft says tomorrow at 10, which would be 4 March. The preset moves the day to 10 March
  // and the words keep the hour: 10:00 local time is 07:00 UTC.
  await line.press('Событие через неделю', 'Добавить');
  await expect(line.field).toHaveCount(0);
  await expect
    .poll(() => posted(EVENTS))
    .toMatchObject([{ recordType: 'EVENT', title: 'Врач', startsAt: '2025-03-10T07:00:00.000Z' }]);
});

test('an input line reopened during its closing animation stays open with its draft', async ({
  page,
  line,
}) => {
  await line.press('Новое дело');
  await line.field.fill('полить цветы');
  // The node is looked up beforehand, and a dispatched event skips the checks of a real click, so
  // the press lands while the line is still closing.
  const opener = await page.getByText('Новое дело').elementHandle();
  await stopTime(page);
  await page.keyboard.press('Escape');
  await opener?.dispatchEvent('click');
  // Lets the closing time run out; a close that was still pending would remove the field here.
  await page.clock.runFor(1000);

  await expect(line.field).toHaveValue('полить цветы');
  await expect(line.button('Стереть черновик')).toBeVisible();
});

test('the line and the voice panel never open over each other', async ({ page, line }) => {
  const panel = line.button('Отменить и закрыть');
  await line.press('Надиктовать');
  // The panel blocks touches on the page, but not a keyboard.
  await page.getByText('Новое дело').dispatchEvent('click');
  await expect(panel).toBeVisible();
  await expect(line.field).toHaveCount(0);
  await page.keyboard.press('Escape');

  await line.press('Новое дело');
  await page.getByText('Надиктовать').dispatchEvent('click');
  await expect(line.field).toBeVisible();
  await expect(panel).toHaveCount(0);
});

test('a refused microphone permission is explained while a ticket is open, too', async ({
  page,
  line,
}) => {
  // Has to come before «Голос» is pressed, since that press asks for the microphone.
  await refuseDevices(page);
  await line.press('Новое дело', 'Голос');
  await expect(page.getByText('Нужен доступ к микрофону')).toBeVisible();
  await expect(line.ticket).toBeVisible();
});
