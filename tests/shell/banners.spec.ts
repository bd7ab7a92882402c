/*
 * Requests a family's deletion through the API, then opens the calendar first as an adult and then
 * as a child of that family. `keepSession` switches the page from one token to the other.
 */
import { DEMO_CHILD_CODE } from '../../service/demo/demoFamily';
import { joinResponseSchema } from '../../src/contracts/auth';
import { expect, test } from '../fixtures';
import { keepSession } from '../people';

test('adults, but not children, see a banner while the family’s deletion can be cancelled', async ({
  page,
  service,
}) => {
  const { client } = service;
  const token = await client.signIn();
  await keepSession(page, token);
  await client.send('POST /families/current/deletion', { token, body: {} });

  await page.goto('/calendar');
  const banner = page.getByRole('button', { name: /^Удаление семьи запланировано: .+ \d\d:\d\d/ });
  // Two clicks must open one screen: going back once is enough.
  await banner.evaluate((element: HTMLElement) => {
    // Both clicks run in one script, leaving the app no time to change screens between them.
    element.click();
    element.click();
  });
  await expect(page).toHaveURL('/family-settings');
  await page.goBack();
  await expect(page).toHaveURL('/calendar');

  const child = await client.read(joinResponseSchema, 'POST /auth/join-child', {
    body: { code: DEMO_CHILD_CODE },
  });
  await keepSession(page, child.token);
  await page.goto('/calendar');
  // A hidden check also passes on an empty page, so the tab must be there first.
  await expect(page.getByRole('tab', { name: 'Календарь' })).toBeVisible();
  await expect(banner).toBeHidden();
});
