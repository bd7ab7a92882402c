import type { ChildProcess } from 'node:child_process';
import { mkdirSync } from 'node:fs';
import { setTimeout as pause } from 'node:timers/promises';
import { DEMO_ACCOUNT } from '../../service/demo/demoFamily';
import { freePort } from './ports';
import { keepRunning, stop } from './processes';

const SERVICE_PORT = 4310;
const APP_PORT = 8081;

const started: ChildProcess[] = [];

let isLeaving = false;
let isAnnounced = false;
/** Output from before the page is ready, only shown if something fails. */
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
  return child;
}

/** Retries until the URL responds, and returns the whole response. */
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

/** The page responds at once, but its script is only built when somebody requests it. */
async function buildFirstBundle(appUrl: string) {
  const page = await answerOf(appUrl);
  const script = page.text.match(/<script src="([^"]+)"/)?.[1];
  return script !== undefined && (await answerOf(new URL(script, appUrl))).isGood;
}

// Ctrl-C arrives twice: from the terminal and from run.mjs. SIGHUP means that the terminal's window
// was closed, which the two programs don't notice in process groups of their own.
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) process.on(signal, () => leave(0));
// Writing to a closed terminal fails, which must not interrupt the cleanup.
for (const stream of [process.stdout, process.stderr]) stream.on('error', () => leave(0));

const servicePort = await freePort(SERVICE_PORT);
const appPort = await freePort(APP_PORT);
const serviceUrl = `http://127.0.0.1:${servicePort}`;
const appUrl = `http://localhost:${appPort}`;
// Each port has a file of its own, so that a second start doesn't write to the first one's data.
const familyFile = `.data/family-${servicePort}.sqlite`;

if (servicePort !== SERVICE_PORT) {
  console.log(`Port ${SERVICE_PORT} is taken, so this start has a family of its own.`);
}
console.log('Building the app for the browser. The first time this takes a minute or two…');

mkdirSync('.data', { recursive: true });
const service = launch(
  'The family service',
  'node',
  // Restarts when a file changes that the service imports. Otherwise it would refuse new formats.
  ['--watch', '--watch-preserve-output', '--import', 'tsx', '--no-warnings', 'service/main.ts'],
  { APP_URL: appUrl, TEST_SWITCHES: '1', PORT: String(servicePort), SERVICE_FILE: familyFile },
);
// After a failure, Node.js waits for the next edit. That doesn't help if the data can't be written.
service.stdout?.on('data', (text) => {
  if (!isAnnounced && String(text).includes('Failed running')) stop(service);
});
launch('The app', 'expo', ['start', '--web', '--localhost', '--port', String(appPort)], {
  BROWSER: 'none',
  // Otherwise Expo downloads a debugger and announces itself on the local network.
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
