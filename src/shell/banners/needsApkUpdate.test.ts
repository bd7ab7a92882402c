/*
 * Checks that an update is offered only to listed builds that stand before the current one.
 */
import { needsApkUpdate } from './needsApkUpdate';

/**
 * Compared as text, 1.10.0 would come before 1.9.0, so the second case requires the order of the
 * list.
 */
const manifest = { runtimeVersion: '1.10.0', runtimes: ['1.8.0', '1.9.0', '1.10.0'] };

test.each([
  ['1.8.0', manifest, true],
  ['1.9.0', manifest, true],
  ['1.10.0', manifest, false],
  ['0.9.0', manifest, false],
  [null, manifest, false],
  ['1.8.0', { ...manifest, runtimeVersion: '2.0.0' }, false],
  ['1.8.0', { runtimeVersion: '1.9.0' }, false],
  ['1.8.0', null, false],
])('whether runtime %s needs a new APK, given the manifest %j: %s', (own, offered, needed) => {
  expect(needsApkUpdate(own, offered)).toBe(needed);
});
