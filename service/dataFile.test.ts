/*
 * Starts the service three times on one SQLite file. A token issued before the first stop must
 * still be accepted after a restart, and the third start must come up although the file was cut
 * short.
 */
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { startService } from './startService';
import { createClient } from './testing/client';

const folder = mkdtempSync(join(tmpdir(), 'family-'));
afterAll(() => rmSync(folder, { recursive: true }));

test('the family is still there after a restart, and a damaged file stops no start', async () => {
  const file = join(folder, 'family.sqlite');
  const first = await startService({ file });
  const token = await createClient(first.url).signIn();
  await first.stop();

  const second = await startService({ file });
  expect((await createClient(second.url).send('GET /auth/me', { token })).status).toBe(200);
  await second.stop();

  // Torn in the middle, as by a full disk.
  const torn = readFileSync(file).subarray(0, 50_000);
  writeFileSync(file, torn);
  const complaint = vi.spyOn(console, 'error').mockImplementation(() => {});
  const third = await startService({ file });
  // Signing in proves that the third start can serve and store, not merely that it did not throw.
  await createClient(third.url).signIn();
  await third.stop();
  expect(complaint).toHaveBeenCalledOnce();
  // The torn bytes must survive unchanged beside the original, under the `.damaged` suffix.
  expect(readFileSync(`${file}.damaged`)).toEqual(torn);
});
