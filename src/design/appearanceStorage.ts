import { type AppearancePrefs, parseAppearance } from './appearance';
import { secureStorage } from './platform/secureStorage';

const KEY = 'tamiro.appearance';

/** Storage that can't be read counts as empty: the app opens in its default look. */
export const loadAppearance = (): Promise<AppearancePrefs> =>
  secureStorage.getItem(KEY).then(parseAppearance, () => parseAppearance(null));

let lastSave: Promise<void> = Promise.resolve();

/** One write after the other, so that the last choice is also the last one stored. */
export function saveAppearance(prefs: AppearancePrefs): Promise<void> {
  lastSave = lastSave.then(() => secureStorage.setItem(KEY, JSON.stringify(prefs))).catch(() => {});
  return lastSave;
}
