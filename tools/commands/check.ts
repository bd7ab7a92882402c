import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { stripVTControlCharacters } from 'node:util';
import { fingerprint } from './fingerprint';
import type { Outcome } from './processes';

export type Check = {
  name: string;
  /** The files on which the result depends. An unchanged check isn't run again. */
  inputs: string[];
  /** A folder that the check creates for others. If it is missing, the check runs again. */
  leaves?: string;
  work: () => Promise<Outcome>;
};

const STAMPS = '.cache/checks';
/** Tests that passed only on a retry: Playwright lists them at the end, Jest above each file. */
const SECOND_TRIES =
  /^ {2}1\) [\s\S]+?^ +\d+ flaky(\n {4}.+)+|^ LOGGING RETRY ERRORS [\s\S]+?(?=^ ?PASS )/gm;
const everything = process.argv.includes('--all');

mkdirSync(STAMPS, { recursive: true });

/** Runs the check if something has changed, and returns whether it has passed. */
export async function perform({ name, inputs, leaves, work }: Check, project: Map<string, string>) {
  const print = inputs.includes('.') ? [...new Set([...project.keys()])] : inputs;
  const now = fingerprint(project, print);
  const stamp = `${STAMPS}/${name.replaceAll(' ', '-')}`;
  const isUnchanged =
    !everything &&
    existsSync(stamp) &&
    readFileSync(stamp, 'utf8') === now &&
    (!leaves || existsSync(leaves));
  if (isUnchanged) {
    console.log(`✓ ${name} (unchanged since it passed)`);
    return true;
  }

  const start = Date.now();
  const { code, output } = await work();
  const seconds = ((Date.now() - start) / 1000).toFixed(1);
  if (code !== 0) {
    console.log(`✗ ${name} (${seconds} s)\n\n${output.trim()}\n`);
    return false;
  }
  writeFileSync(stamp, now);
  console.log(`✓ ${name} (${seconds} s)`);
  const stumbles = stripVTControlCharacters(output).match(SECOND_TRIES);
  if (stumbles) console.log(`  Passed only at the second try:\n${stumbles.join('')}`);
  return true;
}
