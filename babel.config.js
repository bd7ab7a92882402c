module.exports = (api) => {
  const isBrowser = api.caller((caller) => caller?.platform === 'web');
  // A component that React Compiler gives up on stops the build, with its file and line.
  const expo = { 'react-compiler': { panicThreshold: 'all_errors' } };
  if (!isBrowser) return { presets: [['babel-preset-expo', expo]] };

  // Every worklet carries its own source for the phone's second thread: 280 KB that a browser
  // never reads. Expo passes no options on, so the plugin stands here, after the compiler as there.
  const worklets = { plugins: [['react-native-worklets/plugin', { omitNativeOnlyData: true }]] };
  return {
    presets: [worklets, ['babel-preset-expo', { ...expo, worklets: false, reanimated: false }]],
  };
};
