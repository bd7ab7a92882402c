const path = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);
const source = path.join(__dirname, 'src') + path.sep;

// Our own files load when something they offer is first used, so the first screen waits for
// nothing that it doesn't show (the schemas of `src/contracts` above all). Packages keep
// loading at once: some of them set things up on the way.
const loadedAtOnce = new Proxy({}, { has: (_, file) => !file.startsWith(source) });
config.transformer.getTransformOptions = async () => ({
  transform: {
    experimentalImportSupport: true,
    inlineRequires: { blockList: loadedAtOnce },
  },
});

// Тамиро's animation, and what plays it in a browser.
config.resolver.assetExts.push('riv', 'wasm');

// Zod brings its messages in sixty languages along: 300 KB that nobody would read.
config.resolver.resolveRequest = (context, name, platform) =>
  name === '../locales/index.js' && context.originModulePath.includes('/node_modules/zod/')
    ? { type: 'empty' }
    : context.resolveRequest(context, name, platform);

module.exports = config;
