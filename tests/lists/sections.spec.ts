import { expect, test } from '../house';
import { happen } from '../shell/happen';
import { sectionTab } from './deeds';
import { ADDRESS, shopOn } from './shop';

test('a link chooses the section once, and the choice stays', async ({ signedInPage: page }) => {
  const shows = (label: Parameters<typeof sectionTab>[1]) =>
    expect(sectionTab(page, label)).toHaveAttribute('aria-selected', 'true');
  let taps = 0;
  const follow = (url: string) =>
    happen(page, 'notification-tap', { id: `${++taps}`, data: { url } });

  await page.goto(ADDRESS);
  await shows('Покупки');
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
  await follow('/lists?tab=x');
  await expect(page).toHaveURL('/lists');
  await shows('Покупки');
});
