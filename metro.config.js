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

config.resolver.resolveRequest = (context, name, platform) => {
  // Zod brings its messages in sixty languages along: 300 KB that nobody would read.
  if (name === '../locales/index.js' && context.originModulePath.includes('/node_modules/zod/')) {
    return { type: 'empty' };
  }
  // The package's own list reads all of its filters before a phone can draw the first icon.
  if (name === 'react-native-svg' && platform === 'android') {
    return context.resolveRequest(context, 'react-native-svg/src/elements', platform);
  }
  // A browser gets the built app in pieces, the first screen ahead of the others.
  const isInPieces = platform === 'web' && !context.dev && !process.env.TAMIRO_ROUTES;
  if (name === 'expo-router/_ctx' && isInPieces) {
    return { type: 'sourceFile', filePath: path.join(__dirname, 'src/routesInPieces.ts') };
  }
  return context.resolveRequest(context, name, platform);
};

module.exports = config;
