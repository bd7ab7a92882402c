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

/** One recording. `stop` or `discard` ends it and releases the microphone. */
export type Tape = {
  record: () => void;
  /** `metering` is the loudness in decibels. */
  read: () => { durationMillis: number; metering?: number };
  /** Rejects if there is nothing to play. */
  stop: () => Promise<Sound>;
  discard: () => void;
};

const AWAKE = 'voice';

const { android, extension, sampleRate } = RecordingPresets.HIGH_QUALITY;
// One channel is enough for a voice, and ten minutes must be uploadable over a slow connection.
const SETTINGS = {
  ...android,
  extension,
  sampleRate,
  numberOfChannels: 1,
  bitRate: 64_000,
  isMeteringEnabled: true,
};

export const microphone = {
  /** Requesting a permission that is already granted takes time and would cut the first word. */
  askPermission: async () =>
    (await getRecordingPermissionsAsync()).granted ||
    (await requestRecordingPermissionsAsync()).granted,

  async allowRecording(isAllowed: boolean) {
    // If the screen turns off, the recorder pauses in the middle of a sentence.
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
      // If stopping fails, Android doesn't reject. Only `url` is missing from the result.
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
