import type { ExpoConfig } from 'expo/config';

// The gallery of UI components is an app of its own, so that none of it is part of a release.
const root = process.env.TAMIRO_ROUTES ?? './src/routes';

/** Raised with each release. By it, an installed app sees whether there is a newer one. */
const VERSION = '1.0.0';

const PAPER = '#FBF7F1';
const NIGHT = '#14120F';

const font = (family: string, face: string) =>
  `node_modules/@expo-google-fonts/${family.toLowerCase()}/${face}/${family}_${face}.ttf`;

// Embedded in the app, so the first render already has these fonts. The app also loads them by name
// at startup, and finds them present.
const fonts = [
  ...['400Regular', '500Medium', '600SemiBold', '700Bold', '800ExtraBold'].map((face) =>
    font('Onest', face),
  ),
  ...['600SemiBold', '700Bold', '800ExtraBold'].map((face) => font('Geologica', face)),
];

// The push service's keys for this app. A build without them has no push notifications.
const googleServicesFile = process.env.GOOGLE_SERVICES_FILE;

// Links in invites and e-mails lead to the web app. A phone with our app opens them there.
const webApp = process.env.EXPO_PUBLIC_WEB_APP_URL;
const webLinks = webApp && {
  action: 'VIEW',
  autoVerify: true,
  category: ['BROWSABLE', 'DEFAULT'],
  data: [{ scheme: 'https', host: new URL(webApp).hostname }],
};

// A production build must set these for real users. Otherwise `src/contracts/settings.ts` falls
// back to values for development: a service on the phone itself, an unnamed recipient in the
// consent, dead addresses, a stranger's bot.
const NEEDED_BY_PEOPLE = [
  'EXPO_PUBLIC_API_URL',
  'EXPO_PUBLIC_AI_PROVIDER',
  'EXPO_PUBLIC_SITE_URL',
  'EXPO_PUBLIC_WEB_APP_URL',
  'EXPO_PUBLIC_SUPPORT_EMAIL',
  'EXPO_PUBLIC_BOT_USERNAME',
  'EXPO_PUBLIC_COMMUNITY_CHAT_URL',
  'EXPO_PUBLIC_UPDATE_CHANNEL',
];
const isForPeople =
  process.env.NODE_ENV === 'production' && process.env.EXPO_PUBLIC_UPDATE_CHANNEL !== 'development';
const missing = isForPeople ? NEEDED_BY_PEOPLE.filter((name) => !process.env[name]) : [];
if (missing.length > 0) {
  throw new Error(
    `A build for people must be told ${missing.join(', ')}. Only to try it yourself, set EXPO_PUBLIC_UPDATE_CHANNEL=development.`,
  );
}

const config: ExpoConfig = {
  name: 'Тамиро',
  slug: 'tamiro',
  scheme: 'tamiro',
  version: VERSION,
  runtimeVersion: VERSION,
  orientation: 'portrait',
  userInterfaceStyle: 'automatic',
  icon: './assets/app-icon.png',
  platforms: ['android', 'web'],
  android: {
    package: 'app.tamiro.family',
    ...(googleServicesFile && { googleServicesFile }),
    ...(webLinks && { intentFilters: [webLinks] }),
    adaptiveIcon: {
      foregroundImage: './assets/app-icon-foreground.png',
      backgroundColor: PAPER,
    },
    permissions: ['android.permission.POST_NOTIFICATIONS', 'android.permission.VIBRATE'],
    // Packages request these by themselves. We have no use for an advertising id, and the system's
    // photo picker needs no access to the gallery. The phone's orientation needs no permission
    // either; the same package could also count steps.
    blockedPermissions: [
      'android.permission.ACTIVITY_RECOGNITION',
      'com.google.android.gms.permission.AD_ID',
      'android.permission.READ_EXTERNAL_STORAGE',
      // For React Native's error window, which only development builds have, in their own manifest.
      'android.permission.SYSTEM_ALERT_WINDOW',
      'android.permission.WRITE_EXTERNAL_STORAGE',
    ],
  },
  web: { bundler: 'metro', output: 'single', lang: 'ru', favicon: './assets/app-icon.png' },
  plugins: [
    // With `asyncRoutes` a route would open after a blank moment. See `routesInPieces.ts` instead.
    ['expo-router', { root, sitemap: false, asyncRoutes: false }],
    ['expo-font', { fonts }],
    [
      'expo-splash-screen',
      {
        image: './assets/images/splash.png',
        imageWidth: 240,
        backgroundColor: PAPER,
        dark: { image: './assets/images/splash.png', backgroundColor: NIGHT },
      },
    ],
    [
      'expo-notifications',
      {
        icon: './assets/notification-icon.png',
        color: '#E8A33D',
        defaultChannel: 'reminders',
      },
    ],
    ['expo-share-intent', { androidIntentFilters: ['text/plain', 'image/*'], disableIOS: true }],
    ['expo-audio', { enableBackgroundPlayback: false, enableBackgroundRecording: false }],
    ['expo-camera', { barcodeScannerEnabled: false }],
    'expo-image-picker',
    'expo-secure-store',
    'expo-system-ui',
    './tools/android/intentsOnce',
    './tools/android/releaseForPeople',
  ],
  experiments: {
    reactCompiler: true,
    // Otherwise the first screen would also load whatever two later ones share.
    chunking: { mode: 'granular' },
  },
  extra: { androidPushConfigured: Boolean(googleServicesFile) },
};

export default config;
