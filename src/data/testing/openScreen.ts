import type { QueryClient } from '@tanstack/react-query';
import { act } from 'react';
import { createRoot } from 'test-renderer';
import { onTestFinished } from 'vitest';
import { screenOf } from './runHook';

/**
 * A screen with nothing on it but a hook, which stays open: effects run, and whatever comes late
 * draws it anew. It is left by the end of the test at the latest.
 */
export function openScreen<Result>(client: QueryClient, hook: () => Result) {
  let latest: Result;
  const draw = () => {
    latest = hook();
  };
  const root = createRoot();
  atOnce(() => root.render(screenOf(client, draw)));
  const leave = () => atOnce(root.unmount);
  onTestFinished(leave);

  return {
    /** What the hook gave when it was last drawn. */
    get now() {
      return latest;
    },
    leave,
  };
}

/** Opening and leaving take effect before the next line; everything between comes in its own time. */
function atOnce(change: () => void) {
  const environment = globalThis as { IS_REACT_ACT_ENVIRONMENT?: boolean };
  environment.IS_REACT_ACT_ENVIRONMENT = true;
  act(change);
  environment.IS_REACT_ACT_ENVIRONMENT = false;
}
