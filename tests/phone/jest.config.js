const path = require('node:path');
const preset = require('@react-native/jest-preset');

const reactNative = path.dirname(require.resolve('react-native/package.json'));

/** Packages that are published without being compiled. */
const NOT_COMPILED = [
  'react-native',
  '@react-native',
  'expo',
  '@expo',
  '@sentry/react-native',
  'standard-navigation',
  '@legendapp',
  '@rive-app',
  '@appmetrica',
];

module.exports = {
  ...preset,
  rootDir: '../..',
  testMatch: ['<rootDir>/tests/phone/**/*.walk.{ts,tsx}'],
  modulePathIgnorePatterns: ['<rootDir>/.cache/'],
  // Instead of a web version, the phone's file is used.
  haste: { defaultPlatform: 'android', platforms: ['android', 'native'] },
  setupFiles: ['<rootDir>/tests/phone/device/nodeFetch.ts', ...preset.setupFiles],
  setupFilesAfterEnv: ['<rootDir>/tests/phone/device/setUp.ts'],
  transform: {
    '\\.(png|webp|xml|ttf|riv)$': '<rootDir>/tests/phone/numberForAsset.js',
    // Babel with the options that Metro passes for Android.
    '\\.[jt]sx?$': [
      'babel-jest',
      {
        caller: {
          name: 'metro',
          bundler: 'metro',
          platform: 'android',
          supportsReactCompiler: true,
        },
        configFile: false,
        presets: ['babel-preset-expo'],
        plugins: ['./tests/phone/importsByRequire.js'],
      },
    ],
  },
  transformIgnorePatterns: [
    `/node_modules/(?!(${NOT_COMPILED.join('|')}))`,
    '/node_modules/react-native-reanimated/plugin/',
  ],
  moduleNameMapper: {
    '^@/(.*)$': '<rootDir>/src/$1',
    // Entry points that Metro knows from React Native's own list.
    '^react-native/asset-registry$': `${reactNative}/src/asset-registry.js`,
    '^react-native/unstable-internals-do-not-use$': `${reactNative}/src/unstable-internals-do-not-use.js`,
    ...preset.moduleNameMapper,
  },
  resolver: 'react-native-reanimated/jest/resolver',
  // The first walk waits for Babel, which may have to compile the whole app.
  testTimeout: 300_000,
};
