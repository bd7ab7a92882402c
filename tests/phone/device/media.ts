/*
 * Plays the microphone, the camera, the photo library and the image manipulator, without real
 * sound or pictures. What they produce are short texts, saved in the app's cache by `putFile` and
 * handed over as URIs. Permissions and busy devices are read from the shared `phone` at each call,
 * so a test can change them midway.
 */
import fs from 'node:fs';
import { jest } from '@jest/globals';
import { inCache, onDisk, pathOf, putFile } from './files';
import { provide } from './nativeModule';
import { askPermission, permission, phone } from './phone';

const { SharedObject } = globalThis.expo;
class Unused extends SharedObject {}

class AudioRecorder extends SharedObject {
  private file: string | null = null;
  private startedAt = 0;

  constructor(private readonly options: { extension: string }) {
    super();
  }

  async prepareToRecordAsync() {
    if (phone.permissions.microphone !== 'granted') throw new Error('AudioPermissionsException');
    // Only chooses the name. The file appears in `record`, which does nothing unless this has run.
    this.file = inCache(`Audio/recording-${Date.now()}${this.options.extension}`);
  }

  record() {
    if (!this.file) return;
    this.startedAt = Date.now();
    phone.does('record');
    putFile(this.file, 'ftypM4A sound');
  }

  get uri() {
    return this.file && `file://${this.file}`;
  }

  async stop() {
    // Read before `startedAt` is cleared, or the duration would be 0.
    const { durationMillis, url } = this.getStatus();
    this.startedAt = 0;
    // A spoilt recording is no error to Kotlin: it only leaves out the file.
    const file = url && !phone.areDevicesTaken && { url };
    return { canRecord: false, isRecording: false, durationMillis, ...file };
  }

  /**
   * `startedAt` is 0 while nothing is recorded, which makes `isRecording` false and the duration
   * 0.
   */
  getStatus() {
    return {
      canRecord: this.file !== null,
      isRecording: this.startedAt > 0,
      durationMillis: this.startedAt && Date.now() - this.startedAt,
      metering: -20,
      url: this.uri,
    };
  }

  override release() {}
}

provide('ExpoAudio', {
  AudioRecorder,
  AudioPlayer: Unused,
  AudioPlaylist: Unused,
  AudioStream: Unused,
  setAudioModeAsync: async () => {},
  getRecordingPermissionsAsync: async () => permission('microphone'),
  requestRecordingPermissionsAsync: () => askPermission('microphone'),
});

provide('ExpoCamera', {
  Type: {},
  getCameraPermissionsAsync: async () => permission('camera'),
  requestCameraPermissionsAsync: () => askPermission('camera'),
});

const camera = {
  async takePicture() {
    if (phone.areDevicesTaken) throw new Error('ImageCaptureFailedException');
    return { uri: putFile(inCache(`Camera/${Date.now()}.jpg`), 'a JPEG') };
  },
};
jest.doMock('expo-camera/build/ExpoCamera', () => {
  const { createElement } = require('react');
  const { Viewfinder } = require('./Viewfinder');
  // The view gets `camera` beside the app's own props, and takes pictures through it.
  const view = (props: object) => createElement(Viewfinder, { ...props, camera });
  return { __esModule: true, default: view };
});

provide('ExponentImagePicker', {
  // The person always leaves the library without choosing anything.
  launchImageLibraryAsync: async () => ({ canceled: true, assets: null }),
  getPendingResultAsync: async () => null,
});

type Size = { width: number; height: number };

class Image extends SharedObject {
  constructor(
    readonly width: number,
    readonly height: number,
  ) {
    super();
  }
  async saveAsync() {
    const { width, height } = this;
    const uri = putFile(inCache(`ImageManipulator/${Date.now()}.jpg`), 'a small JPEG');
    return { uri, width, height };
  }
}

/** Every picture here has twelve megapixels. It is decoded no larger than the bounds. */
class Context extends SharedObject {
  private size: Size;

  constructor(
    private readonly uri: string,
    { maxWidth = 4000, maxHeight = 3000 } = {},
  ) {
    super();
    // The tighter bound decides, and 1 prevents enlarging. A `maxWidth` of 1000 alone gives 0.25,
    // thus 1000 × 750.
    const scale = Math.min(1, maxWidth / 4000, maxHeight / 3000);
    this.size = { width: Math.round(4000 * scale), height: Math.round(3000 * scale) };
  }
  /**
   * Changes this context and returns it, so that calls can be chained. Only the size counts, not
   * the position.
   */
  crop({ width, height }: Size) {
    this.size = { width, height };
    return this;
  }
  async renderAsync() {
    // Goes through `pathOf` alone, so a picture outside the app's folder is accepted, but a
    // `content:` URI throws.
    if (!fs.existsSync(onDisk(pathOf(this.uri)))) throw new Error('ImageLoadingFailedException');
    return new Image(this.size.width, this.size.height);
  }
}

provide('ExpoImageManipulator', {
  Context,
  Image,
  manipulate: (uri: string, bounds?: object) => new Context(uri, bounds),
});
