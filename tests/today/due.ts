import type { Page } from '@playwright/test';
import { addEvents, signInAt } from '../calendar/tab';
import type { FamilyService } from '../familyService';
import { march, type Wish } from '../lists/chores';

/** Monday noon, an hour before these records: Анна is to be reminded of them. */
export async function remindAtNoon(page: Page, service: FamilyService, wishes: Wish[]) {
  await page.clock.install();
  await signInAt(page, service, march(3, 11));
  const ids = await addEvents(
    service,
    wishes.map((wish) => ({ startsAt: march(3, 13), reminderOffsetsMin: [60], ...wish })),
  );
  await service.moveClock(march(3, 12));
  await page.clock.setSystemTime(march(3, 12));
  return ids;
}
