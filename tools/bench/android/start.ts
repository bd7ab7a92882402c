// Runs the app's Android bundle and prints how many modules it loaded before the first render. In a
// process of its own, since the app's timers and requests would go on.
import { readFileSync } from 'node:fs';
import { startApp } from './device';

const [, , file = '', service = '', vault = '{}'] = process.argv;

startApp(readFileSync(file, 'utf8'), {
  service,
  vault: JSON.parse(vault),
  onPicture(words, modules) {
    if (words.length === 0) return;
    console.log(JSON.stringify({ words, modules }));
    process.exit(0);
  },
});
