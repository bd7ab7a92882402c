/*
 * Exercises the composer's slot: direct requests, overlapping registrations and requests that
 * wait. The slot belongs to the module and outlives a test, so each test unregisters its handlers.
 */
import { expect, test, vi } from 'vitest';
import {
  registerComposer,
  requestComposer,
  requestComposerSoon,
  requestVoiceCapture,
} from './capture';

test('a request is accepted only while a handler is registered', () => {
  expect(requestComposer()).toBe(false);

  const open = vi.fn();
  const unregister = registerComposer(open);
  expect(requestComposer({ kind: 'task' })).toBe(true);
  expect(open).toHaveBeenCalledExactlyOnceWith({ kind: 'task' });
  // Voice capture has a slot of its own, so the composer's handler doesn't take this request.
  expect(requestVoiceCapture()).toBe(false);

  unregister();
  expect(requestComposer()).toBe(false);
});

test('unmounting the old tabs does not unregister the new ones', () => {
  const [older, newer] = [vi.fn(), vi.fn()];
  const unregisterOlder = registerComposer(older);
  const unregisterNewer = registerComposer(newer);
  // The slot already holds `newer`, so this changes nothing.
  unregisterOlder();

  expect(requestComposer()).toBe(true);
  expect(newer).toHaveBeenCalledOnce();
  expect(older).not.toHaveBeenCalled();
  unregisterNewer();
});

test('a request waits for the tabs to mount, is handled once, and expires after 5 s', () => {
  vi.useFakeTimers();
  const open = vi.fn();
  requestComposerSoon({ kind: 'task' });
  // Registers and unregisters at once. The first registration uses up the waiting request, and the
  // second finds none.
  registerComposer(open)();
  registerComposer(open)();
  expect(open).toHaveBeenCalledExactlyOnceWith({ kind: 'task' });

  requestComposerSoon({ kind: 'task' });
  // Fake timers move `Date.now()` too, and 5000 ms is past the 3000 ms that a request waits.
  vi.advanceTimersByTime(5000);
  registerComposer(open)();
  expect(open).toHaveBeenCalledOnce();
  vi.useRealTimers();
});
