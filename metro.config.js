const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// Тамиро's animation, and what plays it in a browser.
config.resolver.assetExts.push('riv', 'wasm');

module.exports = config;
