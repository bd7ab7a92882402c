const path = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// Every module loads when something it offers is first used, as in React Native's own template: the
// first screen waits for nothing that it doesn't show.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: true, inlineRequires: true },
});

// Тамиро's animation, and what plays it in a browser.
config.resolver.assetExts.push('riv', 'wasm');

// A browser gets the built app in pieces, the first screen ahead of the others, and reads its storage
// before it draws.
const IN_BROWSER = {
  'expo-router/_ctx': 'src/routesInPieces.ts',
  'expo-router/entry-classic': 'src/startInBrowser.ts',
};

config.resolver.resolveRequest = (context, name, platform) => {
  // Zod brings its messages in sixty languages along: 300 KB that nobody would read.
  if (name === '../locales/index.js' && context.originModulePath.includes('/node_modules/zod/')) {
    return { type: 'empty' };
  }
  // The package's own list reads all of its filters before a phone can draw the first icon.
  if (name === 'react-native-svg' && platform === 'android') {
    return context.resolveRequest(context, 'react-native-svg/src/elements', platform);
  }
  if (platform === 'web' && !context.dev && !process.env.TAMIRO_ROUTES && name in IN_BROWSER) {
    return { type: 'sourceFile', filePath: path.join(__dirname, IN_BROWSER[name]) };
  }
  return context.resolveRequest(context, name, platform);
};

module.exports = config;
