import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { stripVTControlCharacters } from 'node:util';
import { APP_FOLDER, buildForBrowser, GALLERY_FOLDER, serveBuilt } from './builtApp';
import { provideChromium } from './chromium';
import { fingerprint, readProject } from './fingerprint';
import { checkNativeProject } from './nativeProject';
import { walkOnPhone } from './phoneWalks';
import { type Outcome, run } from './processes';

const CONFIG = ['package.json', 'package-lock.json', 'tsconfig.json', 'tools/house'];
const APP = [
  ...CONFIG,
  'src',
  'assets',
  'public',
  'app.config.ts',
  'metro.config.js',
  'babel.config.js',
];
const GALLERY = [...APP, 'tools/gallery'];

type Check = {
  name: string;
  /** What the result depends on: an unchanged check is not run again. */
  inputs: string[];
  /** What the check leaves behind for others; without it, it runs again. */
  leaves?: string;
  work: () => Promise<Outcome>;
};

/** Nothing waits for these. */
const independent: Check[] = [
  {
    name: 'Types',
    inputs: [...CONFIG, 'src', 'service', 'tests', 'tools', 'playwright.config.ts'],
    work: () => run('tsc', ['--noEmit']),
  },
  {
    name: 'Lint and format',
    inputs: ['.'],
    work: () => run('biome', ['check', '--error-on-warnings', '.']),
  },
  {
    name: 'Unit tests',
    inputs: [...CONFIG, 'src', 'service', 'tools', 'assets', 'public', 'vitest.config.ts'],
    work: () => run('vitest', ['run']),
  },
  {
    name: 'Phone walks',
    inputs: [...APP, 'service', 'tests/phone', 'tests/serviceSwitches.ts'],
    work: () => walkOnPhone(),
  },
  {
    name: 'Android build',
    inputs: APP,
    work: () =>
      // Every worker has to warm up, and this build has time until the last scenario.
      run('expo', ['export', '-p', 'android', '--max-workers=2', '--output-dir', 'dist/android'], {
        env: { CI: '1', EXPO_PUBLIC_UPDATE_CHANNEL: 'development' },
      }),
  },
  {
    name: 'Android project',
    inputs: [...CONFIG, 'tools/android', 'assets', 'app.config.ts'],
    work: checkNativeProject,
  },
];

const appBuild: Check = {
  name: 'Browser build',
  inputs: APP,
  leaves: APP_FOLDER,
  work: () => buildForBrowser(APP_FOLDER),
};

const galleryBuild: Check = {
  name: 'Gallery build',
  inputs: GALLERY,
  leaves: GALLERY_FOLDER,
  work: () => buildForBrowser(GALLERY_FOLDER, './tools/gallery/routes'),
};

// If it has to be installed, that happens during the builds.
const chromium = provideChromium().catch((error: Error) => error);

const scenarios: Check = {
  name: 'Browser scenarios',
  inputs: [...GALLERY, 'service', 'tests', 'playwright.config.ts'],
  work: async () => {
    const browser = await chromium;
    if (browser instanceof Error) return { code: 1, output: browser.message };
    const app = await serveBuilt(APP_FOLDER, 0);
    const gallery = await serveBuilt(GALLERY_FOLDER, 0);
    try {
      return await run('playwright', ['test'], {
        env: { APP_URL: app.url, GALLERY_URL: gallery.url, CHROMIUM: browser },
      });
    } finally {
      app.close();
      gallery.close();
    }
  },
};

const STAMPS = '.cache/checks';
/** What had failed at first, as Playwright tells it at its end, and Jest above each file. */
const SECOND_TRIES =
  /^ {2}1\) [\s\S]+?^ +\d+ flaky(\n {4}.+)+|^ LOGGING RETRY ERRORS [\s\S]+?(?=^ ?PASS )/gm;
const everything = process.argv.includes('--all');

async function perform({ name, inputs, leaves, work }: Check, project: Map<string, string>) {
  const print = inputs.includes('.') ? [...new Set([...project.keys()])] : inputs;
  const now = fingerprint(project, print);
  const stamp = `${STAMPS}/${name.replaceAll(' ', '-')}`;
  const isUnchanged =
    !everything &&
    existsSync(stamp) &&
    readFileSync(stamp, 'utf8') === now &&
    (!leaves || existsSync(leaves));
  if (isUnchanged) {
    console.log(`✓ ${name} (unchanged since it passed)`);
    return true;
  }

  const start = Date.now();
  const { code, output } = await work();
  const seconds = ((Date.now() - start) / 1000).toFixed(1);
  if (code !== 0) {
    console.log(`✗ ${name} (${seconds} s)\n\n${output.trim()}\n`);
    return false;
  }
  writeFileSync(stamp, now);
  console.log(`✓ ${name} (${seconds} s)`);
  const stumbles = stripVTControlCharacters(output).match(SECOND_TRIES);
  if (stumbles) console.log(`  Passed only at the second try:\n${stumbles.join('')}`);
  return true;
}

mkdirSync(STAMPS, { recursive: true });
const project = await readProject();
const results = new Map<string, boolean>();

async function passes(check: Check) {
  const hasPassed = await perform(check, project);
  results.set(check.name, hasPassed);
  return hasPassed;
}

async function tryInBrowser() {
  // One after the other: the second finds most of its modules in the cache of the first.
  const built = [await passes(appBuild), await passes(galleryBuild)];
  // The scenarios press the built pages: without a build there is nothing to press.
  if (built.every(Boolean)) await passes(scenarios);
  else results.set(scenarios.name, false);
}

await Promise.all([tryInBrowser(), ...independent.map(passes), chromium]);

const failed = [...results].filter(([, passed]) => !passed).map(([name]) => name);
if (failed.length > 0) console.log(`\nNot passed: ${failed.join(', ')}`);
console.log(`\n${results.size - failed.length} passed, ${failed.length} failed`);
process.exit(failed.length > 0 ? 1 : 0);
