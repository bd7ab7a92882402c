/*
 * Tests how links choose a section of the lists, whether they come from the address, a tapped
 * notification or the chat. A link acts once: the section is selected, the address goes back to
 * plain /lists, and later moves start from what was selected last. Notification taps are simulated
 * with happen, and the result is read from the tabs and the URL.
 */
import { conversationOf } from '../../service/testing/conversation';
import { expect, test } from '../fixtures';
import { sectionTab } from '../named';
import { happen } from '../shell/happen';
import { ADDRESS, goods, shopOn, stock } from './shop';

test('a link selects a section once, and the section stays selected', async ({
  signedInPage: page,
}) => {
  const shows = (label: Parameters<typeof sectionTab>[1]) =>
    expect(sectionTab(page, label)).toHaveAttribute('aria-selected', 'true');
  // Gives each simulated tap an id of its own, 1 and then 2.
  let taps = 0;
  const follow = (url: string) =>
    happen(page, 'notification-tap', { id: `${++taps}`, data: { url } });

  await page.goto(ADDRESS);
  await shows('Покупки');
  // The parameter is gone from the address, so it can't select the section again later.
  await expect(page).toHaveURL('/lists');
  await expect(sectionTab(page, 'Покупки')).toHaveText('Покупки · 5');

  await sectionTab(page, 'Заметки').press('Space');
  await shows('Заметки');
  await expect(sectionTab(page, 'Заметки')).toHaveText('Заметки');
  await expect(sectionTab(page, 'Заметки')).toBeFocused();
  await expect(shopOn(page).toggle).toBeHidden();

  await follow(ADDRESS);
  await shows('Покупки');

  await page.getByRole('tab', { name: 'Семья' }).click();
  await expect(page).toHaveURL('/family');
  // An unknown section is ignored, and the purchases selected before stay.
  await follow('/lists?tab=x');
  await expect(page).toHaveURL('/lists');
  await shows('Покупки');
});

test('a link opens a section at its top, even if the last one was scrolled', async ({
  signedInPage: page,
  service,
}) => {
  await stock(service, goods(30));
  await page.goto(ADDRESS);
  await shopOn(page).row('Товар 1').waitFor();
  // The wheel scrolls whatever is under the mouse, so the pointer has to be over the list first.
  await page.mouse.move(200, 500);
  await page.mouse.wheel(0, 900);
  await expect(sectionTab(page, 'Задачи')).not.toBeInViewport();
  await happen(page, 'notification-tap', { id: '1', data: { url: '/lists?tab=tasks' } });
  await expect(sectionTab(page, 'Задачи')).toBeInViewport();
  await expect(sectionTab(page, 'Задачи')).toHaveAttribute('aria-selected', 'true');
});

test('a link in the chat opens the lists without mounting the tabs twice', async ({
  signedInPage: page,
  service,
}) => {
  // The conversation takes place before the page opens, so the chat already has the link when it
  // loads.
  await conversationOf(service.client, await service.client.signIn()).ask('Купи гречку');
  const openPurchases = async () => {
    await page.getByText('Открыть покупки').last().click();
    await expect(sectionTab(page, 'Покупки')).toHaveAttribute('aria-selected', 'true');
    // A second copy of the tabs would be hidden behind the first, so hidden elements are counted,
    // too.
    await expect(page.getByRole('tab', { name: 'Сегодня', includeHidden: true })).toHaveCount(1);
    await expect(page.getByText('Открыть покупки')).toHaveCount(0);
  };

  await page.goto('/chat');
  await openPurchases();
  // Leaves the purchases, so that the second link has to change the section and can't pass on the
  // old selection.
  await sectionTab(page, 'Задачи').click();
  await happen(page, 'notification-tap', { id: '1', data: { url: '/chat' } });
  await openPurchases();
});
