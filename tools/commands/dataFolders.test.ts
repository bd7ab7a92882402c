import { globSync, readFileSync } from 'node:fs';
import path from 'node:path';

const DATA = 'src/data';
const ONLY_TESTS = /\.test\.|__mocks__|\/testing\//;
const IMPORTS = /^(?:import|export) (?!type )[^;]*?from '(\.\.[^']*)'/gm;

const folderOf = (file: string) => path.relative(DATA, file).split(path.sep)[0] ?? '';

/** Each folder of `src/data`, with the folders that it needs at runtime. */
function readFolders() {
  const folders = new Map<string, Set<string>>();
  for (const file of globSync(`${DATA}/*/**/*.{ts,tsx}`)) {
    if (ONLY_TESTS.test(file)) continue;
    const folder = folderOf(file);
    const needed = folders.get(folder) ?? new Set();
    folders.set(folder, needed);
    for (const [, name = ''] of readFileSync(file, 'utf8').matchAll(IMPORTS)) {
      needed.add(folderOf(path.join(path.dirname(file), name)));
    }
    needed.delete(folder);
  }
  return folders;
}

test('the folders of src/data have no circular dependencies', () => {
  const left = readFolders();
  expect(left.size).toBeGreaterThan(5);
  // Removes folders that need none of the rest. What is left at the end forms a cycle.
  const next = () => [...left].find(([, needed]) => ![...needed].some((one) => left.has(one)));
  for (let free = next(); free; free = next()) left.delete(free[0]);
  expect(Object.fromEntries(left)).toEqual({});
});
