import { existsSync } from 'node:fs';
import path from 'node:path';
import { run } from './processes';

/**
 * Chromium without a window. The full browser renders one for every scenario, address bar included,
 * which takes more CPU time than the app.
 */
const SHELL = 'chromium-headless-shell';
const NAMES = [SHELL, 'chromium', 'chromium-browser', 'google-chrome-stable', 'google-chrome'];

/**
 * A microphone that beeps, a camera with a test picture, and automatic permission, since the shell
 * has no window to ask in. Permissions that a scenario grants or denies still apply.
 */
export const FAKE_DEVICES = [
  '--use-fake-device-for-media-stream',
  '--use-fake-ui-for-media-stream',
];

const onPath = (name: string) =>
  (process.env.PATH ?? '')
    .split(path.delimiter)
    .map((folder) => path.join(folder, name))
    .find((file) => existsSync(file));

/** The browser for the scenarios: the one that CHROMIUM names, otherwise the system's. */
export const findChromium = () => process.env.CHROMIUM ?? NAMES.map(onPath).find(Boolean);

async function installFromDebian(isRoot: boolean) {
  console.log('Installing Chromium for the browser scenarios…');
  const apt = (...step: string[]) => {
    const options = { env: { DEBIAN_FRONTEND: 'noninteractive' } };
    return isRoot
      ? run('apt-get', step, options)
      : run('sudo', ['-n', 'apt-get', ...step], options);
  };
  await apt('update');
  for (const name of [SHELL, 'chromium']) {
    await apt('install', '-y', '--no-install-recommends', name);
    if (findChromium()) return;
  }
}

/** The system's Chromium, installed from Debian's packages where that is possible. */
export async function provideChromium(): Promise<string> {
  // A build machine (root) gets the faster shell. Otherwise any installed browser will do.
  const isRoot = process.getuid?.() === 0;
  const isThere = isRoot ? (process.env.CHROMIUM ?? onPath(SHELL)) : findChromium();
  if (!isThere && onPath('apt-get')) await installFromDebian(isRoot);

  const installed = findChromium();
  if (installed) return installed;
  throw new Error(
    'The browser scenarios need Chromium: install it (on Debian: apt-get install chromium-headless-shell), or name its file in the variable CHROMIUM.',
  );
}
