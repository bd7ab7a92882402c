/** Who may open which route, by its first segment. Routes that are missing here need a sign-in. */
export const AREAS = {
  members: [
    '(tabs)',
    'compose',
    'today',
    'chat',
    'deeds',
    'family-settings',
    'memory',
    'member',
    'appearance',
    'profile',
    'settings',
    'joined',
    'family-ready',
  ],
  /** For people who aren't signed in. */
  entry: [
    'join',
    'create-family',
    'onboarding',
    'login',
    'invite',
    'child-wait',
    'forgot-password',
  ],
  everybody: ['index', 'enter', 'reset', 'verify', 'delete-account', '+not-found'],
};

const ENTRY = new Set(AREAS.entry);
const OUTSIDE = new Set([...AREAS.entry, ...AREAS.everybody]);
const DARK = new Set([...AREAS.entry, 'joined', 'family-ready', 'enter', 'reset', 'verify']);

/** The route `/` has no segment. */
export const inProtectedArea = (segment = 'index') => !OUTSIDE.has(segment);

export const inEntryArea = (segment = 'index') => ENTRY.has(segment);

/** Screens with the dark background, whatever the theme. */
export const isOnEntryStage = (segment: string) => DARK.has(segment);
