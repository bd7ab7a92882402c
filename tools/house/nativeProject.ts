import { cpSync, existsSync, mkdirSync, readFileSync, rmSync, symlinkSync } from 'node:fs';
import path from 'node:path';
import { type Outcome, run } from './processes';

const FOLDER = '.cache/native';
const MANIFEST = `${FOLDER}/android/app/src/main/AndroidManifest.xml`;

/** What the phone must find in the app's manifest, and what goes missing without it. */
const EXPECTED: [text: string, what: string][] = [
  ['android.permission.POST_NOTIFICATIONS', 'the permission for reminders'],
  ['android.permission.RECORD_AUDIO"/>', 'the permission for the microphone'],
  ['android.permission.CAMERA"/>', 'the permission for the camera'],
  ['android:scheme="tamiro"', 'the scheme of links into the app'],
  ['android:host="app.test"', 'the links of invites and letters'],
  ['android.intent.action.SEND', 'sharing from other apps'],
  ['default_notification_channel_id', 'the notification channel'],
  ['notification_icon', 'the notification icon'],
  ['ic_launcher', 'the app icon'],
];

/** What the app must never ask for. A permission that is there to be removed doesn't count. */
const UNWANTED: [pattern: RegExp, what: string][] = [
  [/permission\.(READ_MEDIA_|\w+_EXTERNAL_STORAGE)(?![^>]*node="remove")/, 'the photo library'],
  [/permission\.FOREGROUND_SERVICE_(MICROPHONE|MEDIA_PLAYBACK)/, 'sound in the background'],
];

/**
 * Generates the Android project from the app's configuration, in a folder of its own: the
 * generator writes into package.json, and a developer's android folder is left alone.
 */
export async function checkNativeProject(): Promise<Outcome> {
  rmSync(FOLDER, { recursive: true, force: true });
  mkdirSync(FOLDER, { recursive: true });
  for (const file of ['package.json', 'app.config.ts', 'assets']) {
    cpSync(file, path.join(FOLDER, file), { recursive: true });
  }
  symlinkSync(path.resolve('node_modules'), path.join(FOLDER, 'node_modules'));

  const outcome = await run('expo', ['prebuild', '-p', 'android', '--no-install'], {
    cwd: FOLDER,
    env: { CI: '1', EXPO_PUBLIC_WEB_APP_URL: 'https://app.test' },
  });
  if (outcome.code !== 0) return outcome;

  const manifest = existsSync(MANIFEST) ? readFileSync(MANIFEST, 'utf8') : '';
  const missing = EXPECTED.filter(([text]) => !manifest.includes(text)).map(([, what]) => what);
  if (missing.length > 0) {
    return { code: 1, output: `The Android manifest lacks ${missing.join(', ')}.` };
  }
  const asked = UNWANTED.filter(([pattern]) => pattern.test(manifest)).map(([, what]) => what);
  return asked.length === 0
    ? outcome
    : { code: 1, output: `The Android manifest asks for ${asked.join(', ')}.` };
}
