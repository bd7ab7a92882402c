/*
 * Runs the family service and the app side by side until either stops or a signal arrives. Both
 * ports are chosen first, because each process is told the other's address when it starts.
 * Children go through launch into one shared list, which leave uses to stop them together before
 * this process exits. The addresses and the sign-in are printed once both servers answer.
 */
import type { ChildProcess } from 'node:child_process';
import { mkdirSync } from 'node:fs';
import { DEMO_ACCOUNT } from '../../service/demoFamily';
import { freePort } from './ports';
import { keepRunning, stop } from './processes';

const SERVICE_PORT = 4310;
const APP_PORT = 8081;

const started: ChildProcess[] = [];

/**
 * Set before the children are stopped, so that their exits, or a second Ctrl-C, don't start
 * leaving again.
 */
let isLeaving = false;

async function leave(code: number) {
  if (isLeaving) return;
  isLeaving = true;
  await Promise.all(started.map(stop));
  process.exit(code);
}

function launch(name: string, command: string, args: string[], env: Record<string, string>) {
  const child = keepRunning(command, args, { env });
  started.push(child);
  child.stdout?.pipe(process.stdout);
  child.stderr?.pipe(process.stderr);
  child.once('exit', (code) => {
    if (isLeaving) return;
    console.error(`\n${name} has stopped${code ? ` (code ${code}): its message is above` : ''}.`);
    // Either child takes the other down with it, and the exit code is 1 even if that child ended
    // with 0.
    leave(1);
  });
  return child;
}

/** Resolves once the address answers. The app's first answer waits for its first build. */
async function answers(url: string) {
  for (;;) {
    try {
      // A response with an error status counts as well: fetch rejects only when no response comes.
      await fetch(url);
      return;
    } catch {
      await new Promise((resolve) => setTimeout(resolve, 200));
    }
  }
}

// Ctrl-C arrives twice: from the terminal and from the door (run.mjs).
for (const signal of ['SIGINT', 'SIGTERM'] as const) process.on(signal, () => leave(0));

const servicePort = await freePort(SERVICE_PORT);
const appPort = await freePort(APP_PORT);
const serviceUrl = `http://127.0.0.1:${servicePort}`;
const appUrl = `http://localhost:${appPort}`;

// A family for each port: a second start beside the first doesn't write into its data.
mkdirSync('.data', { recursive: true });
launch('The family service', 'node', ['--import', 'tsx', '--no-warnings', 'service/main.ts'], {
  APP_URL: appUrl,
  TEST_SWITCHES: '1',
  PORT: String(servicePort),
  SERVICE_FILE: `.data/family-${servicePort}.sqlite`,
});
launch('The app', 'expo', ['start', '--web', '--localhost', '--port', String(appPort)], {
  BROWSER: 'none',
  EXPO_PUBLIC_API_URL: serviceUrl,
});

await Promise.all([answers(serviceUrl), answers(appUrl)]);
console.log(`
  Тамиро is running

  app       ${appUrl}
  service   ${serviceUrl}
  sign in   ${DEMO_ACCOUNT.email}  ${DEMO_ACCOUNT.password}

  Ctrl-C stops both.
`);
