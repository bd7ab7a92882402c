/*
 * Generates a throwaway Android project with Expo and searches the resulting files for texts that
 * must or must not be there. If the generator fails, its own result is returned at once. Otherwise
 * the manifest, the main activity and the Gradle file are read as plain text, and the first step
 * of a release is tried in the same folder. The complaints are gathered before the result is
 * built, so one run reports them together.
 */
import { cpSync, existsSync, mkdirSync, readFileSync, rmSync, symlinkSync } from 'node:fs';
import path from 'node:path';
import { type Outcome, run } from './processes';

const FOLDER = '.cache/native';
const MANIFEST = `${FOLDER}/android/app/src/main/AndroidManifest.xml`;
/**
 * The folders after `java` belong to the package name. If the file isn't found there, it reads as
 * empty and every entry of OPENING is reported.
 */
const MAIN_ACTIVITY = `${FOLDER}/android/app/src/main/java/app/tamiro/family/MainActivity.kt`;
const BUILD = `${FOLDER}/android/app/build.gradle`;

/** Texts that the app's manifest must contain, and what is missing without them. */
const EXPECTED: [text: string, what: string][] = [
  ['android.permission.POST_NOTIFICATIONS', 'the permission for reminders'],
  ['android.permission.RECORD_AUDIO"/>', 'the permission for the microphone'],
  ['android.permission.CAMERA"/>', 'the permission for the camera'],
  ['android:scheme="tamiro"', 'the scheme of links into the app'],
  ['android:host="app.test"', 'the links of invites and letters'],
  ['android.intent.action.SEND', 'sharing from other apps'],
  ['android:mimeType="text/plain"', 'shared texts'],
  ['android:mimeType="image/*"', 'shared photos'],
  ['default_notification_channel_id', 'the notification channel'],
  ['notification_icon', 'the notification icon'],
  ['ic_launcher', 'the app icon'],
];

/** What the app must never request. Permissions that the manifest removes don't count. */
const UNWANTED: [pattern: RegExp, what: string][] = [
  [/permission\.(READ_MEDIA_|\w+_EXTERNAL_STORAGE)(?![^>]*node="remove")/, 'the photo library'],
  [/permission\.FOREGROUND_SERVICE_(MICROPHONE|MEDIA_PLAYBACK)/, 'sound in the background'],
  [/permission\.SYSTEM_ALERT_WINDOW(?![^>]*node="remove")/, 'drawing over other apps'],
  [/mimeType="text\/\*"/, 'contacts and calendar files, which it can’t read'],
];

/** What `tools/android/intentsOnce.ts` must have changed, and what goes wrong without it. */
const OPENING: [pattern: RegExp, what: string][] = [
  [
    /savedInstanceState != null.+intent = Intent\(Intent\.ACTION_MAIN\).+super\.onCreate\(/s,
    'opens a used link or share again whenever the app comes back',
  ],
  [
    /fun onNewIntent\(.+setIntent\(intent\).+super\.onNewIntent\(/s,
    'loses the link that opens an app which Android had ended',
  ],
  [
    /fun onNewIntent\(.+ExpoShareIntentSingleton\.intent = intent.+super\.onNewIntent\(/s,
    'loses the share that opens an app which Android had ended',
  ],
];

/**
 * Generates the Android project from the app's configuration. It has a folder of its own, since the
 * generator changes package.json, and a developer's android folder must stay as it is.
 */
export async function checkNativeProject(): Promise<Outcome> {
  // Files from an earlier run could satisfy the searches below, and creating a link that already
  // exists would throw. Deleting the folder removes the links in it, not the folders they point
  // to.
  rmSync(FOLDER, { recursive: true, force: true });
  mkdirSync(FOLDER, { recursive: true });
  for (const file of ['package.json', 'app.config.ts', 'assets']) {
    cpSync(file, path.join(FOLDER, file), { recursive: true });
  }
  // The link targets are absolute, since a relative one would be resolved from the folder that
  // holds the link.
  for (const folder of ['node_modules', 'tools']) {
    symlinkSync(path.resolve(folder), path.join(FOLDER, folder));
  }

  // The host `app.test` is the one that EXPECTED looks for in the manifest.
  const outcome = await run('expo', ['prebuild', '-p', 'android', '--no-install'], {
    cwd: FOLDER,
    env: { CI: '1', EXPO_PUBLIC_WEB_APP_URL: 'https://app.test' },
  });
  if (outcome.code !== 0) return outcome;

  const manifest = readGenerated(MANIFEST);
  const missing = EXPECTED.filter(([text]) => !manifest.includes(text)).map(([, what]) => what);
  // A permission marked for removal is skipped only if the mark follows the name within the same
  // tag: the lookahead stops at the closing bracket.
  const asked = UNWANTED.filter(([pattern]) => pattern.test(manifest)).map(([, what]) => what);
  const mainActivity = readGenerated(MAIN_ACTIVITY);
  // Here a fault is a pattern that doesn't match. The patterns also check the order, such as the
  // intent being replaced before `super.onCreate` is called.
  const faults = OPENING.filter(([pattern]) => !pattern.test(mainActivity)).map(([, what]) => what);
  const release = await startRelease();
  // Each entry is either a sentence or `false`, which the filter drops. A manifest without the
  // scheme gives “The Android manifest lacks the scheme of links into the app.”
  const complaints = [
    missing.length > 0 && `The Android manifest lacks ${missing.join(', ')}.`,
    asked.length > 0 && `The Android manifest asks for ${asked.join(', ')}.`,
    faults.length > 0 && `MainActivity ${faults.join(', ')}.`,
    !readGenerated(BUILD).includes('tools/android/release.gradle') &&
      'Gradle signs a release for people with the key that everybody has.',
    !release.includes('EXPO_PUBLIC_API_URL, EXPO_PUBLIC_AI_PROVIDER') &&
      `A release that names neither its service nor the assistant’s provider isn’t stopped:\n${release}`,
  ].filter(Boolean);
  // With code 1, `perform` prints the complaints and writes no stamp, so the next start checks
  // again.
  return complaints.length === 0 ? outcome : { code: 1, output: complaints.join('\n') };
}

/** Runs the first step of a release build with Gradle, with two settings missing. */
async function startRelease() {
  // Absolute, because the script runs with FOLDER as its working directory.
  const script = path.resolve('node_modules/expo-constants/scripts/getAppConfig.js');
  // The exit code is ignored: the caller judges by the text, in which `run` joins standard output
  // and errors.
  const { output } = await run('node', [script, '.', '.', 'android', 'false', 'production'], {
    cwd: FOLDER,
    env: {
      EXPO_PUBLIC_UPDATE_CHANNEL: 'production',
      EXPO_PUBLIC_API_URL: '',
      EXPO_PUBLIC_AI_PROVIDER: '',
    },
  });
  return output;
}

/**
 * A missing file counts as empty, so it leads to complaints about missing texts instead of an
 * exception.
 */
const readGenerated = (file: string) => (existsSync(file) ? readFileSync(file, 'utf8') : '');
