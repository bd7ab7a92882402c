/*
 * Checks which recording format is chosen for browsers, each imitated by a pattern of the formats
 * it supports, and which file extension follows from it.
 */
import { extensionForAudioMime, preferredWebAudioMime } from './audioMime';

test.each([
  ['Chromium', /webm|mp4/, 'audio/webm;codecs=opus', 'webm'],
  ['Safari', /mp4/, 'audio/mp4', 'm4a'],
  ['an old Firefox', /ogg/, 'audio/ogg;codecs=opus', 'ogg'],
  ['one that tells nothing', /^$/, 'audio/webm', 'webm'],
])('the audio format for a browser: %s', (_browser, knows, mime, extension) => {
  expect(preferredWebAudioMime((offered) => knows.test(offered))).toBe(mime);
  expect(extensionForAudioMime(mime)).toBe(extension);
});
