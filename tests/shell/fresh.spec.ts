/*
 * Checks that open screens pick up changes made on other phones, and that the composer doesn't
 * fetch its events repeatedly. The page's clock is set to a fixed day in March and moved by hand,
 * so timers run without real waiting. Each helper adds a record through the service and returns
 * the function that deletes it.
 */
import { lineOn } from '../capture/line';
import type { FamilyService } from '../familyService';
import { expect, test } from '../fixtures';
import { returnToApp } from '../joining/phones';
import { askAsAnna, FAMILY } from '../people';
import { addEvents, march } from '../records';

test.use({ reducedMotion: 'reduce' });

/** Adds an event as another phone would. The returned function deletes it. */
async function addEvent(service: FamilyService) {
  const [id] = await addEvents(service, [{ title: 'Стрижка', startsAt: march(3, 17) }]);
  const ask = await askAsAnna(service);
  return () => ask(`DELETE /events/${id}`);
}
async function addPurchase(service: FamilyService) {
  const ask = await askAsAnna(service);
  const { results } = await ask('POST /purchases/batch', { items: [{ title: 'Корица' }] });
  return () => ask(`DELETE /purchases/${results[0].id}`);
}

for (const [address, list, add, title] of [
  ['/today', 'events', addEvent, 'Стрижка'],
  ['/calendar', 'events', addEvent, 'Стрижка'],
  ['/lists?tab=purchases', 'purchases', addPurchase, 'Корица'],
] as const) {
  test(`${address} shows changes by others while open and when reopened`, async ({
    signedInPage: page,
    service,
  }) => {
    await page.clock.install({ time: march(3, 9) });
    // The wait starts before the navigation, so the response can't be missed. The record is added
    // only after this first list has arrived without it.
    const listed = page.waitForResponse((answer) => answer.url().includes(`${FAMILY}/${list}`));
    await page.goto(address);
    await (await listed).finished();
    const news = page.getByText(title).first();

    const takeBack = await add(service);
    // A minute passes with no reload, so the record can only come from the app's own refresh.
    await page.clock.fastForward(60_000);
    await expect(news).toBeVisible();

    await takeBack();
    // This moves the time without running timers, so it is the return to the app that has to fetch
    // the list again.
    await page.clock.setSystemTime(march(3, 10));
    await returnToApp(page);
    await expect(news).toBeHidden();
  });
}

test('the composer fetches its weeks of events once, however often it is opened', async ({
  signedInPage: page,
  service,
}) => {
  const weeks = async () => {
    const periods = await service.requests(`${FAMILY}/events`);
    const days = ({ from = '', to = '' }) => (Date.parse(to) - Date.parse(from)) / 86_400_000;
    // The composer's request is recognised by its length: it covers more than 50 days, at
    // 86,400,000 ms each.
    return periods.filter(({ query }) => days(query) > 50).length;
  };
  await page.clock.install({ time: march(3, 9) });
  await page.goto('/lists');
  const line = lineOn(page);
  for (let opening = 0; opening < 4; opening += 1) {
    await line.open();
    // The count covers the whole test, so it must still be one at the fourth opening, minutes
    // later.
    await expect.poll(weeks).toBe(1);
    await line.close();
    await page.clock.fastForward(60_000);
  }
});
