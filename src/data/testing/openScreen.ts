import type { QueryClient } from '@tanstack/react-query';
import { act } from 'react';
import { createRoot } from 'test-renderer';
import { onTestFinished } from 'vitest';
import { screenOf } from './runHook';

/**
 * Mounts a hook on an empty screen: effects run, and later updates re-render it. It is unmounted at
 * the end of the test at the latest.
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
    /** The hook's result in the latest render. */
    get now() {
      return latest;
    },
    leave,
  };
}

/** Mounting and unmounting are flushed at once. All updates in between stay asynchronous. */
function atOnce(change: () => void) {
  const environment = globalThis as { IS_REACT_ACT_ENVIRONMENT?: boolean };
  environment.IS_REACT_ACT_ENVIRONMENT = true;
  act(change);
  environment.IS_REACT_ACT_ENVIRONMENT = false;
}
