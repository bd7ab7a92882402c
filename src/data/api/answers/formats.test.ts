/*
 * Keeps `formats.json`, by which responses are read, in step with the schemas.
 */
import { KINDS_KEPT_OFFLINE } from '../../cache/kinds';
import { formatsOf } from './formatOf';
import { answers, kept, parts } from './schemas';

test('the response schemas match formats.json (after a change: `vitest -u formats`)', async () => {
  const formats = formatsOf(parts, { ...answers, ...kept });
  await expect(`${JSON.stringify(formats, null, 2)}\n`).toMatchFileSnapshot('formats.json');
});

test('every kind of data that is kept offline has a schema', () => {
  // Compares both ways: a schema whose kind isn't kept offline fails, too.
  expect(Object.keys(kept).sort()).toEqual([...KINDS_KEPT_OFFLINE].sort());
});
