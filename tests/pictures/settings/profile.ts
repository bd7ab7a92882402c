/*
 * Describes screenshots of the profile: long values, a save that fails, the colour and the time
 * zone. Changes and faults are put in before the page opens, so it loads with them.
 */
import { signInAs } from '../../people';
import { changeElsewhere, SELF } from '../../settings/settings';
import type { Picture } from '../picture';
import { settingsScene } from './scene';

const route = '/profile';
const LONG = {
  displayName: 'Максимилиана Вячеславовна Преображенская',
  timezone: 'Asia/Kamchatka',
};

export const profilePictures: Picture[] = [
  settingsScene('profile', route),
  settingsScene('profile, a long name and many nicknames', route, {
    first: (service) =>
      changeElsewhere(service, {
        ...LONG,
        timezoneSource: 'manual',
        aliases: ['мама', 'Масянечка', 'Константинушка наш дорогой', 'Макс'],
      }),
  }),
  {
    name: 'settings: profile of a child',
    route,
    // Written out because `settingsScene` would sign in Анна.
    before: (page, service) => signInAs('Лёва', page, service),
  },
  settingsScene('profile not saved', route, {
    // The fault is tied to PATCH, so the profile itself loads and just the change of a nickname is
    // refused.
    first: (service) =>
      service.spoil({ path: SELF, method: 'PATCH', status: 503, message: 'Минутку, чиним' }),
    // Ticking the box saves at once, and the service's own message shows that the refusal has
    // arrived.
    async next({ page, text }) {
      await page.getByRole('checkbox', { name: 'Бабушка' }).click();
      await text('Минутку, чиним').waitFor();
    },
  }),
  settingsScene('own colour', route, {
    first: (service) => service.spoil({ path: SELF, method: 'PATCH', status: 503, message: 'Нет' }),
    next: ({ choose }) => choose('Мой цвет', 'Мой цвет в календаре', 'Цвет 8'),
  }),
  settingsScene('time zone', route, {
    first: (service) =>
      changeElsewhere(service, { timezone: 'Asia/Vladivostok', timezoneSource: 'manual' }),
    // The pattern fits the beginning of the label, so the zone after it doesn't matter.
    next: ({ button }) => button(/^Мой часовой пояс/).click(),
  }),
];
