import { QueryClientContext } from '@tanstack/react-query';
import { use } from 'react';

let attempts = 0;

/** Counts an attempt as pending, since the query client may not know of its requests. */
export async function countAttempt(run: () => Promise<unknown>) {
  attempts += 1;
  try {
    await run();
  } finally {
    attempts -= 1;
  }
}

/** Returns a function that checks for pending requests. Read on demand, so nothing re-renders. */
export function useUnderWay() {
  const client = use(QueryClientContext);
  return () =>
    attempts > 0 || (client !== undefined && client.isMutating() + client.isFetching() > 0);
}
