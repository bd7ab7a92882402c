/*
 * Checks that the phone's time zone reaches the service, and when it is sent again. The first
 * PATCH fails, a refresh of the session must not repeat it, and a reload must. Once it is saved,
 * no further request may follow.
 */
import { expect, test } from '../fixtures';

test.use({ timezoneId: 'Asia/Vladivostok' });

test('the phone’s time zone is saved in the service, with a retry on the next start', async ({
  signedInPage: page,
  service,
}) => {
  const path = '/families/members/self';
  await service.spoil({ path, method: 'PATCH', status: 500 });
  await page.goto('/data');
  await expect(page.getByTestId('notes')).toContainText('домофон');
  await page.getByRole('button', { name: 'Обновить сессию' }).click();
  await expect(page.getByText('готово')).toBeVisible();
  // There is no retry before the next start.
  await expect.poll(() => service.requests(path, 'PATCH')).toHaveLength(1);

  await page.reload();
  const timezone = 'Asia/Vladivostok';
  // Index 1 is the retry. Until it arrives the value is undefined, and the poll goes on.
  await expect
    .poll(async () => (await service.requests(path, 'PATCH'))[1]?.body)
    .toEqual({
      timezone,
      timezoneSource: 'device',
    });
  await page.getByRole('button', { name: 'Обновить сессию' }).click();
  await expect(page.getByText('готово')).toBeVisible();
  await expect.poll(() => service.requests(path, 'PATCH')).toHaveLength(2);
});
