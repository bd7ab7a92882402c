import {
  AudioModule,
  getRecordingPermissionsAsync,
  RecordingPresets,
  requestRecordingPermissionsAsync,
  setAudioModeAsync,
} from 'expo-audio';
import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';
import { removeLocalFile } from './localFiles';

export type Sound = { uri: string; extension: string; mimeType: string };

/** Good for one recording: `stop` or `discard` ends it and lets go of the microphone. */
export type Tape = {
  record: () => void;
  /** `metering` is the loudness in decibels. */
  read: () => { durationMillis: number; metering?: number };
  /** Fails when nothing playable came of it. */
  stop: () => Promise<Sound>;
  discard: () => void;
};

const AWAKE = 'voice';

const { android, extension, sampleRate } = RecordingPresets.HIGH_QUALITY;
// One voice needs one channel, and ten minutes must get through a thin connection in one.
const SETTINGS = {
  ...android,
  extension,
  sampleRate,
  numberOfChannels: 1,
  bitRate: 64_000,
  isMeteringEnabled: true,
};

export const microphone = {
  /** Asking for what is granted already would cost the first word. */
  askPermission: async () =>
    (await getRecordingPermissionsAsync()).granted ||
    (await requestRecordingPermissionsAsync()).granted,

  async allowRecording(isAllowed: boolean) {
    // A screen that falls asleep pauses the recorder, in the middle of a sentence.
    (isAllowed ? activateKeepAwakeAsync(AWAKE) : deactivateKeepAwake(AWAKE)).catch(() => {});
    await setAudioModeAsync({ allowsRecording: isAllowed, playsInSilentMode: true });
  },

  async prepare(): Promise<Tape> {
    const recorder = new AudioModule.AudioRecorder(SETTINGS);
    const discard = () => {
      const { uri } = recorder;
      recorder.release();
      if (uri) removeLocalFile(uri);
    };

    async function stop() {
      // Android doesn't fail a stop that went wrong: it only leaves the file out of its answer.
      const answer = (await recorder.stop()) as unknown as { url?: string };
      if (!answer.url || !recorder.uri) throw new Error('запись не сохранилась');
      const sound = { uri: recorder.uri, extension: 'm4a', mimeType: 'audio/m4a' };
      recorder.release();
      return sound;
    }

    const discardAndFail = (error: unknown): never => {
      discard();
      throw error;
    };

    await recorder.prepareToRecordAsync().catch(discardAndFail);
    return {
      record: () => recorder.record(),
      read: () => recorder.getStatus(),
      stop: () => stop().catch(discardAndFail),
      discard,
    };
  },
};
