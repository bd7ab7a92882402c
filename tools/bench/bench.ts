import { isWanted } from './isWanted';

// One after another: in parallel they would slow each other down.
if (isWanted('rules')) {
  await import('./rules');
  await import('./restoreSnapshot');
}
await import('./pages');
