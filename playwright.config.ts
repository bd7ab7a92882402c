import { defineConfig } from '@playwright/test';
import { FAKE_DEVICES, findChromium } from './tools/commands/chromium';
import './tests/unhurried';

const phone = { width: 390, height: 844 };

/** Scenarios for components on pages of the gallery, without the app's screens. */
const onGallery = ['tests/{gallery,data}/**/*.spec.ts', 'tests/capture/presets.spec.ts'];

export default defineConfig({
  testDir: './tests',
  outputDir: './.cache/scenarios',
  fullyParallel: true,
  // Scenarios spend part of their time waiting, so the default of half the cores leaves some idle.
  workers: '75%',
  forbidOnly: Boolean(process.env.CI),
  // One failure on a busy machine doesn't fail the run, but `npm test` reports it.
  retries: process.env.CI ? 1 : 0,
  reporter: [['list']],
  // On a busy machine the longest scenarios take half a minute.
  timeout: 90_000,
  expect: { timeout: 10_000 },
  use: {
    viewport: phone,
    hasTouch: true,
    locale: 'ru-RU',
    timezoneId: 'Europe/Moscow',
    // Skips the opening animation, which takes seconds. Scenarios about motion turn it on again.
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
        // Scenarios are too short for V8's optimising threads to pay off.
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
      // The gallery has no opening animation, and its scenarios also check motion.
      use: { baseURL: process.env.GALLERY_URL, reducedMotion: 'no-preference' },
    },
  ],
});
