/** Every route by its first segment, and who may stay there. One that is missing here is a member's. */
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
  /** Whoever isn't signed in yet. */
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

/** The app's own address, `index`, has no segment. */
export const inProtectedArea = (segment = 'index') => !OUTSIDE.has(segment);

export const inEntryArea = (segment = 'index') => ENTRY.has(segment);

/** Screens that stand on the dark ground of the way in. */
export const isOnEntryStage = (segment: string) => DARK.has(segment);
