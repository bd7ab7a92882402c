/*
 * Runs the service three times on one data file: a session from the first run must still work in
 * the second, and after the file is spoiled, the third must start afresh and keep the damaged
 * bytes aside.
 */
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { startService } from '../startService';
import { createClient } from '../testing/client';

const folder = mkdtempSync(join(tmpdir(), 'family-'));
afterAll(() => rmSync(folder, { recursive: true }));

test.each([
  // As after a full disk.
  ['torn in the middle', (data: Buffer) => data.subarray(0, 50_000)],
  [
    'with rows that are no longer JSON',
    (data: Buffer) =>
      Buffer.from(data.toString('latin1').replaceAll('"email"', '"e?ail?'), 'latin1'),
  ],
])('the data survives a restart, and a file %s does not prevent the start', async (_, spoil) => {
  const file = join(folder, 'family.sqlite');
  const first = await startService({ file });
  const token = await createClient(first.url).signIn();
  await first.stop();

  const second = await startService({ file });
  expect((await createClient(second.url).send('GET /auth/me', { token })).status).toBe(200);
  await second.stop();

  // Stopping closed the database, which moves the write-ahead log into the main file, so spoiling
  // this one file is enough.
  const damaged = spoil(readFileSync(file));
  writeFileSync(file, damaged);
  const complaint = vi.spyOn(console, 'error').mockImplementation(() => {});
  const third = await startService({ file });
  // Signing in works because the fresh, empty database is filled with the demo family again.
  await createClient(third.url).signIn();
  await third.stop();
  expect(complaint).toHaveBeenCalledOnce();
  expect(readFileSync(`${file}.damaged`)).toEqual(damaged);
});
