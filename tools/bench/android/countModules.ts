/*
 * Builds the app's Android bundle once and runs it in a new Node process for each kind of start.
 * The process prints one line of JSON, from which the module count and the first words are taken.
 */
import { readdirSync } from 'node:fs';
import path from 'node:path';
import { buildForPhone } from '../../commands/builtApp';
import { run } from '../../commands/processes';

const FOLDER = 'dist/bench/android';
/**
 * In seconds. A start that never shows a word wouldn't end by itself.
 */
const WAIT = '60';

/**
 * Counts the modules that a phone loads before the first render, one after another. Unlike a
 * duration, their number is the same in every run.
 */
export async function countModules(service: string, token: string) {
  const { code, output } = await buildForPhone(FOLDER);
  if (code !== 0) throw new Error(output);
  const scripts = path.join(FOLDER, '_expo/static/js/android');
  const [script = ''] = readdirSync(scripts).filter((name) => name.endsWith('.js'));

  const starts = {
    'the way in': { 'tamiro.onboarding-seen': '1' },
    'the tabs of a member': { 'tamiro.session-token': token },
  };
  for (const [name, vault] of Object.entries(starts)) {
    const start = ['--import', 'tsx', '--no-warnings', 'tools/bench/android/start.ts'];
    const app = [path.join(scripts, script), service, JSON.stringify(vault)];
    const ended = await run('timeout', [WAIT, 'node', ...start, ...app]);
    // The app may print lines of its own, so the result is found by its beginning. This needs
    // `words` to stay the first key that start.ts writes.
    const picture = ended.output.split('\n').find((line) => line.startsWith('{"words"'));
    if (!picture) throw new Error(`The phone shows nothing for ${name}:\n${ended.output}`);
    const { modules, words } = JSON.parse(picture);
    console.log(
      `${`${name}, on a phone`.padEnd(36)}${String(modules).padStart(5)} modules before the first paint: ` +
        `«${words.slice(0, 2).join(' ').replaceAll('\n', ' ')}…»`,
    );
  }
}
