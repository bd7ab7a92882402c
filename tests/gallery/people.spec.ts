/*
 * Signs in as a child with a code from the demo family, and compares whom the event form and the
 * task sheet offer. Both are open to the same child, so the difference comes from the kind of
 * record.
 */
import { DEMO_CHILD_CODE } from '../../service/demo/demoFamily';
import { expect, test } from '../fixtures';
import { keepSession } from '../people';
import { button, expectSelected, openSheet } from './pickers';

test('a child can add anybody to an event, but give tasks only to children', async ({
  page,
  service,
}) => {
  const { body } = await service.client.send('POST /auth/join-child', {
    body: { code: DEMO_CHILD_CODE },
  });
  await keepSession(page, body.token);
  await page.goto('/?section=recordForm');
  // On a private record the other members are dimmed, but not disabled.
  await page.getByRole('button', { name: 'Видно всей семье' }).click();
  await button(page, 'Глеб').click();
  await expectSelected(button(page, 'Глеб'));

  const task = await openSheet(button(page, 'Открыть задачу'), 'Задача');
  await expect(button(task, 'Ася')).toBeVisible();
  // Checked after Ася is visible, since an empty list would pass too.
  await expect(button(task, 'Глеб')).toHaveCount(0);
});
