/*
 * Walks through family creation up to registration at three viewport sizes and saves numbered
 * screenshots on the way. It has no assertions: a run fails when a step can't be done, and page
 * errors go to the console.
 */
import { test } from '../house';
const dir = '/tmp/acca/shots';
test.use({ deviceScaleFactor: 2 });
for (const [w, h] of [[390, 520], [360, 440], [1100, 800]] as const) {
  test(`small ${w} ${h}`, async ({ page, service }) => {
    await page.setViewportSize({ width: w, height: h });
    await page.emulateMedia({ reducedMotion: 'reduce' });
    page.on('pageerror', (e) => console.log('PAGEERROR', e.message));
    let n = 0;
    // The half second lets the page settle. The counter keeps the files in order, such as
    // `h520-1-family.png`; the name holds the height alone, so two sizes must not share one.
    const shot = async (name: string) => { await page.waitForTimeout(500); await page.screenshot({ path: `${dir}/h${h}-${++n}-${name}.png` }); };
    await page.goto('/create-family');
    await page.getByRole('textbox', { name: 'Название семьи' }).fill('Семья Ковалёвых-Заозёрных');
    await shot('family');
    await page.getByRole('button', { name: 'Дальше' }).click();
    await page.getByRole('textbox', { name: 'Имя' }).fill('Вера');
    await page.keyboard.press('Enter');
    await page.getByRole('button', { name: 'Своё — впишу' }).click();
    await shot('aliases');
    await page.getByRole('button', { name: 'Дальше' }).click();
    await page.waitForTimeout(300);
    if (await page.getByRole('heading', { name: /называют/ }).count()) { console.log('still aliases after click'); await page.getByRole('button', { name: 'Дальше' }).click(); }
    await page.getByRole('button', { name: 'Дальше' }).click();
    await page.getByRole('textbox', { name: 'Почта' }).fill('vera@a');
    await shot('email');
    await page.getByRole('textbox', { name: 'Почта' }).fill('anna@tamiro.example');
    await page.keyboard.press('Enter');
    await page.getByRole('textbox', { name: 'Пароль' }).fill('12345678');
    await page.getByRole('checkbox').click();
    // The delay outlasts the 500 ms wait inside `shot`, so `busy` is taken while registration is
    // pending; `taken` follows well after the delay is over.
    await service.spoil({ path: '/auth/register', delayMs: 1500 });
    await page.getByRole('button', { name: /Создать/ }).click();
    await shot('busy');
    await page.waitForTimeout(1500);
    await shot('taken');
  });
}
