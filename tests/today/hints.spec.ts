/*
 * Checks how dismissing a hint works when its report doesn't reach the service or is refused. The
 * page hides the hint at once; news dismissed offline stays hidden and is reported later, while a
 * notice whose report failed comes back until a report succeeds.
 */
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { holdAnswers } from '../holdAnswers';
import { join, openToday, quietMonday } from './speech';

const MINUTE_MS = 60_000;
const newsOn = (page: Page) => page.getByText('Список покупок теперь можно');
const READ = '/hints/news/*/read';

test('news dismissed offline isn’t shown again, and is reported once back online', async ({
  page,
  service,
}) => {
  const { anna } = await quietMonday(service);
  await page.clock.install();
  const tamiro = await openToday(page, anna);
  const news = newsOn(page);
  await expect(news).toBeVisible();
  await page.context().setOffline(true);
  await tamiro.answer('Понятно').click();
  await expect(news).toBeHidden();
  expect(await service.requests(READ)).toEqual([]);

  // The service sends the same news again, so the app knows that its report was lost.
  await page.context().setOffline(false);
  // The page's installed clock jumps a minute, so the test needn't wait for it in real time;
  // exactly one report has to follow.
  await page.clock.fastForward(MINUTE_MS);
  const reports = async () => (await service.requests(READ)).map(({ body }) => body);
  await expect.poll(reports).toEqual([{ opened: false }]);
  await page.reload();
  await expect(page.getByText('СОВЕТ')).toBeVisible();
  await expect(news).toBeHidden();
});

test('a new member is announced until the service has stored that the notice was seen', async ({
  page,
  service,
}) => {
  const { anna } = await quietMonday(service);
  await join(service, 'Людмила');
  const tamiro = await openToday(page, anna);
  const notice = tamiro.says('Людмила теперь в семье — по твоему приглашению.');
  await expect(notice).toBeVisible();

  await service.spoil({ path: '/hints/joined/*/seen', status: 500 });
  // The failing answer is held back until the notice has been seen to hide. Without this it could
  // return before the check looked.
  const release = await holdAnswers(page, '/hints/joined/*/seen');
  await tamiro.answer('Понятно').click();
  await expect(notice).toBeHidden();
  release();
  await expect(notice).toBeVisible();

  // This report succeeds, so the news takes the notice's place, also after a reload.
  await tamiro.answer('Понятно').click();
  await expect(newsOn(page)).toBeVisible();
  await page.reload();
  await expect(newsOn(page)).toBeVisible();
  await expect(notice).toBeHidden();
});
