/*
 * Describes the builds of the app and the gallery as checks, and plays the browser scenarios
 * against both results. The input lists contain one another, so a change in CONFIG also makes the
 * checks based on APP or GALLERY run again.
 */
import { APP_FOLDER, buildForBrowser, GALLERY_FOLDER, serveBuilt } from './builtApp';
import type { Check } from './check';
import { run } from './processes';

/**
 * `fingerprint` takes an entry as a file or a whole folder: `src` covers `src/data`, but not
 * `src2`.
 */
export const CONFIG = ['package.json', 'package-lock.json', 'tsconfig.json', 'tools/commands'];
export const APP = [
  ...CONFIG,
  'src',
  'assets',
  'public',
  'app.config.ts',
  'metro.config.js',
  'babel.config.js',
];
export const GALLERY = [...APP, 'tools/gallery'];

export const appBuild: Check = {
  name: 'Browser build',
  inputs: APP,
  leaves: APP_FOLDER,
  work: () => buildForBrowser(APP_FOLDER),
};

export const galleryBuild: Check = {
  name: 'Gallery build',
  inputs: GALLERY,
  leaves: GALLERY_FOLDER,
  work: () => buildForBrowser(GALLERY_FOLDER, './tools/gallery/routes'),
};

/** Runs the scenarios in `tests/` on the built app. Arguments, such as a file, go to Playwright. */
export async function playScenarios(chromium: string, args: string[] = [], isWatched = false) {
  // Both folders must have been built before, which `tools/commands/test.ts` ensures by running
  // the two builds first.
  const app = await serveBuilt(APP_FOLDER, 0);
  const gallery = await serveBuilt(GALLERY_FOLDER, 0);
  try {
    // Without `await`, the `finally` block would close both servers while Playwright is still
    // running.
    return await run('playwright', ['test', ...args], {
      isWatched,
      env: { APP_URL: app.url, GALLERY_URL: gallery.url, CHROMIUM: chromium },
    });
  } finally {
    app.close();
    gallery.close();
  }
}
