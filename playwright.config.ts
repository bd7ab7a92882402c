import { defineConfig } from '@playwright/test';
import { FAKE_DEVICES, findChromium } from './tools/commands/chromium';
import './tests/unhurried';

const phone = { width: 390, height: 844 };

/** What is tried out on pages of the gallery, without the app's screens around it. */
const onGallery = ['tests/{gallery,data}/**/*.spec.ts', 'tests/capture/presets.spec.ts'];

export default defineConfig({
  testDir: './tests',
  outputDir: './.cache/scenarios',
  fullyParallel: true,
  // A scenario spends part of its time waiting; the usual half of the cores leaves some idle.
  workers: '75%',
  forbidOnly: Boolean(process.env.CI),
  // One stumble on a busy machine doesn't stop a landing; `npm test` names it all the same.
  retries: process.env.CI ? 1 : 0,
  reporter: [['list']],
  // Half a minute is what the longest take on a busy machine.
  timeout: 90_000,
  expect: { timeout: 10_000 },
  use: {
    viewport: phone,
    hasTouch: true,
    locale: 'ru-RU',
    timezoneId: 'Europe/Moscow',
    // The app opens without its film, which takes seconds. What is about motion asks for it.
    reducedMotion: 'reduce',
    screenshot: 'only-on-failure',
    // See `tests/keepCompiled.ts`.
    reuseContext: true,
    launchOptions: {
      executablePath: findChromium(),
      args: [
        '--disable-gpu',
        '--disable-quic',
        '--no-first-run',
        '--disable-background-networking',
        '--disable-component-update',
        '--disable-sync',
        // A scenario is too short for scripts to be worth improving beside it.
        '--js-flags=--single-threaded',
        ...FAKE_DEVICES,
      ],
    },
  },
  projects: [
    { name: 'app', testIgnore: onGallery, use: { baseURL: process.env.APP_URL } },
    {
      name: 'gallery',
      testMatch: onGallery,
      // No film opens the gallery, and how its pieces move is tried out there.
      use: { baseURL: process.env.GALLERY_URL, reducedMotion: 'no-preference' },
    },
  ],
});
