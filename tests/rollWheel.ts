import type { Page } from '@playwright/test';
import { expect } from '@playwright/test';
import { stopTime } from './stopTime';

const ROW = 48;

/** Scrolls to this hour. The clock is stopped, so the wheel is still gliding afterwards. */
export async function rollHours(page: Page, rows: number, hour: string) {
  const hours = page.getByRole('group', { name: 'Часы' });
  await hours.hover();
  await stopTime(page);
  await page.mouse.wheel(0, rows * ROW);
  const row = hours.getByRole('button', { name: `Часы ${hour}` });
  await expect(row).toHaveAttribute('aria-selected', 'true');
}
