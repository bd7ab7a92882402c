/*
 * Covers the notification settings: quiet hours, default reminders, the time for reminders without
 * one, the «Позже» delay and the follow-up. Each tap sends a PATCH for the member, and the tests
 * check both the row's text and the order and content of those requests. open returns the shared
 * actions: choose goes from a row to an option in its sheet, and pick continues in a sheet that is
 * already open. Later tests hold, refuse or lose the answers, or change the member from elsewhere,
 * to see which value the row then shows.
 */
import type { Page } from '@playwright/test';
import type { FamilyService } from '../familyService';
import { expect, test } from '../fixtures';
import { holdAnswers } from '../holdAnswers';
import { changeElsewhere, changesOf, REFUSED, SELF, settingsOn } from './settings';

/**
 * In each pair the first string names the row's button and the second is the title of the sheet it
 * opens. Spreading a pair into choose supplies both, while row uses the first and sheet gets the
 * second.
 */
const QUIET = ['Настроить тихие часы', 'Тихие часы'] as const;
const OFFSETS = ['Настроить напоминания по умолчанию', 'Напоминания по умолчанию'] as const;
const DAY = ['Настроить время напоминаний о делах без времени', 'Дела без времени'] as const;
const LATER = ['Настроить кнопку «Позже»', 'Кнопка «Позже»'] as const;
const FOLLOW_UP = 'Повторять напоминание без ответа';

/**
 * Times are minutes after midnight, so 22:00 – 08:00 is quiet(1320, 480). Two nulls mean that
 * quiet hours are off.
 */
const quiet = (start: number | null, end: number | null) => ({
  quietHoursStartMinute: start,
  quietHoursEndMinute: end,
});

async function open(page: Page) {
  await page.goto('/settings/notifications');
  const screen = settingsOn(page);
  const row = ([name]: readonly [string, string]) => screen.button(name);
  // Taps the values in order and then «Готово». Without values it accepts what the sheet already
  // shows.
  const pick = async (title: string, ...values: string[]) => {
    for (const value of [...values, 'Готово']) {
      await screen.sheet(title).getByRole('button', { name: value, exact: true }).click();
    }
  };
  return { ...screen, row, pick, followUp: screen.toggle(FOLLOW_UP) };
}

test('each setting is saved when tapped, and its row shows the new value', async ({
  signedInPage: page,
  service,
}) => {
  const { choose, row, pick, sheet, followUp } = await open(page);

  await choose(...QUIET, '22:00 – 08:00');
  await expect(row(QUIET)).toContainText('Не беспокоить с 22:00 до 08:00');

  await choose(...QUIET, 'Своё окно — выбрать время');
  // Each picker starts from the stored window, 22:00 – 08:00, and one part of each time is
  // changed: the start becomes 21:00, or 1260, and the end 08:05, or 485.
  await pick('Время начала', 'Часы 21');
  await pick('Время окончания', 'Минуты 05');
  await expect(row(QUIET)).toContainText('Не беспокоить с 21:00 до 08:05');
  await choose(...QUIET, 'Выключить тихие часы');
  await expect(row(QUIET)).toContainText('Выключены — напоминания приходят в любое время');

  await choose(...OFFSETS, 'в момент начала');
  await expect(row(OFFSETS)).toContainText('Для твоих записей: за день, в момент начала');
  // The sheet is still open after the previous tap. Tapping a chosen offset removes it, so [0,
  // 1440] becomes [0], and «Готово» closes the sheet.
  await pick(OFFSETS[1], 'за день');
  await expect(sheet(OFFSETS[1])).toHaveCount(0);
  await choose(...DAY, '10:00');
  await expect(row(DAY)).toContainText('Напомню в 10:00, «за день» — накануне');
  await choose(...LATER, '1 час');
  await expect(row(LATER)).toContainText('Напомню ещё раз через 1 час');
  await followUp.click();
  await expect(page.getByText('Напоминаю один раз, без повтора')).toBeVisible();

  // One request for each change, in the order of the taps. «Готово» in the sheet of offsets sends
  // nothing more, since the taps have already saved them.
  await expect
    .poll(() => changesOf(service))
    .toEqual([
      quiet(1320, 480),
      quiet(1260, 485),
      quiet(null, null),
      { defaultReminderOffsetsMin: [0, 1440] },
      { defaultReminderOffsetsMin: [0] },
      { dayReminderMinute: 600 },
      { snoozeDelayMin: 60 },
      { reminderFollowUp: false },
    ]);
});

test('closing a time picker of the quiet hours returns to their list without saving', async ({
  signedInPage: page,
  service,
}) => {
  const { choose, pick, sheet } = await open(page);
  await choose(...QUIET, 'Своё окно — выбрать время');
  await sheet('Время начала').waitFor();
  await page.keyboard.press('Escape');
  await sheet(QUIET[1]).getByRole('radio', { name: 'Своё окно — выбрать время' }).click();
  // Accepts the start unchanged, to get to the second picker.
  await pick('Время начала');
  // Without this wait, Escape could be pressed before the second picker is there to receive it.
  await sheet('Время окончания').waitFor();
  await page.keyboard.press('Escape');
  await expect(sheet(QUIET[1])).toBeVisible();
  // The accepted start was not saved by itself: the window is sent when both ends are known.
  expect(await changesOf(service)).toEqual([]);
});

test('stored values that aren’t among the usual choices are shown, selected and in order', async ({
  signedInPage: page,
  service,
}) => {
  // Stored before the screen opens. The values are 22:30 – 07:15, 9:10, and offsets of 45 minutes,
  // an hour and a day, chosen to include some that the lists don't normally offer.
  await changeElsewhere(service, {
    ...quiet(1350, 435),
    dayReminderMinute: 550,
    defaultReminderOffsetsMin: [45, 60, 1440],
  });
  const { row, sheet, button } = await open(page);
  const answers = (name: string) => sheet(name).getByRole('radio');

  await row(QUIET).click();
  const own = { name: 'Своё окно — выбрать время', checked: true };
  await expect(sheet(QUIET[1]).getByRole('radio', own)).toBeVisible();
  await page.keyboard.press('Escape');

  await row(DAY).click();
  // The stored 9:10 gets its own row between 9:00 and 10:00, and the tick is part of that row's
  // text.
  await expect(answers(DAY[1])).toHaveText([
    ...['7:00', '8:00', '9:00', '✓ 9:10', '10:00', '12:00', '18:00', '20:00'],
  ]);
  await page.keyboard.press('Escape');

  await row(OFFSETS).click();
  // Three offsets are already chosen, which is the limit, so another can't be added until one is
  // removed.
  await expect(button('за полчаса')).toBeDisabled();
  await button('за 45 мин').click();
  // An unusual offset is listed just while it is chosen, so removing it takes its button away too.
  await expect(button('за 45 мин')).toHaveCount(0);
  await expect(button('за полчаса')).toBeEnabled();
});

test('settings tapped while another one is being saved are saved after it', async ({
  signedInPage: page,
  service,
}) => {
  const { choose, row, followUp, sheet, back, button } = await open(page);
  // The first save stays pending until letGo, and the taps below pile up behind it.
  const letGo = await holdAnswers(page, SELF, 'PATCH');
  await choose(...LATER, '3 часа');
  await followUp.click();
  await expect(followUp).toBeDisabled();
  // The row keeps the old delay until the service has answered.
  await expect(row(LATER)).toContainText('через 30 минут');
  await choose(...OFFSETS, 'за час');
  await sheet(OFFSETS[1]).getByRole('button', { name: 'в момент начала' }).click();
  const chosen = sheet(OFFSETS[1]).getByRole('button', { pressed: true });
  // The sheet, unlike the row, shows unsaved choices: the stored day plus the hour and the start.
  await expect(chosen).toHaveCount(3);
  await page.keyboard.press('Escape');

  // Returning to the screen doesn't show the old ones, which the next tap would save again.
  await back();
  await button('Уведомления').click();
  await row(OFFSETS).click();
  await expect(chosen).toHaveCount(3);
  await page.keyboard.press('Escape');

  letGo();
  await expect(row(LATER)).toContainText('через 3 часа');
  await expect(followUp).toBeEnabled();
  // The saves went out one by one in the order of the taps. Each body with offsets is the full
  // list, so the last one includes the hour added before it.
  await expect
    .poll(() => changesOf(service))
    .toEqual([
      { snoozeDelayMin: 180 },
      { reminderFollowUp: false },
      { defaultReminderOffsetsMin: [60, 1440] },
      { defaultReminderOffsetsMin: [0, 60, 1440] },
    ]);
});

/**
 * Breaks saving and returns the function that repairs it, as refused does too, so one test body
 * can serve both kinds of failure.
 */
const offline = async (service: FamilyService) => {
  await service.stop();
  return () => service.start();
};
const refused = async (service: FamilyService) => {
  // Has to last until mend, because the test makes two saves that must both fail.
  await service.spoil({ ...REFUSED, times: null });
  return () => service.mend();
};

for (const [how, trouble, words] of [
  ['refused', refused, REFUSED.message],
  ['offline', offline, 'Нет связи с сервером, проверь интернет'],
] as const) {
  test(`if saving fails (${how}), the setting keeps its value and shows the reason`, async ({
    signedInPage: page,
    service,
  }) => {
    const { choose, row, button, followUp } = await open(page);
    // An enabled switch shows that the settings have loaded. Breaking the service earlier could
    // fail the load instead of the save.
    await expect(followUp).toBeEnabled();
    const mend = await trouble(service);
    const alert = page.getByRole('alert').filter({ hasText: words });
    await choose(...QUIET, '23:00 – 09:00');
    await expect(alert).toBeInViewport();
    await expect(row(QUIET)).toContainText('Выключены');

    // This sheet stays open and covers the row, so it shows the error itself.
    await choose(...OFFSETS, 'за час');
    await expect(page.getByRole('dialog').getByText(words)).toBeVisible();
    await mend();
    // The failed choice was not kept, so the same tap selects the hour again and doesn't remove
    // it.
    await button('за час').click();
    await expect(button('за час')).toHaveAttribute('aria-pressed', 'true');
    await expect(page.getByText(words)).toHaveCount(0);
  });
}

test('if the response and the refetch after it are lost, the row still shows the stored value', async ({
  signedInPage: page,
  service,
}) => {
  const { choose, row } = await open(page);
  // The app has fetched the member at its start. Otherwise that request would use up the fault.
  await row(QUIET).waitFor();
  // The service stores the quiet hours but answers 504, and the next fault makes the refetch fail
  // as well.
  await service.spoil({ ...REFUSED, status: 504, carriedOut: true });
  await service.spoil({ path: '/auth/me', status: 504 });
  await choose(...QUIET, '23:00 – 09:00');
  // The row and the alert disagree on purpose: the answer was an error, yet the new hours are
  // stored.
  await expect(page.getByRole('alert')).toHaveText(REFUSED.message);
  await expect(row(QUIET)).toContainText('Не беспокоить с 23:00 до 09:00');
});

test('a save also shows what another device has changed meanwhile', async ({
  signedInPage: page,
  service,
}) => {
  const { row, followUp } = await open(page);
  await expect(row(LATER)).toContainText('через 30 минут');
  // Changed after the screen has loaded, so the page still shows 30 minutes when the switch is
  // tapped.
  await changeElsewhere(service, { snoozeDelayMin: 15, reminderFollowUp: true });
  await followUp.click();
  await expect(followUp).not.toBeChecked();
  await expect(row(LATER)).toContainText('через 15 минут');
});
