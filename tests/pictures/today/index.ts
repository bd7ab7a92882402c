import type { Page } from '@playwright/test';
import { signInAt } from '../../calendar/tab';
import type { FamilyService } from '../../familyService';
import { march } from '../../lists/chores';
import { ADDRESS, busyMonday } from '../../today/day';
import type { Picture } from '../picture';
import { inboxPictures } from './inbox';
import { kidDayPictures } from './kidDay';
import { speechPictures } from './speech';

const at = (hour: number) => async (page: Page, service: FamilyService) => {
  await signInAt(page, service, march(3, hour));
  await busyMonday(service);
};

/** The Today tab at each time of its day. */
export const todayPictures: Picture[] = [
  { name: 'today: a busy noon', route: ADDRESS, before: at(12) },
  ...kidDayPictures,
  ...speechPictures,
  ...inboxPictures,
];
