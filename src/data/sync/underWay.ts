import { QueryClientContext } from '@tanstack/react-query';
import { use } from 'react';

let attempts = 0;

/** Runs an attempt of which the query client may know nothing. */
export async function countAttempt(run: () => Promise<unknown>) {
  attempts += 1;
  try {
    await run();
  } finally {
    attempts -= 1;
  }
}

/** Gives a function that tells whether the app is waiting for the service. It is asked, not watched. */
export function useUnderWay() {
  const client = use(QueryClientContext);
  return () =>
    attempts > 0 || (client !== undefined && client.isMutating() + client.isFetching() > 0);
}
