const path = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// Modules are loaded on first use, as in React Native's own template, so that the first screen
// doesn't wait for code that it doesn't need.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: true, inlineRequires: true },
});

// Тамиро's animation, and its player for browsers.
config.resolver.assetExts.push('riv', 'wasm');

// In a browser, the built app is split so that the first screen loads before the others, and
// storage is read before the first render.
const IN_BROWSER = {
  'expo-router/_ctx': 'src/routesInPieces.ts',
  'expo-router/entry-classic': 'src/startInBrowser.ts',
};

config.resolver.resolveRequest = (context, name, platform) => {
  // Zod includes its messages in sixty languages: 300 KB that nobody would read.
  if (name === '../locales/index.js' && context.originModulePath.includes('/node_modules/zod/')) {
    return { type: 'empty' };
  }
  // The package's own index loads all SVG filters before a phone can render the first icon.
  if (name === 'react-native-svg' && platform === 'android') {
    return context.resolveRequest(context, 'react-native-svg/src/elements', platform);
  }
  if (platform === 'web' && !context.dev && !process.env.TAMIRO_ROUTES && name in IN_BROWSER) {
    return { type: 'sourceFile', filePath: path.join(__dirname, IN_BROWSER[name]) };
  }
  return context.resolveRequest(context, name, platform);
};

module.exports = config;
