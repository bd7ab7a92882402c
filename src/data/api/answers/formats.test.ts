import { KINDS_KEPT_OFFLINE } from '../../cache/kinds';
import { formatsOf } from './formatOf';
import { answers, kept, parts } from './schemas';

test('the app reads by the schemas as they are now (after a change: `vitest -u formats`)', async () => {
  const formats = formatsOf(parts, { ...answers, ...kept });
  await expect(`${JSON.stringify(formats, null, 2)}\n`).toMatchFileSnapshot('formats.json');
});

test('whatever the phone keeps can be read again', () => {
  expect(Object.keys(kept).sort()).toEqual([...KINDS_KEPT_OFFLINE].sort());
});
