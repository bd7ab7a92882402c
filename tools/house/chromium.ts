import { existsSync } from 'node:fs';
import path from 'node:path';
import { run } from './processes';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome-stable', 'google-chrome'];

/** A microphone that beeps and a camera with a test picture. A page must still be allowed them. */
export const FAKE_DEVICES = '--use-fake-device-for-media-stream';

const onPath = (name: string) =>
  (process.env.PATH ?? '')
    .split(path.delimiter)
    .map((folder) => path.join(folder, name))
    .find((file) => existsSync(file));

/** The browser of the scenarios: the one that CHROMIUM names, else the system's. */
export const findChromium = () => process.env.CHROMIUM ?? NAMES.map(onPath).find(Boolean);

/** The system's Chromium, installed from Debian's packages where that is possible. */
export async function provideChromium(): Promise<string> {
  const found = findChromium();
  if (found) return found;

  if (onPath('apt-get')) {
    console.log('Installing Chromium for the browser scenarios…');
    const asRoot = process.getuid?.() === 0 ? [] : ['sudo', '-n'];
    for (const step of [['update'], ['install', '-y', '--no-install-recommends', 'chromium']]) {
      const [command = 'apt-get', ...args] = [...asRoot, 'apt-get', ...step];
      await run(command, args, { env: { DEBIAN_FRONTEND: 'noninteractive' } });
    }
  }

  const installed = findChromium();
  if (installed) return installed;
  throw new Error(
    'The browser scenarios need Chromium: install it (on Debian: apt-get install chromium), or name its file in the variable CHROMIUM.',
  );
}
