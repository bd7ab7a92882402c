/*
 * Drives the proactive settings screen in a browser and compares what it shows with the PATCH
 * requests that reach the test service. Locators come from `settingsOn`, and `changesOf` returns
 * the request bodies in order, so the first two tests cover both the screen and the saved data. A
 * level is only a combination of five switches, and summary times are saved as minutes after
 * midnight. A refused save must leave its switch alone.
 */
import { expect, test } from '../fixtures';
import { changesOf, REFUSED, settingsOn } from './settings';

const HINT = 'Свои настройки — выбери уровень, чтобы вернуть готовый набор';
/**
 * A level sends all five fields in one request, while a single switch sends just its own.
 */
const QUIET_LEVEL = {
  morningDigest: false,
  eveningDigest: false,
  notifyFamilyChanges: false,
  notifyAssigned: true,
  notifyOverlaps: false,
};

test('a level sets five switches at once, and changing a switch selects the matching level', async ({
  signedInPage: page,
  service,
}) => {
  await page.goto('/settings/proactive');
  const { toggle, button, text } = settingsOn(page);
  const level = (name: string) => page.getByRole('radio', { name: new RegExp(`^${name}\\.`) });
  const morning = toggle('Утренняя сводка');

  await expect(level('Обычно')).toBeChecked();
  await toggle('Накладки').click();
  await expect(level('Заботливо')).toBeChecked();
  await morning.click();
  await expect(text(HINT)).toBeVisible();
  // Overlaps on with the morning summary off matches no level, so no radio may stay checked.
  await expect(page.getByRole('radio', { checked: true })).toHaveCount(0);
  await expect(button(/^Время: утренняя сводка/)).toHaveCount(0);

  await level('Тихо').click();
  await expect(level('Тихо')).toBeChecked();
  await expect(toggle('Дела для меня')).toBeChecked();
  await expect(toggle('Накладки')).not.toBeChecked();
  await expect(text(HINT)).toHaveCount(0);
  await expect
    .poll(() => changesOf(service))
    .toEqual([{ notifyOverlaps: true }, { morningDigest: false }, QUIET_LEVEL]);
});

test('each summary has its own time, and quiet hours link to the notification settings', async ({
  signedInPage: page,
  service,
}) => {
  await page.goto('/settings/proactive');
  const { choose, button, title } = settingsOn(page);
  await choose('Время: утренняя сводка, 9:00', 'Утренняя сводка', '7:00');
  await expect(button('Время: утренняя сводка, 7:00')).toBeVisible();
  await choose('Время: вечерний план, 20:00', 'Вечерний план', '22:00');
  await expect(button('Время: вечерний план, 22:00')).toBeVisible();
  // Minutes after midnight: 7 × 60 = 420 and 22 × 60 = 1320.
  await expect
    .poll(() => changesOf(service))
    .toEqual([{ dayReminderMinute: 420 }, { eveningDigestMinute: 1320 }]);

  await button('Тихие часы: Выкл. Настраиваются в «Уведомлениях»').click();
  await expect(title('Уведомления')).toBeVisible();
  // The reminders without a time follow `dayReminderMinute`, so the 7:00 picked for the morning
  // summary shows up here too.
  await expect(button('Настроить время напоминаний о делах без времени')).toContainText('в 7:00');
});

test('a switch that fails to save stays as it was, and the error scrolls into view', async ({
  signedInPage: page,
  service,
}) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await page.goto('/settings/proactive');
  const { toggle } = settingsOn(page);
  // The refusal covers one request: the second click below is saved without any reset.
  await service.spoil(REFUSED);
  await toggle('Накладки').click();
  await expect(page.getByRole('alert')).toHaveText(REFUSED.message);
  await expect(page.getByRole('alert')).toBeInViewport();
  await expect(toggle('Накладки')).not.toBeChecked();

  await toggle('Накладки').click();
  await expect(toggle('Накладки')).toBeChecked();
  await expect(page.getByRole('alert')).toHaveCount(0);
});
