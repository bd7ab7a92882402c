import { bareMime, extensionForAudioMime, preferredWebAudioMime } from './audioMime';
import { keepInCache } from './keepInCache';
import type { microphone as phone, Tape } from './microphone';
import { askForMedia, closeStream, mediaPermission } from './userMedia';

export type { Sound, Tape } from './microphone';

export const microphone: typeof phone = {
  askPermission: async () => {
    const state = await mediaPermission('microphone');
    return state === 'prompt' ? askForMedia({ audio: true }) : state === 'granted';
  },

  /** A browser has no audio modes. */
  allowRecording: async () => {},

  async prepare() {
    const stream = await navigator.mediaDevices.getUserMedia({ audio: true });
    try {
      return tapeOf(stream);
    } catch (error) {
      closeStream(stream);
      throw error;
    }
  },
};

function tapeOf(stream: MediaStream): Tape {
  const mimeType = preferredWebAudioMime(MediaRecorder.isTypeSupported);
  const recorder = new MediaRecorder(stream, { mimeType, audioBitsPerSecond: 64_000 });
  let meter: ReturnType<typeof meterOf> | undefined;
  const pieces: Blob[] = [];
  recorder.ondataavailable = ({ data }) => pieces.push(data);
  // Added now, since the recorder stops by itself if the microphone is unplugged.
  const stopped = new Promise((resolve) => recorder.addEventListener('stop', resolve));

  const discard = () => {
    recorder.stop();
    meter?.close();
    closeStream(stream);
  };

  return {
    record() {
      recorder.start();
      // Created after the start, because it is slow and the first word is already being said.
      meter = meterOf(stream);
    },
    // `MediaRecorder` doesn't count the duration, so the caller uses the clock.
    read: () => ({ durationMillis: 0, metering: meter?.read() }),
    discard,
    async stop() {
      discard();
      await stopped;
      const sound = new Blob(pieces);
      if (sound.size === 0) throw new Error('запись не сохранилась');
      return {
        uri: await keepInCache(sound),
        extension: extensionForAudioMime(mimeType),
        mimeType: bareMime(mimeType),
      };
    },
  };
}

/** The peak of about the last tenth of a second, in decibels as on a phone. */
function meterOf(stream: MediaStream) {
  const context = new AudioContext();
  const analyser = new AnalyserNode(context, { fftSize: 4096 });
  context.createMediaStreamSource(stream).connect(analyser);
  const samples = new Float32Array(analyser.fftSize);

  return {
    read() {
      analyser.getFloatTimeDomainData(samples);
      const peak = samples.reduce((loudest, sample) => Math.max(loudest, Math.abs(sample)), 0);
      return Math.max(20 * Math.log10(peak), -160);
    },
    close: () => void context.close(),
  };
}
