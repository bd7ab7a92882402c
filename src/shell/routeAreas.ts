const PROTECTED = new Set([
  '(tabs)',
  'compose',
  'today',
  'chat',
  'deeds',
  'family',
  'family-settings',
  'memory',
  'member',
  'appearance',
  'profile',
  'settings',
  'joined',
  'family-ready',
]);

const ENTRY = new Set([
  'join',
  'create-family',
  'onboarding',
  'login',
  'invite',
  'child-wait',
  'forgot-password',
]);

const DARK = new Set([...ENTRY, 'joined', 'family-ready', 'enter', 'reset', 'verify']);

/** Screens of a signed-in member, told by the first segment of their route. */
export const inProtectedArea = (segment?: string) =>
  segment !== undefined && PROTECTED.has(segment);

/** Screens on the way in. What stands in neither area is open to everybody. */
export const inEntryArea = (segment?: string) => segment !== undefined && ENTRY.has(segment);

/** Screens that stand on the dark ground of the way in. */
export const isOnEntryStage = (segment: string) => DARK.has(segment);
