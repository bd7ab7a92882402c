/*
 * Describes screenshots of the settings for messages that the service sends of its own accord,
 * changed through `first` and tapped through `next`.
 */
import { changeElsewhere } from '../../settings/settings';
import { settingsScene } from './scene';

const ROUTE = '/settings/proactive';

export const proactivePictures = [
  settingsScene('proactive', ROUTE),
  settingsScene('proactive, a mix of her own', ROUTE, {
    first: (service) =>
      changeElsewhere(service, {
        morningDigest: false,
        quietHoursStartMinute: 1380,
        quietHoursEndMinute: 540,
      }),
  }),
  settingsScene('morning summary', ROUTE, {
    // 1080 minutes after midnight is 18:00, the time that the button's label has to contain below.
    first: (service) => changeElsewhere(service, { dayReminderMinute: 1080 }),
    next: ({ button }) => button('Время: утренняя сводка, 18:00').click(),
  }),
  settingsScene('proactive, offline', ROUTE, {
    async next({ page, toggle }, service) {
      // The page is already open here, so only the saving of the switch fails.
      await service.stop();
      await toggle('Накладки').click();
      await page.getByRole('alert').waitFor();
    },
  }),
];
