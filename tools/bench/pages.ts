/*
 * Builds three web apps, serves them, and runs the wanted measurements one after another in a
 * single browser with a single test service. What is wanted comes from `isWanted`, while the
 * building and serving happen in any case. The measurements share the service's data, so each has
 * to prepare what it needs and can't rely on what another left.
 */
import { chromium } from '@playwright/test';
import '../../tests/unhurried';
import { openFamilyService } from '../../tests/familyService';
import { behindTestService, buildForBrowser, serveBuilt } from '../commands/builtApp';
import { provideChromium } from '../commands/chromium';
import { countModules } from './android/countModules';
import { measureCalendar } from './calendar';
import { isWanted } from './isWanted';
import { longChats, measureChatOpening } from './longChat';
import { longLists } from './longLists';
import { type List, measureScrolling } from './scrolling';
import { leaveVisits, measureStarts } from './starting';
import { measureGates, measureStory } from './story';
import { measureToday } from './today';
import { measureTyping } from './typing';

// Measures how long people wait for the app, compared with an empty app of the same stack, and how
// smoothly long lists scroll.
const EMPTY = 'dist/bench/empty';
const APP = 'dist/bench/app';
const GALLERY = 'dist/bench/gallery';

/**
 * Built at the same time, since nothing is measured yet.
 */
const builds = await Promise.all([
  buildForBrowser(EMPTY, './tools/bench/empty'),
  buildForBrowser(APP),
  buildForBrowser(GALLERY, './tools/gallery/routes'),
]);
/**
 * Stops before any server is started. Only the first failed build is printed.
 */
const broken = builds.find(({ code }) => code !== 0);
if (broken) {
  console.error(broken.output);
  process.exit(1);
}

const empty = await serveBuilt(EMPTY, 0);
const app = await serveBuilt(APP, 0);
const gallery = await serveBuilt(GALLERY, 0);
/**
 * The order is fixed: the service needs the app's URL, and the browser needs the service's port
 * when it is launched.
 */
const service = await openFamilyService(app.url, 'bench');
const token = await service.client.signIn();
const browser = await chromium.launch({
  executablePath: await provideChromium(),
  args: ['--disable-gpu', behindTestService(service.port)],
});

/**
 * A list from the gallery. It is ready when the record with exactly this text can be found.
 */
const inGallery = (name: string, path: string): List => ({
  name,
  async open(page) {
    await page.goto(gallery.url + path);
    return page.getByText('Врач, 3', { exact: true });
  },
});

if (isWanted('start')) {
  // The visits leave stored states behind, so that each start below finds the app as a returning
  // person would. The story has none, because it is shown only to someone new.
  const { storySeen, signedIn, dayBefore } = await leaveVisits(browser, app.url, token);
  const site = { folder: APP, url: app.url };
  await measureStarts(browser, [
    { name: 'an empty app', folder: EMPTY, url: empty.url, ready: '#root [dir]' },
    { name: 'the way in', ...site, ready: '[role=button]', storageState: storySeen },
    { name: 'the story before it', ...site, ready: '[aria-label="Создать семью"]' },
    { name: 'the tabs of a member', ...site, ready: '[role=tab]', storageState: signedIn },
    {
      name: 'the day, as it was saved',
      ...site,
      ready: '[aria-label^="Купить: "]',
      storageState: dayBefore,
    },
  ]);
  // The same two starts as above, but counted in modules. The simulated phone doesn't run in this
  // browser, so it gets the service's own URL.
  await countModules(service.url, token);
}
if (isWanted('story')) {
  await measureStory(browser, app.url);
  await measureGates(browser, app.url);
}
if (isWanted('lists')) {
  // The plain list comes first as a yardstick. It is measured again with the chat, so that each
  // part can be run alone and still be compared.
  await measureScrolling(browser, [
    inGallery('plain text in a plain list', '/plain-list'),
    inGallery('records in a long list', '/list'),
    ...(await longLists(app.url, service)),
  ]);
}
if (isWanted('chat')) {
  await measureScrolling(browser, [
    inGallery('plain text in a plain list', '/plain-list'),
    ...longChats(app.url, service),
  ]);
  await measureChatOpening(browser, app.url, service);
}
if (isWanted('calendar')) await measureCalendar(browser, app.url, service);
if (isWanted('today')) await measureToday(browser, app.url, service);
if (isWanted('typing')) await measureTyping(browser, app.url, service);

await browser.close();
await service.close();
// Also ends the three page servers, which aren't closed one by one.
process.exit(0);
