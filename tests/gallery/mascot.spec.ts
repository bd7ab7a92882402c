/*
 * Compares screenshots of the mascot to prove that he moves, and watches requests to prove what is
 * loaded. Most scenarios install the clock before opening the page, wait until he reports being
 * ready or his file is requested, and then stop time. From there he moves only as far as the test
 * runs the clock, so two pictures differ by a known stretch of animation. Holding back or breaking
 * his file brings up the still picture that stands in for him.
 */
import { expect, type Page, test } from '@playwright/test';
import { stopTime } from '../stopTime';

const PAGE = '/?section=mascot';
const ANIMATION = '**/*.riv';
/** A change of the picture, in percent. Breathing or a twitching ear changes less. */
const STIR = 2;

const stage = (page: Page) => page.getByTestId('stage');
const ask = (page: Page, what: string) =>
  page.getByRole('button', { name: what, exact: true }).click();
/**
 * The text lists the reports of the mascots in order, so `exact` keeps «картинка» from matching
 * «картинка, живой».
 */
const ready = (page: Page, reports: string) =>
  expect(page.getByText(`Готов: ${reports}`, { exact: true })).toBeVisible();

/**
 * A data address can be passed into the page, where `difference` decodes it.
 */
const photograph = async (page: Page) => {
  const picture = await stage(page).screenshot();
  return `data:image/png;base64,${picture.toString('base64')}`;
};

/** Holds back the animation's file until it is released. */
async function holdBack(page: Page) {
  const request = Promise.withResolvers<void>();
  const gate = Promise.withResolvers<void>();
  // Must be set before the page opens. The handler first announces the request, then keeps it
  // waiting until `letGo`.
  await page.route(ANIMATION, async (route) => {
    request.resolve();
    await gate.promise;
    await route.continue();
  });
  return { isAwaited: request.promise, letGo: () => gate.resolve() };
}

/** How much of the picture has changed, in percent. */
const difference = (page: Page, pictures: string[]) =>
  page.evaluate(async (addresses) => {
    const [before = [], after = []] = await Promise.all(
      addresses.map(async (address) => {
        const image = new Image();
        image.src = address;
        await image.decode();
        const canvas = new OffscreenCanvas(image.width, image.height);
        const context = canvas.getContext('2d');
        context?.drawImage(image, 0, 0);
        return context?.getImageData(0, 0, image.width, image.height).data;
      }),
    );
    let different = 0;
    // Each pixel takes four bytes. Only red, green and blue are compared, and a pixel counts once
    // if one of them is off by more than 32.
    for (let i = 0; i < before.length; i += 4) {
      const far = [0, 1, 2].some((c) => Math.abs((before[i + c] ?? 0) - (after[i + c] ?? 0)) > 32);
      if (far) different += 1;
    }
    // The length is four times the number of pixels, hence 400 for percent. For 100 × 100 pixels,
    // 200 changed ones give 400 · 200 / 40000 = 2, which is not yet above `STIR`.
    return (400 * different) / before.length;
  }, pictures);

test('all live mascots play from one file, served by the app itself', async ({ page, baseURL }) => {
  const requests: string[] = [];
  page.on('request', (request) => requests.push(request.url()));
  await page.goto(PAGE);
  await ready(page, 'живой');

  await expect(page.locator('canvas')).toHaveCount(7);
  // Seven canvases share one download of the animation and one of its runtime.
  expect(requests.filter((url) => url.endsWith('.riv'))).toHaveLength(1);
  expect(requests.filter((url) => url.endsWith('.wasm'))).toHaveLength(1);
  expect(requests.filter((url) => !url.startsWith(baseURL ?? ''))).toEqual([]);
});

test('every mood, pose and move changes the picture', async ({ page }) => {
  await page.clock.install();
  await page.goto(PAGE);
  await ready(page, 'живой');
  await stopTime(page);
  const atRest = await photograph(page);

  const asked = async (wish: string, milliseconds: number) => {
    await ask(page, wish);
    await page.clock.runFor(milliseconds);
    return photograph(page);
  };
  const isChanged = async (wish: string, milliseconds: number) => {
    const picture = await asked(wish, milliseconds);
    // A soft check lets the loop go on, so one run names each wish that changed nothing.
    expect.soft(await difference(page, [atRest, picture]), wish).toBeGreaterThan(STIR);
  };

  for (const mood of ['listening', 'thinking', 'writing', 'happy', 'sleeping']) {
    await isChanged(mood, 600);
  }
  // Back to idle, because the poses are compared with the picture at rest and the last mood was
  // sleeping.
  await asked('idle', 600);
  for (const pose of ['sit', 'walk']) await isChanged(pose, 500);
  await asked('stand', 500);
  for (const move of ['wave', 'celebrate', 'poke', 'nod', 'catch', 'jump']) {
    await isChanged(move, 350);
    // Skips to the end of the move, then runs a little so that he is drawn at rest before the next
    // one.
    await page.clock.fastForward(3000);
    await page.clock.runFor(100);
  }
  for (const [one, other] of [
    ['left', 'right'],
    ['up', 'down'],
  ] as const) {
    // Opposite looks are compared with each other, so a gaze that ignores its direction fails.
    const looks = [await asked(one, 500), await asked(other, 500)];
    expect.soft(await difference(page, looks), one).toBeGreaterThan(STIR);
  }
});

test('the still picture matches the first frame of the animation', async ({ page }) => {
  const file = await holdBack(page);
  await page.clock.install();
  await page.goto(PAGE);
  // Time may stop only after the page has got as far as asking for the file.
  await file.isAwaited;
  await stopTime(page);
  const picture = await photograph(page);
  file.letGo();
  await ready(page, 'живой');
  // The clock has not run between the pictures, so the second shows the animation's start.
  expect(await difference(page, [picture, await photograph(page)])).toBeLessThan(0.5);
});

// The limit for a late greeting lies between these two delays, which pass while the file is held
// back.
for (const [waited, isPlayed] of [
  [1500, true],
  [2500, false],
] as const) {
  test(`a wave requested ${waited} ms too early ${isPlayed ? 'still greets' : 'is dropped'}`, async ({
    page,
  }) => {
    const file = await holdBack(page);
    await page.clock.install();
    await page.goto(PAGE);
    await file.isAwaited;
    await stopTime(page);
    await ask(page, 'wave');
    await page.clock.runFor(waited);
    file.letGo();
    await ready(page, 'живой');
    // Taken after he is live, so the change from still picture to animation isn't mistaken for a
    // wave.
    const before = await photograph(page);
    await page.clock.runFor(500);
    const changed = await difference(page, [before, await photograph(page)]);
    expect(changed > STIR).toBe(isPlayed);
  });
}

test('if the animation file is broken, the still picture hops, and the next mascot retries', async ({
  page,
}) => {
  await page.route(ANIMATION, (route) => route.fulfill({ body: 'broken' }));
  await page.clock.install();
  await page.goto(PAGE);
  await ready(page, 'картинка');

  await stopTime(page);
  const picture = stage(page).locator('img');
  // The expected heights are 0.12 · 240 = 28.8 px and 0.05 · 240 = 12 px.
  for (const [move, height] of [
    ['celebrate', 0.12 * 240],
    ['wave', 0.05 * 240],
  ] as const) {
    const before = await picture.boundingBox();
    await ask(page, move);
    // He is measured 190 ms into the hop. The 400 ms at the end of the loop let him land before
    // the next `before`.
    await page.clock.runFor(190);
    const after = await picture.boundingBox();
    // He also floats, which changes the height a little.
    const hop = (before?.y ?? 0) - (after?.y ?? 0);
    expect(Math.abs(hop - height), move).toBeLessThan(3);
    await page.clock.runFor(400);
  }

  await page.unroute(ANIMATION);
  // The newcomer has to load the file, which needs running time. The first mascot stays a picture,
  // so both reports are expected.
  await page.clock.resume();
  await ask(page, 'newcomer');
  await ready(page, 'картинка, живой');
});

test('with reduced motion he is a still picture, and no animation is loaded', async ({ page }) => {
  const requests: string[] = [];
  page.on('request', (request) => requests.push(request.url()));
  // Set before the page opens, so that the first render already knows it.
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await page.goto(PAGE);
  await ready(page, 'картинка');

  await stage(page).getByRole('button', { name: 'Тамиро' }).click();
  await expect(page.getByText('Нажатий: 1')).toBeVisible();
  expect(requests.filter((url) => /\.riv|\.wasm|RiveMascot/.test(url))).toEqual([]);
});
