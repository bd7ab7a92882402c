import { type AppearancePrefs, parseAppearance } from './appearance';
import { secureStorage } from './platform/secureStorage';

const KEY = 'tamiro.appearance';

let known: AppearancePrefs | null = null;

/** The latest choice, once storage has been read. */
export const knownAppearance = () => known;

/** Storage that can't be read counts as empty: the app opens in its default look. */
export async function loadAppearance(): Promise<AppearancePrefs> {
  known = parseAppearance(await secureStorage.getItem(KEY).catch(() => null));
  return known;
}

let lastSave: Promise<void> = Promise.resolve();

/** One write after the other, so that the last choice is also the last one stored. */
export function saveAppearance(prefs: AppearancePrefs): Promise<void> {
  known = prefs;
  lastSave = lastSave.then(() => secureStorage.setItem(KEY, JSON.stringify(prefs))).catch(() => {});
  return lastSave;
}
