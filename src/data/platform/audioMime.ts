/**
 * Picks a browser's recording format and maps audio types to file extensions. The order here is
 * the preference: the first supported entry wins.
 */
const WEB_MIMES = [
  'audio/webm;codecs=opus',
  'audio/webm',
  'audio/mp4',
  'audio/ogg;codecs=opus',
  'audio/ogg',
];

/** Each browser supports different recording formats. */
export const preferredWebAudioMime = (isSupported: (mime: string) => boolean) =>
  WEB_MIMES.find((mime) => isSupported(mime)) ?? 'audio/webm';

const MIMES_OF_EXTENSION = {
  m4a: ['audio/mp4', 'audio/m4a', 'audio/x-m4a', 'audio/aac'],
  mp3: ['audio/mpeg', 'audio/mp3'],
  ogg: ['audio/ogg', 'audio/opus'],
  wav: ['audio/wav', 'audio/wave', 'audio/x-wav'],
};

/** "audio/ogg;codecs=opus" → "audio/ogg" */
export const bareMime = (mime: string) => mime.replace(/;.*/, '').trim().toLowerCase();

/**
 * Parameters are dropped first, so "audio/ogg;codecs=opus" gives "ogg". Types that aren't in the
 * table, WebM among them, give "webm".
 */
export const extensionForAudioMime = (mime: string) =>
  Object.entries(MIMES_OF_EXTENSION).find(([, mimes]) => mimes.includes(bareMime(mime)))?.[0] ??
  'webm';
