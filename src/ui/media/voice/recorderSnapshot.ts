import type { Tape } from '@/data/platform/microphone';

/** `metering` is the loudness in decibels, if the device reports it. */
export type RecorderSnapshot = { durationMillis: number; metering: number | null };

export const RECORDER_SNAPSHOT_IDLE: RecorderSnapshot = { durationMillis: 0, metering: null };

const finite = (value: number | undefined) =>
  value !== undefined && Number.isFinite(value) ? value : null;

/** The device's own duration leaves out pauses, such as a call. Without one, the clock will do. */
export function readRecorderSnapshot(
  tape: Pick<Tape, 'read'>,
  now: number,
  startedAt: number,
): RecorderSnapshot {
  try {
    const reading = tape.read();
    const counted = finite(reading.durationMillis) ?? 0;
    return {
      durationMillis: counted > 0 ? counted : Math.max(0, now - startedAt),
      metering: finite(reading.metering),
    };
  } catch {
    return RECORDER_SNAPSHOT_IDLE;
  }
}

/** −50 dB and quieter → 0.12, −5 dB and louder → 1 */
export const levelOf = (decibels: number) => Math.min(Math.max((decibels + 50) / 45, 0.12), 1);
