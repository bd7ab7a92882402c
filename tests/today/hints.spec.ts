import type { Page } from '@playwright/test';
import { DEMO_FAMILY_CODE } from '../../service/demoFamily';
import { signInAt } from '../calendar/tab';
import { MONDAY } from '../capture/line';
import type { FamilyService } from '../familyService';
import { expect, test } from '../house';
import { plan } from '../lists/chores';
import { ADDRESS, todayOn } from './day';

test.use({ reducedMotion: 'reduce' });

const MINUTE_MS = 60_000;
const NEWS = /^Теперь мне можно наговорить список покупок/;
const READ = '/hints/news/*/read';
const SEEN = '/hints/joined/*/seen';

/** Monday morning of a family that has nothing to do, so that Тамиро gets to speak of the rest. */
async function quietMorning(page: Page, service: FamilyService) {
  await service.reset(MONDAY);
  await plan(service, []);
  await page.clock.install();
  await signInAt(page, service);
}

test('news read in a tunnel is not told again, and reported behind it', async ({
  page,
  service,
}) => {
  await quietMorning(page, service);
  await page.goto(ADDRESS);
  const today = todayOn(page);
  const news = page.getByText(NEWS);
  await expect(news).toBeVisible();
  await page.context().setOffline(true);
  await today.button('Понятно').click();
  await expect(news).toBeHidden();
  expect(await service.requests(READ)).toEqual([]);

  // The service offers the very same news again: that is the sign that it hasn't heard.
  await page.context().setOffline(false);
  await page.clock.fastForward(MINUTE_MS);
  const reports = async () => (await service.requests(READ)).map(({ body }) => body);
  await expect.poll(reports).toEqual([{ opened: false }]);
  await page.reload();
  await expect(page.getByText('СОВЕТ')).toBeVisible();
  await expect(news).toBeHidden();
});

test('a newcomer is announced until the member has taken note', async ({ page, service }) => {
  await quietMorning(page, service);
  await service.client.send('POST /auth/join', {
    body: { code: DEMO_FAMILY_CODE, displayName: 'Людмила', consentGranted: true },
  });
  await page.goto(ADDRESS);
  const today = todayOn(page);
  const notice = page.getByText(/^Людмила теперь в семье/);
  await expect(notice).toBeVisible();

  await service.spoil({ path: SEEN, status: 500, delayMs: 1000 });
  await today.button('Понятно').click();
  await expect(notice).toBeHidden();
  // Nobody was told: it comes back.
  await expect(notice).toBeVisible();

  await today.button('Понятно').click();
  await expect(notice).toBeHidden();
  await expect(page.getByText(NEWS)).toBeVisible();
  await page.reload();
  await expect(page.getByText(NEWS)).toBeVisible();
  await expect(notice).toBeHidden();
});
