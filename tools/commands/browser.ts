/*
 * Plays the Playwright tests that the command-line arguments select, and exits with their code.
 */
import { perform } from './check';
import { provideChromium } from './chromium';
import { readProject } from './fingerprint';
import { run } from './processes';
import { appBuild, galleryBuild, playScenarios } from './scenarios';

const wanted = process.argv.slice(2);
const chromium = await provideChromium();

/**
 * `--list` runs no test. It prints the selected ones with their project names, which tell the loop
 * below what to build.
 */
const found = await run('playwright', ['test', '--list', ...wanted]);
if (found.code !== 0) {
  console.error(found.output);
  process.exit(1);
}

const project = await readProject();
for (const [site, build] of [
  ['[app]', appBuild],
  ['[gallery]', galleryBuild],
] as const) {
  if (found.output.includes(site) && !(await perform(build, project))) process.exit(1);
}
process.exit((await playScenarios(chromium, wanted, true)).code);
