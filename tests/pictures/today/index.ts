import { signInAt } from '../../people';
import { march } from '../../records';
import { ADDRESS, busyMonday } from '../../today/day';
import { HOURS } from '../../today/hours';
import type { Picture } from '../picture';
import { inboxPictures } from './inbox';
import { kidDayPictures } from './kidDay';
import { speechPictures } from './speech';

/** Widths of common phones. Each hour of the day is shown on another one. */
const WIDTHS = [320, 375, 430];

const busyNoon = { name: 'a busy noon', now: march(3, 12), prepare: busyMonday };

/** The Today tab at different hours. */
export const todayPictures: Picture[] = [
  ...[busyNoon, ...HOURS].map(
    ({ name, now, prepare }, index): Picture => ({
      name: `today: ${name}`,
      route: ADDRESS,
      async before(page, service) {
        await page.setViewportSize({ width: WIDTHS[index % 3] ?? 0, height: 844 });
        await prepare(service);
        await signInAt(page, service, now);
      },
    }),
  ),
  ...kidDayPictures,
  ...speechPictures,
  ...inboxPictures,
];
