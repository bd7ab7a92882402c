import type { ExpoConfig } from 'expo/config';

// The gallery of the UI kit is an app of its own, so that none of it reaches a release.
const root = process.env.TAMIRO_ROUTES ?? './src/routes';

const PAPER = '#FFF9EE';
const NIGHT = '#15130F';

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
    adaptiveIcon: {
      foregroundImage: './assets/app-icon-foreground.png',
      backgroundColor: PAPER,
    },
    permissions: ['android.permission.POST_NOTIFICATIONS', 'android.permission.VIBRATE'],
  },
  web: { bundler: 'metro', output: 'single', favicon: './assets/app-icon.png' },
  plugins: [
    ['expo-router', { root }],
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
    ['expo-share-intent', { androidIntentFilters: ['text/*', 'image/*'], disableIOS: true }],
    'expo-secure-store',
    'expo-system-ui',
  ],
  experiments: { reactCompiler: true },
};

export default config;
