import { isWanted } from './isWanted';

// One after the other: side by side they would slow each other down.
if (isWanted('rules')) {
  await import('./rules');
  await import('./restoreSnapshot');
}
await import('./pages');
