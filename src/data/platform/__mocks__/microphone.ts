/*
 * Imitates a recorder whose files appear on the shared `disk` and whose state tests read and set
 * through `mic`. A take is prepared, recorded, then stopped or discarded, and the hooks in
 * `mic.before` can hold up a step or make it throw.
 */
import type { microphone as phone } from '../microphone';
import { disk } from './fileSystem';

type Step = 'permission' | 'mode' | 'prepare' | 'record' | 'read' | 'stop';

/** The phone's microphone, for tests. Each step can be delayed or made to throw. */
export const mic = {
  isGranted: true,
  metering: -20,
  allowsRecording: false,
  /** The number of recordings that hold the microphone. */
  open: 0,
  before: {} as Partial<Record<Step, () => unknown>>,
};

let tapes = 0;

export const microphone: typeof phone = {
  async askPermission() {
    await mic.before.permission?.();
    return mic.isGranted;
  },
  async allowRecording(isAllowed) {
    // Turning recording off skips the hook, so it can't be delayed or fail.
    if (isAllowed) await mic.before.mode?.();
    mic.allowsRecording = isAllowed;
  },
  async prepare() {
    await mic.before.prepare?.();
    const uri = `file:///cache/take-${++tapes}.m4a`;
    let startedAt = 0;
    disk.set(uri, 'sound');
    mic.open += 1;
    return {
      record() {
        mic.before.record?.();
        startedAt = Date.now();
      },
      read() {
        mic.before.read?.();
        return { durationMillis: Date.now() - startedAt, metering: mic.metering };
      },
      async stop() {
        // The microphone and the file are given up before the hook runs: if it throws, `open` is
        // already lower and no file remains.
        mic.open -= 1;
        disk.delete(uri);
        await mic.before.stop?.();
        disk.set(uri, 'sound');
        return { uri, extension: 'm4a', mimeType: 'audio/m4a' };
      },
      discard() {
        mic.open -= 1;
        disk.delete(uri);
      },
    };
  },
};
