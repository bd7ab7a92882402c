import { type QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { createElement } from 'react';
import { renderToString } from 'react-dom/server';

/** What a screen gets from a hook when it is first drawn. Effects stay out. */
export function runHook<Result>(client: QueryClient, hook: () => Result): Result {
  const results: Result[] = [];
  const draw = () => results.push(hook());
  renderToString(createElement(QueryClientProvider, { client }, createElement(Screen, { draw })));
  return results[0] as Result;
}

function Screen({ draw }: { draw: () => void }) {
  draw();
  return null;
}
