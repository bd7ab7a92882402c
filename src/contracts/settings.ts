/**
 * The settings of a build. Each has a default for development, and can be set with an environment
 * variable when the app is built. `app.config.ts` lists those that a production build must set.
 * Expo inlines only variables that are written out in full, so they can't be read in a loop or by a
 * computed name.
 */
export const settings = {
  /** The family service, without a slash at the end. */
  apiUrl: process.env.EXPO_PUBLIC_API_URL ?? 'http://127.0.0.1:4310',
  /** The product's web site: documents, downloads. */
  siteUrl: process.env.EXPO_PUBLIC_SITE_URL ?? 'https://tamiro.example',
  /** The web app, where invite links for the browser lead. */
  webAppUrl: process.env.EXPO_PUBLIC_WEB_APP_URL ?? 'https://app.tamiro.example',
  supportEmail: process.env.EXPO_PUBLIC_SUPPORT_EMAIL ?? 'help@tamiro.example',
  /** The Telegram bot's handle, without the at sign. */
  botUsername: process.env.EXPO_PUBLIC_BOT_USERNAME ?? 'tamiro_family_bot',
  communityChatUrl: process.env.EXPO_PUBLIC_COMMUNITY_CHAT_URL ?? 'https://t.me/tamiro_family',
  /** A map's search page; the place is added as its `text` parameter. */
  mapSearchUrl: process.env.EXPO_PUBLIC_MAP_SEARCH_URL ?? 'https://yandex.ru/maps/',
  /** Empty: errors are not reported. */
  errorReportingDsn: process.env.EXPO_PUBLIC_ERROR_REPORTING_DSN ?? '',
  /** Empty: no product analytics. */
  analyticsKey: process.env.EXPO_PUBLIC_ANALYTICS_KEY ?? '',
  /** Who is named in the consent to data processing: legal name, brand, country. */
  aiProvider: process.env.EXPO_PUBLIC_AI_PROVIDER ?? 'в этой сборке не назван',
  analyticsProvider:
    process.env.EXPO_PUBLIC_ANALYTICS_PROVIDER ?? 'AppMetrica, ООО «ЯНДЕКС», Россия',
  /** The update channel. Only "production" builds check for newer versions. */
  updateChannel: process.env.EXPO_PUBLIC_UPDATE_CHANNEL ?? 'development',
};
