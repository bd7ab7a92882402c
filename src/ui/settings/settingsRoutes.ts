/**
 * Holds the addresses of the settings screens and translates old section names into them. `as
 * const` keeps each address a literal type, so `SettingsRoute` is the union of them, and the map
 * below can't point to an address that isn't in this list.
 */
export const settingsRoutes = {
  hub: '/settings',
  notifications: '/settings/notifications',
  proactive: '/settings/proactive',
  messengers: '/settings/messengers',
  telegramConnect: '/settings/messengers?connect=1',
  privacy: '/settings/privacy',
  consent: '/settings/privacy?section=consent',
  account: '/settings/account',
  help: '/settings/help',
} as const;

export type SettingsRoute = (typeof settingsRoutes)[keyof typeof settingsRoutes];

/** The present routes of the former profile screen's sections, for links that still name them. */
const SECTION_ROUTES = new Map<string, SettingsRoute>([
  ['reminders', settingsRoutes.notifications],
  ['digests', settingsRoutes.proactive],
  ['privacy', settingsRoutes.privacy],
  ['consent', settingsRoutes.consent],
  ['login', settingsRoutes.account],
  ['links', settingsRoutes.help],
]);

/**
 * A missing section and an unknown name both give null, so the caller picks the fallback. 'login'
 * gives '/settings/account'.
 */
export const settingsRouteForSection = (section: string | null | undefined) =>
  SECTION_ROUTES.get(section ?? '') ?? null;
