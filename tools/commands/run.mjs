// Every command starts here, on whatever Node.js a machine has. Installs the project's packages and
// starts the command itself, which is written in TypeScript under tools/ and runs on the project's
// own, newer Node.js.
import { spawn } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { fileURLToPath } from 'node:url';

const root = path.resolve(path.dirname(fileURLToPath(import.meta.url)), '../..');
const installed = path.join(root, 'node_modules/.installed-lock');

/** Resolves with the exit code. `ending`: the signal that the program gets on Ctrl-C. */
function run(command, args, { env, ending } = {}) {
  const child = spawn(command, args, { cwd: root, stdio: 'inherit', env });
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'])
    process.on(signal, () => child.kill(ending ?? signal));
  return new Promise((resolve) => {
    child.on('exit', (code, signal) => (signal ? process.exit(1) : resolve(code)));
  });
}

async function installPackages() {
  const lock = createHash('sha256')
    .update(readFileSync(path.join(root, 'package-lock.json')))
    .digest('hex');
  if (existsSync(installed) && readFileSync(installed, 'utf8') === lock) return;

  console.log('Installing the project’s packages…');
  // After a milder signal, npm goes on for a minute and then removes what the next start installs.
  const code = await run('npm', ['ci', '--loglevel=error'], { ending: 'SIGKILL' });
  if (code !== 0) {
    console.error('The packages could not be installed: see npm’s message above.');
    process.exit(1);
  }
  writeFileSync(installed, lock);
}

if (Number(process.versions.node.split('.')[0]) < 20) {
  console.error(`Node.js 20 or newer is needed, this is ${process.versions.node}.`);
  process.exit(1);
}

await installPackages();

const [command, ...rest] = process.argv.slice(2);
const bin = path.join(root, 'node_modules/.bin');
const env = {
  ...process.env,
  PATH: `${bin}${path.delimiter}${process.env.PATH}`,
  EXPO_OFFLINE: '1',
  EXPO_NO_TELEMETRY: '1',
};
const program = ['--import', 'tsx', '--no-warnings', `tools/${command}.ts`, ...rest];
// Ctrl-C reaches the command as well, which cleans up first.
process.exit(await run(path.join(bin, 'node'), program, { env }));
