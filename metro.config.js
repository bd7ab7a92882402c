const path = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);
const source = path.join(__dirname, 'src') + path.sep;

// Our own files load when something they offer is first used, so the first screen waits for
// nothing that it doesn't show (the schemas of `src/contracts` above all). Packages keep
// loading at once: some of them set things up on the way. Not so these three, of which a screen
// uses little, and which are made for it: React Native's own set-up loads them this way.
const LOADED_ON_USE = /node_modules[\\/]react-native-(reanimated|gesture-handler|svg)[\\/]/;
const isLoadedOnUse = (file) => file.startsWith(source) || LOADED_ON_USE.test(file);
const loadedAtOnce = new Proxy({}, { has: (_, file) => !isLoadedOnUse(file) });
config.transformer.getTransformOptions = async () => ({
  transform: {
    experimentalImportSupport: true,
    inlineRequires: { blockList: loadedAtOnce },
  },
});

// Тамиро's animation, and what plays it in a browser.
config.resolver.assetExts.push('riv', 'wasm');

config.resolver.resolveRequest = (context, name, platform) => {
  // Zod brings its messages in sixty languages along: 300 KB that nobody would read.
  if (name === '../locales/index.js' && context.originModulePath.includes('/node_modules/zod/')) {
    return { type: 'empty' };
  }
  // A browser gets the built app in pieces, the first screen ahead of the others.
  const isInPieces = platform === 'web' && !context.dev && !process.env.TAMIRO_ROUTES;
  if (name === 'expo-router/_ctx' && isInPieces) {
    return { type: 'sourceFile', filePath: path.join(source, 'routesInPieces.ts') };
  }
  return context.resolveRequest(context, name, platform);
};

module.exports = config;
