// Starts the app's Android file and prints how many of its modules the first picture took. A process
// of its own: what the app has begun by then would go on.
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
