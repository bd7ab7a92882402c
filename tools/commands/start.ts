import type { ChildProcess } from 'node:child_process';
import { mkdirSync } from 'node:fs';
import { setTimeout as pause } from 'node:timers/promises';
import { DEMO_ACCOUNT } from '../../service/demoFamily';
import { freePort } from './ports';
import { keepRunning, stop } from './processes';

const SERVICE_PORT = 4310;
const APP_PORT = 8081;

const started: ChildProcess[] = [];

let isLeaving = false;
let isAnnounced = false;
/** Both programs name their address long before there is a page to see. Shown only in trouble. */
let heldBack = '';

async function leave(code: number) {
  if (isLeaving) return;
  isLeaving = true;
  await Promise.all(started.map(stop));
  process.exit(code);
}

function launch(name: string, command: string, args: string[], env: Record<string, string>) {
  const child = keepRunning(command, args, { env });
  started.push(child);
  child.stdout?.on('data', (text) => {
    if (isAnnounced) process.stdout.write(text);
    else heldBack += text;
  });
  child.stderr?.pipe(process.stderr);
  child.once('exit', (code) => {
    if (isLeaving) return;
    if (!isAnnounced) process.stdout.write(heldBack);
    console.error(`\n${name} has stopped${code ? ` (code ${code}): its message is above` : ''}.`);
    leave(1);
  });
}

/** The whole answer of the address, once it gives one. */
async function answerOf(url: string | URL) {
  for (;;) {
    try {
      const answer = await fetch(url);
      return { isGood: answer.ok, text: await answer.text() };
    } catch {
      await pause(200);
    }
  }
}

/** The page comes at once. Its script is built only when somebody asks for it. */
async function buildFirstBundle(appUrl: string) {
  const page = await answerOf(appUrl);
  const script = page.text.match(/<script src="([^"]+)"/)?.[1];
  return script !== undefined && (await answerOf(new URL(script, appUrl))).isGood;
}

// Ctrl-C arrives twice: from the terminal and from the door (run.mjs). SIGHUP is the terminal's
// window being closed, which the two programs, in groups of their own, don't hear.
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) process.on(signal, () => leave(0));
// Their last words to a window that is gone must not cut the leaving short.
for (const stream of [process.stdout, process.stderr]) stream.on('error', () => leave(0));

const servicePort = await freePort(SERVICE_PORT);
const appPort = await freePort(APP_PORT);
const serviceUrl = `http://127.0.0.1:${servicePort}`;
const appUrl = `http://localhost:${appPort}`;
// A family for each port: a second start beside the first doesn't write into its data.
const familyFile = `.data/family-${servicePort}.sqlite`;

if (servicePort !== SERVICE_PORT) {
  console.log(`Port ${SERVICE_PORT} is taken, so this start has a family of its own.`);
}
console.log('Building the app for the browser. The first time this takes a minute or two…');

mkdirSync('.data', { recursive: true });
launch('The family service', 'node', ['--import', 'tsx', '--no-warnings', 'service/main.ts'], {
  APP_URL: appUrl,
  TEST_SWITCHES: '1',
  PORT: String(servicePort),
  SERVICE_FILE: familyFile,
});
launch('The app', 'expo', ['start', '--web', '--localhost', '--port', String(appPort)], {
  BROWSER: 'none',
  // Otherwise Expo downloads a debugger's window, and announces itself on the local network.
  EXPO_UNSTABLE_HEADLESS: '1',
  EXPO_NO_WEB_SETUP: '0',
  EXPO_PUBLIC_API_URL: serviceUrl,
  EXPO_PUBLIC_SITE_URL: serviceUrl,
  EXPO_PUBLIC_WEB_APP_URL: appUrl,
});

const [isBuilt] = await Promise.all([buildFirstBundle(appUrl), answerOf(serviceUrl)]);
isAnnounced = true;
if (!isBuilt) process.stdout.write(heldBack);
console.log(`
  ${isBuilt ? 'Тамиро is running' : 'The app could not be built. Mend what Expo names here, then open it'}

  app       ${appUrl}
  sign in   ${DEMO_ACCOUNT.email}  ${DEMO_ACCOUNT.password}
  service   ${serviceUrl}
  letters   ${serviceUrl}/_letters
  data      ${familyFile}

  Ctrl-C stops both.
`);
