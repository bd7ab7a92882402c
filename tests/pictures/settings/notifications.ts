/*
 * Describes screenshots of Анна's notification settings and of what their buttons open. `first`
 * changes her settings or adds a fault before the page opens, and `next` taps through to the state
 * in the picture.
 */
import { pressable } from '../../named';
import { changeElsewhere, linkAnna, SELF, type Settings } from '../../settings/settings';
import { settingsScene } from './scene';

const ROUTE = '/settings/notifications';
const QUIET = 'Настроить тихие часы';
const OFFSETS = 'Настроить напоминания по умолчанию';

/**
 * Each label is looked for on what the tap before it has opened, so the order matters: «Готово»
 * confirms the start of the window and leads on to its end.
 */
const opens =
  (...buttons: string[]) =>
  async ({ page }: Settings) => {
    for (const name of buttons) await pressable(page, name).click();
  };

export const notificationPictures = [
  settingsScene('notifications', ROUTE),
  settingsScene('notifications, all of it set', ROUTE, {
    async first(service) {
      await linkAnna(service);
      // The quiet hours are minutes after midnight: 1380 is 23:00 and 540 is 09:00, so the window
      // runs past midnight. The reminders are minutes ahead: 45 minutes, 3 hours and a day.
      await changeElsewhere(service, {
        quietHoursStartMinute: 1380,
        quietHoursEndMinute: 540,
        defaultReminderOffsetsMin: [45, 180, 1440],
      });
    },
  }),
  settingsScene('quiet hours', ROUTE, { next: opens(QUIET) }),
  settingsScene('quiet hours, own start', ROUTE, {
    next: opens(QUIET, 'Своё окно — выбрать время'),
  }),
  settingsScene('quiet hours, own end', ROUTE, {
    next: opens(QUIET, 'Своё окно — выбрать время', 'Готово'),
  }),
  settingsScene('default reminders', ROUTE, { next: opens(OFFSETS) }),
  settingsScene('default reminders, as many as fit', ROUTE, {
    first: (service) => changeElsewhere(service, { defaultReminderOffsetsMin: [45, 180, 1440] }),
    next: opens(OFFSETS),
  }),
  settingsScene('tasks without a time', ROUTE, {
    // 550 minutes after midnight is 09:10.
    first: (service) => changeElsewhere(service, { dayReminderMinute: 550 }),
    next: opens('Настроить время напоминаний о делах без времени'),
  }),
  settingsScene('the «later» button', ROUTE, { next: opens('Настроить кнопку «Позже»') }),
  settingsScene('notifications, saving', ROUTE, {
    // Only PATCH is held up, so the page still loads and it is the saving that hangs.
    first: (service) => service.spoil({ path: SELF, method: 'PATCH', connection: 'stall' }),
    next: opens(QUIET, '23:00 – 09:00'),
  }),
  settingsScene('notifications, refused', ROUTE, {
    first: (service) =>
      service.spoil({ path: SELF, method: 'PATCH', status: 500, message: 'Сервис прилёг' }),
    // The switch saves at once, without a button to confirm, so the refusal follows the click and
    // the alert shows it.
    async next({ page, toggle }) {
      await toggle('Повторять напоминание без ответа').click();
      await page.getByRole('alert').waitFor();
    },
  }),
];
