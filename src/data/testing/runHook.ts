/*
 * Renders a hook once with the server renderer, inside the query client's provider, and returns
 * what it gave.
 */
import { type QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { createElement } from 'react';
import { renderToString } from 'react-dom/server';

/** A hook's result in its first render. Effects don't run. */
export function runHook<Result>(client: QueryClient, hook: () => Result): Result {
  const results: Result[] = [];
  // `renderToString` is synchronous, so the result is in the list on the next line.
  renderToString(screenOf(client, () => results.push(hook())));
  return results[0] as Result;
}

export const screenOf = (client: QueryClient, draw: () => void) =>
  createElement(QueryClientProvider, { client }, createElement(Screen, { draw }));

function Screen({ draw }: { draw: () => void }) {
  draw();
  return null;
}
