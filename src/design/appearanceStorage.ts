import { type AppearancePrefs, parseAppearance } from './appearance';
import { secureStorage } from './platform/secureStorage';

const KEY = 'tamiro.appearance';

let known: AppearancePrefs | null = null;

/** The latest choice, once storage has been read. */
export const knownAppearance = () => known;

/** If storage can't be read, the app opens with the default appearance. */
export async function loadAppearance(): Promise<AppearancePrefs> {
  known = parseAppearance(await secureStorage.getItem(KEY).catch(() => null));
  return known;
}

let lastSave: Promise<void> = Promise.resolve();

/** Writes run one after the other, so that the last choice is stored last. */
export function saveAppearance(prefs: AppearancePrefs): Promise<void> {
  known = prefs;
  lastSave = lastSave.then(() => secureStorage.setItem(KEY, JSON.stringify(prefs))).catch(() => {});
  return lastSave;
}
