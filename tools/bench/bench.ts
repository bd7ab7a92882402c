// One after the other: side by side they would slow each other down.
await import('./rules');
await import('./restoreSnapshot');
await import('./pages');
