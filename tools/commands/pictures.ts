import { existsSync, mkdirSync, rmSync, writeFileSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import path from 'node:path';
import { stripVTControlCharacters } from 'node:util';
import { chromium } from '@playwright/test';
import { openFamilyService } from '../../tests/familyService';
import { pictures } from '../../tests/pictures';
import type { Picture } from '../../tests/pictures/picture';
import '../../tests/unhurried';
import {
  APP_FOLDER,
  behindTestService,
  buildForBrowser,
  GALLERY_FOLDER,
  serveBuilt,
} from './builtApp';
import { FAKE_DEVICES, provideChromium } from './chromium';

const FOLDER = 'pictures';
const PHONE = { width: 390, height: 844 };
const SCHEMES = ['light', 'dark'] as const;
const STYLE = `
  body { display: flex; flex-wrap: wrap; gap: 16px; margin: 16px; background: #ddd; font: 14px sans-serif }
  figure { margin: 0 }
  img { width: 195px; margin-right: 4px; border-radius: 8px }
`;

const wanted = process.argv.slice(2);
const chosen = wanted.length
  ? pictures.filter(({ name }) => wanted.some((part) => name.includes(part)))
  : pictures;

/** Builds the site only if a chosen picture needs it. */
async function openSite(folder: string, isNeeded: boolean, routes?: string) {
  const build = isNeeded ? await buildForBrowser(folder, routes) : null;
  if (build && build.code !== 0) {
    console.error(build.output);
    process.exit(1);
  }
  return serveBuilt(folder, 0);
}

const onGallery = chosen.filter((picture) => picture.onGallery);
const app = await openSite(APP_FOLDER, onGallery.length < chosen.length);
const gallery = await openSite(GALLERY_FOLDER, onGallery.length > 0, './tools/gallery/routes');
const executablePath = await provideChromium();

/** A browser with a family service of its own, so that several can work in parallel. */
async function openStudio(index: number) {
  const service = await openFamilyService(app.url, `pictures-${index}`);
  const browser = await chromium.launch({
    executablePath,
    args: ['--disable-gpu', ...FAKE_DEVICES, behindTestService(service.port)],
  });
  return { service, browser };
}

type Studio = Awaited<ReturnType<typeof openStudio>>;

const fileOf = (name: string, scheme: string) => `${name.replaceAll(/[^\w]+/g, '-')}-${scheme}.png`;

/** The names of each picture's screenshots: one, or several moments of an animation. */
const shots = new Map(chosen.map((picture) => [picture, new Set<string>()]));

async function photograph(
  { service, browser }: Studio,
  picture: Picture,
  scheme: 'light' | 'dark',
) {
  const { name, route, before, after, film } = picture;
  await service.reset();
  const context = await browser.newContext({
    baseURL: (picture.onGallery ? gallery : app).url,
    viewport: PHONE,
    hasTouch: true,
    colorScheme: scheme,
    locale: 'ru-RU',
    timezoneId: 'Europe/Moscow',
    // Shows the final state of every animation at once.
    reducedMotion: film ? 'no-preference' : 'reduce',
  });
  // tsx wraps inner functions in a helper of this name, which the page lacks.
  await context.addInitScript('globalThis.__name = (inner) => inner');
  const page = await context.newPage();
  await before?.(page, service);
  await page.goto(route);
  await page.waitForFunction(() => document.body.textContent?.trim());
  await after?.(page, service);
  // Waits for fonts, images and pending responses.
  await page.waitForTimeout(1000);
  const shoot = async (shot: string) => {
    await page.screenshot({ path: path.join(FOLDER, fileOf(shot, scheme)) });
    shots.get(picture)?.add(shot);
  };
  if (film) for await (const moment of film(page)) await shoot(`${name}: ${moment}`);
  else await shoot(name);
  await context.close();
}

/** All pictures on one page, light and dark side by side, with their names. */
async function contactSheet() {
  const figures = [...shots.values()]
    .flatMap((names) => [...names])
    .map((name) => {
      const pair = SCHEMES.map((scheme) => fileOf(name, scheme))
        // The dark one is missing if the picture has failed in between.
        .filter((file) => existsSync(path.join(FOLDER, file)))
        .map((file) => `<img src="${file}">`)
        .join('');
      return `<figure>${pair}<figcaption>${name}</figcaption></figure>`;
    });
  const file = path.resolve(FOLDER, 'index.html');
  writeFileSync(file, `<meta charset="utf-8"><style>${STYLE}</style>${figures.join('\n')}`);
  const browser = await chromium.launch({ executablePath });
  const page = await browser.newPage({ viewport: { width: 1640, height: 900 } });
  await page.goto(`file://${file}`);
  // With all pictures, this can take longer than Playwright's limit of half a minute.
  await page.screenshot({ path: `${FOLDER}/all.png`, fullPage: true, timeout: 0 });
  await browser.close();
}

const waiting = [...chosen];
const failures: string[] = [];

async function photographWaiting(index: number) {
  const studio = await openStudio(index);
  for (let picture = waiting.shift(); picture; picture = waiting.shift()) {
    try {
      for (const scheme of SCHEMES) await photograph(studio, picture, scheme);
      console.log(picture.name);
    } catch (error) {
      failures.push(`✗ ${picture.name}\n${stripVTControlCharacters(String(error))}`);
      // Its page is still open.
      for (const context of studio.browser.contexts()) await context.close();
    }
  }
  await studio.browser.close();
  await studio.service.close();
}

rmSync(FOLDER, { recursive: true, force: true });
mkdirSync(FOLDER);
const studios = Math.min(chosen.length, Math.ceil(availableParallelism() / 2));
await Promise.all(Array.from({ length: studios }, (_, index) => photographWaiting(index)));
await contactSheet();
console.log(`\n${chosen.length - failures.length} screens, light and dark: ${FOLDER}/all.png`);
for (const failure of failures) console.error(`\n${failure}`);

app.close();
gallery.close();
process.exit(failures.length > 0 ? 1 : 0);
