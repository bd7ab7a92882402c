import { formatsOf } from './formatOf';
import { answers, parts } from './schemas';

test('the app reads by the schemas as they are now (after a change: `vitest -u formats`)', async () => {
  const lines = Object.entries(formatsOf(parts, answers)).map(
    ([name, format]) => `  ${JSON.stringify(name)}: ${JSON.stringify(format)}`,
  );
  await expect(`{\n${lines.join(',\n')}\n}\n`).toMatchFileSnapshot('formats.json');
});
