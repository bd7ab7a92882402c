import { type Check, perform } from './check';
import { provideChromium } from './chromium';
import { readProject } from './fingerprint';
import { checkNativeProject } from './nativeProject';
import { walkOnPhone } from './phoneWalks';
import { run } from './processes';
import { APP, appBuild, CONFIG, GALLERY, galleryBuild, playScenarios } from './scenarios';

/** No other check waits for these. */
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
    inputs: [...CONFIG, 'src', 'service', 'tools', 'assets', 'public', 'vitest.config.mts'],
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
      // Only two workers, since each has to warm up and this build isn't urgent.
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

// If Chromium has to be installed, that happens during the builds.
const chromium = provideChromium().catch((error: Error) => error);

const scenarios: Check = {
  name: 'Browser scenarios',
  inputs: [...GALLERY, 'service', 'tests', 'playwright.config.ts'],
  work: async () => {
    const browser = await chromium;
    if (browser instanceof Error) return { code: 1, output: browser.message };
    return playScenarios(browser);
  },
};

const project = await readProject();
const results = new Map<string, boolean>();

async function passes(check: Check) {
  const hasPassed = await perform(check, project);
  results.set(check.name, hasPassed);
  return hasPassed;
}

async function tryInBrowser() {
  // One after another: the second build finds most of its modules in the cache of the first.
  const built = [await passes(appBuild), await passes(galleryBuild)];
  // The scenarios run on the built pages, so they need both.
  if (built.every(Boolean)) await passes(scenarios);
  else results.set(scenarios.name, false);
}

await Promise.all([tryInBrowser(), ...independent.map(passes), chromium]);

const failed = [...results].filter(([, passed]) => !passed).map(([name]) => name);
if (failed.length > 0) console.log(`\nNot passed: ${failed.join(', ')}`);
console.log(`\n${results.size - failed.length} passed, ${failed.length} failed`);
process.exit(failed.length > 0 ? 1 : 0);
