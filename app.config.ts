import type { ExpoConfig } from 'expo/config';

// The gallery of the UI kit is an app of its own, so that none of it reaches a release.
const root = process.env.TAMIRO_ROUTES ?? './src/routes';

const PAPER = '#FBF7F1';
const NIGHT = '#14120F';

const font = (family: string, face: string) =>
  `node_modules/@expo-google-fonts/${family.toLowerCase()}/${face}/${family}_${face}.ttf`;

// Built into the app, the faces are there at the first picture. They are loaded again by
// name when the app starts, which finds them present.
const fonts = [
  ...['400Regular', '500Medium', '600SemiBold', '700Bold', '800ExtraBold'].map((face) =>
    font('Onest', face),
  ),
  ...['600SemiBold', '700Bold', '800ExtraBold'].map((face) => font('Geologica', face)),
];

// The push service's keys for this app. A build without them has no push notifications.
const googleServicesFile = process.env.GOOGLE_SERVICES_FILE;

// Links of invites and letters lead to the web app. On a phone that has ours, they open it.
const webApp = process.env.EXPO_PUBLIC_WEB_APP_URL;
const webLinks = webApp && {
  action: 'VIEW',
  autoVerify: true,
  category: ['BROWSABLE', 'DEFAULT'],
  data: [{ scheme: 'https', host: new URL(webApp).hostname }],
};

// Whatever is built to be handed on is meant for people, unless it says otherwise. For these
// settings `src/contracts/settings.ts` has stand-ins that would mislead them: a service on this very
// phone, a nameless recipient in the consent, addresses of nobody, a stranger's bot.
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
  version: '1.0.0',
  runtimeVersion: '1.0.0',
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
    // Packages ask for these by themselves. A family's phone has no advertising id for us, and a
    // photo comes through the system's own window, without a look into the gallery. How the phone
    // is held needs no permission; the same package could also count steps.
    blockedPermissions: [
      'android.permission.ACTIVITY_RECOGNITION',
      'com.google.android.gms.permission.AD_ID',
      'android.permission.READ_EXTERNAL_STORAGE',
      // React Native's window for errors, which only a developer's build has, with its own manifest.
      'android.permission.SYSTEM_ALERT_WINDOW',
      'android.permission.WRITE_EXTERNAL_STORAGE',
    ],
  },
  web: { bundler: 'metro', output: 'single', lang: 'ru', favicon: './assets/app-icon.png' },
  plugins: [
    // The router's own pieces come only when opened, after a blank moment: see `routesInPieces.ts`.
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
    // Otherwise whatever two later screens share would be loaded ahead of the first.
    chunking: { mode: 'granular' },
  },
  extra: { androidPushConfigured: Boolean(googleServicesFile) },
};

export default config;
