import { createHash } from 'node:crypto';
import { existsSync, readFileSync } from 'node:fs';
import { run } from './processes';

/** All files of the project that git tracks or would track, with a hash of their content. */
export async function readProject(): Promise<Map<string, string>> {
  const { output } = await run('git', ['ls-files', '-co', '--exclude-standard', '-z']);
  const files = output.split('\0').filter((file) => file && existsSync(file));
  return new Map(files.map((file) => [file, digest(readFileSync(file))]));
}

/** One hash for all files under the given paths. It changes when any of them does. */
export function fingerprint(project: Map<string, string>, paths: string[]): string {
  const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'));
  const lines = [...project]
    .filter(([file]) => paths.some((path) => file === path || file.startsWith(`${path}/`)))
    .concat(settings as [string, string][])
    .map((pair) => pair.join('\0'))
    .sort();
  return digest(lines.join('\n'));
}

const digest = (text: string | Buffer) => createHash('sha256').update(text).digest('hex');
