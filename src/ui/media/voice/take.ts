import { newExternalId } from '@/data/api/random';
import { removeLocalFile } from '@/data/platform/localFiles';
import { microphone, type Sound, type Tape } from '@/data/platform/microphone';
import { microphoneOpen } from '@/data/stores/microphoneOpen';
import { RECORDER_SNAPSHOT_IDLE, readRecorderSnapshot } from './recorderSnapshot';

/** A stopped take. Every attempt to send it uses the same `externalId`. */
export type Recording = Sound & { durationMs: number; externalId: string };

export type Take = ReturnType<typeof createTake>;

/** The takes in the phone's audio mode: one that ends late must not switch it off for the next. */
const inRecordingMode = new Set<object>();

/** One recording, from the permission request to its file. */
export function createTake() {
  let running: { tape: Tape; startedAt: number } | null = null;
  let stopping: Promise<Recording | null> | null = null;
  let lengthMs = 0;
  let isDropped = false;

  function setModeBack() {
    if (!inRecordingMode.delete(take) || inRecordingMode.size > 0) return;
    microphone.allowRecording(false).catch(() => {});
    microphoneOpen.set(false);
  }

  async function openMicrophone() {
    inRecordingMode.add(take);
    microphoneOpen.set(true);
    await microphone.allowRecording(true);
    if (isDropped) return;
    const tape = await microphone.prepare();
    try {
      if (isDropped) return;
      tape.record();
      running = { tape, startedAt: Date.now() };
    } finally {
      if (!running) tape.discard();
    }
  }

  async function stopTape(): Promise<Recording | null> {
    take.read();
    const tape = running?.tape;
    running = null;
    const sound = await tape?.stop().catch(() => null);
    setModeBack();
    return sound ? { ...sound, durationMs: lengthMs, externalId: newExternalId() } : null;
  }

  const take = {
    /** False if the microphone is refused. Rejects if it can't be started. */
    async start(whenAllowed: () => Promise<void>): Promise<boolean> {
      if (!(await microphone.askPermission())) return false;
      await whenAllowed();
      try {
        if (!isDropped) await openMicrophone();
      } finally {
        if (!running) setModeBack();
      }
      return true;
    },

    /** The length never decreases: one failed reading must not turn five minutes into nothing. */
    read() {
      const { durationMillis, metering } = running
        ? readRecorderSnapshot(running.tape, Date.now(), running.startedAt)
        : RECORDER_SNAPSHOT_IDLE;
      lengthMs = Math.max(lengthMs, durationMillis);
      return { lengthMs, metering };
    },

    /** Stops once, however often it is called. Resolves to null if that failed. */
    stop() {
      stopping ??= stopTape();
      return stopping;
    },

    /** Ends the take at whatever step it is, and leaves no file behind. */
    drop() {
      isDropped = true;
      void stopping?.then((recording) => recording && removeLocalFile(recording.uri));
      if (!running) return;
      running.tape.discard();
      running = null;
      setModeBack();
    },
  };
  return take;
}
