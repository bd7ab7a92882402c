// The door to every command. It runs on the plain Node.js of a fresh machine, lays in what
// the project needs, and hands over to the command itself, which is written in TypeScript under tools/
// and runs on the project's own, newer Node.js.
import { spawn, spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { fileURLToPath } from 'node:url';

const root = path.resolve(path.dirname(fileURLToPath(import.meta.url)), '../..');
const installed = path.join(root, 'node_modules/.installed-lock');

function layInDependencies() {
  const lock = createHash('sha256')
    .update(readFileSync(path.join(root, 'package-lock.json')))
    .digest('hex');
  if (existsSync(installed) && readFileSync(installed, 'utf8') === lock) return;

  console.log('Installing the project’s packages…');
  const { status } = spawnSync('npm', ['ci', '--loglevel=error'], { cwd: root, stdio: 'inherit' });
  if (status !== 0) {
    console.error('The packages could not be installed: see npm’s message above.');
    process.exit(1);
  }
  writeFileSync(installed, lock);
}

if (Number(process.versions.node.split('.')[0]) < 20) {
  console.error(`Node.js 20 or newer is needed, this is ${process.versions.node}.`);
  process.exit(1);
}

layInDependencies();

const [command, ...rest] = process.argv.slice(2);
const bin = path.join(root, 'node_modules/.bin');
const child = spawn(
  path.join(bin, 'node'),
  ['--import', 'tsx', '--no-warnings', `tools/${command}.ts`, ...rest],
  {
    cwd: root,
    stdio: 'inherit',
    env: {
      ...process.env,
      PATH: `${bin}${path.delimiter}${process.env.PATH}`,
      EXPO_OFFLINE: '1',
      EXPO_NO_TELEMETRY: '1',
    },
  },
);

// Ctrl-C reaches the command as well, which puts its own house in order first.
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => child.kill(signal));
child.on('exit', (code, signal) => process.exit(code ?? (signal ? 1 : 0)));
