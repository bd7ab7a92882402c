import { KINDS_KEPT_OFFLINE } from '../../cache/kinds';
import { formatsOf } from './formatOf';
import { answers, kept, parts } from './schemas';

test('the app reads by the schemas as they are now (after a change: `vitest -u formats`)', async () => {
  const lines = Object.entries(formatsOf(parts, { ...answers, ...kept })).map(
    ([name, format]) => `  ${JSON.stringify(name)}: ${JSON.stringify(format)}`,
  );
  await expect(`{\n${lines.join(',\n')}\n}\n`).toMatchFileSnapshot('formats.json');
});

test('whatever the phone keeps can be read again', () => {
  expect(Object.keys(kept).sort()).toEqual([...KINDS_KEPT_OFFLINE].sort());
});
