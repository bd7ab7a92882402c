import type { Page } from '@playwright/test';
import { DEMO_FAMILY_CODE } from '../../service/demo/demoFamily';
import { demoShelf } from '../family/shelf';
import type { FamilyService } from '../familyService';
import { keepSession } from '../people';
import { addEvents, march, plan, type Wish } from '../records';
import { ADDRESS } from './day';

/** Тамиро's words, and the buttons to answer them. */
export const speechOn = (page: Page) => ({
  says: (text: string) => page.getByText(text, { exact: true }),
  answer: (name: string) => page.getByRole('button', { name, exact: true }),
  link: (name: string) => page.getByRole('link', { name, exact: true }),
});

/** Monday, nine o'clock, in the demo family, with only these tasks. */
export async function quietMonday(service: FamilyService, tasks: Wish[] = []) {
  const family = await demoShelf(service);
  const ids = await plan(service, tasks);
  return { ...family, ids };
}

export async function openToday(page: Page, { token }: { token: string }, hour = 9) {
  await keepSession(page, token, march(3, hour));
  await page.goto(ADDRESS);
  return speechOn(page);
}

/** Creates records from noon on, ten minutes apart. At 11:30 Анна is reminded of each. */
export async function comeDue(service: FamilyService, wishes: Wish[]) {
  const at = (hour: number, minutes: number) =>
    new Date(Date.parse(march(3, hour)) + minutes * 60_000).toISOString();
  const ids = await addEvents(
    service,
    wishes.map((wish, index) => ({
      startsAt: at(12, index * 10),
      reminderOffsetsMin: [60],
      ...wish,
    })),
  );
  await service.moveClock(at(11, 30));
  return ids;
}

/** An adult joins by the family's code. */
export const join = ({ client }: FamilyService, displayName: string) =>
  client.send('POST /auth/join', {
    body: { code: DEMO_FAMILY_CODE, displayName, consentGranted: true },
  });
